/*
 * Maps the place names used in clips to properties of a node and its transform.
 * AnimatedMember.Find asks Of before it looks at components, so these names win over a component
 * of the same name. The kind chosen there decides which property the getter and setter of Value
 * use.
 */
namespace Engine;

/// <summary>The position, size, scale, rotation or active flag of a node, as curves move it.</summary>
internal sealed class PlaceMember(SceneNode node, PlaceMember.Kind kind) : AnimatedMember
{
    /// <summary>
    /// Of parses these names out of clips, ignoring case, so renaming one breaks the clips that use
    /// it.
    /// </summary>
    internal enum Kind { Pos, Size, Scale, Rot, Active }

    protected override int Count => kind switch { Kind.Pos or Kind.Scale => 3, Kind.Size => 2, _ => 1 };
    public override bool IsAlive => node;

    public override Vector4 Value
    {
        // The case for a RectTransform must come before the plain Pos case, which would match it
        // too.
        get => kind switch
        {
            Kind.Pos when node.Transform is RectTransform rect => new(rect.AnchoredPosition, node.Transform.LocalPosition.Z, 0),
            Kind.Pos => new(node.Transform.LocalPosition, 0),
            Kind.Size => new(((RectTransform)node.Transform).SizeDelta, 0, 0),
            Kind.Scale => new(node.Transform.LocalScale, 0),
            Kind.Rot => new(node.Transform.LocalEuler.Z),
            _ => new(node.ActiveSelf ? 1 : 0),
        };
        set
        {
            switch (kind)
            {
                case Kind.Pos when node.Transform is RectTransform rect:
                    rect.AnchoredPosition = new(value.X, value.Y);
                    break;
                case Kind.Pos:
                    node.Transform.LocalPosition = new(value.X, value.Y, value.Z);
                    break;
                // The cast holds because Of refuses Size for a node without a RectTransform.
                case Kind.Size:
                    ((RectTransform)node.Transform).SizeDelta = new(value.X, value.Y);
                    break;
                case Kind.Scale:
                    node.Transform.LocalScale = new(value.X, value.Y, value.Z);
                    break;
                case Kind.Rot:
                    // Only the turn about Z is replaced; the X and Y angles stay.
                    node.Transform.LocalEuler = node.Transform.LocalEuler with { Z = value.X };
                    break;
                default:
                    // A curve going from 0 to 1 switches the node on once it is past 0.5.
                    node.SetActive(value.X > 0.5f);
                    break;
            }
        }
    }

    public static PlaceMember? Of(SceneNode node, string name) =>
        Enum.TryParse<Kind>(name, ignoreCase: true, out var kind) && (kind != Kind.Size || node.Transform is RectTransform)
            ? new(node, kind)
            : null;
}
