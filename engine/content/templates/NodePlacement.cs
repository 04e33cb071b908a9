/*
 * Turns the attributes of an XML element into settings of a SceneNode. The outer Apply sorts them
 * by Rank, keeps the order number for its caller and hands the others one by one to the inner
 * Apply, which passes rectangle attributes on to ApplyRect. A FormatException or ArgumentException
 * from a value is reported at its attribute, and the remaining attributes are still applied.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Applies the attributes of a node element: its name, its flags and its place.</summary>
internal static class NodePlacement
{
    /// <summary>
    /// IsRect and the inner Apply both go by this list. A new rectangle attribute needs a place
    /// here, in Rank and in ApplyRect, which ignores names it does not know.
    /// </summary>
    static readonly string[] RectAttributes = ["anchor", "pivot", "size", "offsets", "stretch", "rect"];

    /// <summary>Whether a node becomes a rectangle: by its parent, its attributes or a component of the interface.</summary>
    public static bool IsRect(XElement element, SceneNode? parent) =>
        parent?.Transform is RectTransform
        || element.Attributes().Any(attribute => RectAttributes.Contains(attribute.Name.LocalName))
        || element.Elements().Any(child => typeof(UIComponent).IsAssignableFrom(ClassNames.Component(child.Name.LocalName)));

    /// <summary>Sets what the attributes say. Returns the node's order among its siblings; null when none is given.</summary>
    public static int? Apply(SceneNode node, XElement element, XmlFile file)
    {
        int? order = null;
        // Sizes depend on anchors, and places on both, so they are set in this order, however they were written.
        foreach (var attribute in element.Attributes().OrderBy(attribute => Rank(attribute.Name.LocalName)))
            try
            {
                if (attribute.Name.LocalName == "order") order = int.Parse(attribute.Value);
                else Apply(node, attribute.Name.LocalName, attribute.Value);
            }
            catch (FormatException)
            {
                file.Error(attribute, $"{attribute.Name.LocalName} cannot be \"{attribute.Value}\"");
            }
            catch (ArgumentException e)
            {
                file.Error(attribute, e.Message);
            }
        return order;
    }

    /// <summary>
    /// Names outside the list come last, so an anchor has already made the node a rectangle when
    /// pos asks whether it is one.
    /// </summary>
    static int Rank(string name) => name switch { "rect" => 0, "stretch" => 1, "anchor" => 2, "pivot" => 3, "size" => 4, "offsets" => 5, _ => 6 };

    static void Apply(SceneNode node, string name, string value)
    {
        var place = node.Transform;
        switch (name)
        {
            case "name": node.Name = value.Contains('/') ? throw new ArgumentException($"the name \"{value}\" has a slash, so no path can lead here") : value; break;
            // Accepted without effect, since the default case would report them as unknown.
            case "path" or "template": break;
            case "active": node.SetActive(ValueText.ReadFlag(value)); break;
            case "tag": node.Tag = value; break;
            case "layer": node.Layer = Layers.Number(value) is >= 0 and var number ? number : throw new ArgumentException($"there is no layer \"{value}\""); break;
            case "rot": place.LocalEuler = ValueText.ReadTurn(value); break;
            case "scale": place.LocalScale = ReadScale(value); break;
            case "pos" when place is RectTransform rect:
                var at = ValueText.ReadVector3(value, place.LocalPosition.Z);
                // X and Y go to the anchored position, so only a changed Z is written to the local
                // one.
                if (at.Z != place.LocalPosition.Z) place.LocalPosition = place.LocalPosition with { Z = at.Z };
                rect.AnchoredPosition = new(at.X, at.Y);
                break;
            case "pos": place.LocalPosition = ValueText.ReadVector3(value, place.LocalPosition.Z); break;
            default:
                if (!RectAttributes.Contains(name)) throw new ArgumentException($"a node has no attribute {name}");
                // This runs for "rect" too, which has no case in ApplyRect and so does no more
                // than make the node a rectangle.
                ApplyRect((RectTransform)node.AddComponent(typeof(RectTransform)), name, value);
                break;
        }
    }

    static void ApplyRect(RectTransform rect, string name, string value)
    {
        switch (name)
        {
            // Ranked before anchor, size and offsets, so they can still change the full stretch. A
            // false flag matches no case and changes nothing.
            case "stretch" when ValueText.ReadFlag(value):
                (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
                (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
                break;
            case "anchor": (rect.AnchorMin, rect.AnchorMax) = ReadAnchor(value); break;
            case "pivot": rect.Pivot = ValueText.ReadVector2(value); break;
            case "size": rect.SizeDelta = ValueText.ReadVector2(value); break;
            case "offsets":
                // Margins count inwards from the sides, so the last two are negated: 10, 20, 30
                // and 40 give (10, 20) and (-30, -40).
                var margins = ValueText.ReadVector4(value);
                rect.OffsetMin = new(margins.X, margins.Y);
                rect.OffsetMax = new(-margins.Z, -margins.W);
                break;
        }
    }

    /// <summary>
    /// Two numbers set both anchors to one point, four set the lower and the upper one apart.
    /// </summary>
    static (Vector2 Min, Vector2 Max) ReadAnchor(string value)
    {
        Span<float> numbers = stackalloc float[4];
        return ValueText.Numbers(value, numbers) switch
        {
            2 => (new(numbers[0], numbers[1]), new(numbers[0], numbers[1])),
            4 => (new(numbers[0], numbers[1]), new(numbers[2], numbers[3])),
            _ => throw new FormatException(),
        };
    }

    /// <summary>
    /// One number scales all axes, and two leave Z at 1: 2 gives (2, 2, 2), while 2 and 3 give (2,
    /// 3, 1).
    /// </summary>
    static Vector3 ReadScale(string value)
    {
        Span<float> numbers = stackalloc float[3];
        return ValueText.Numbers(value, numbers) switch
        {
            1 => new(numbers[0]),
            2 => new(numbers[0], numbers[1], 1),
            3 => new(numbers),
            _ => throw new FormatException(),
        };
    }
}
