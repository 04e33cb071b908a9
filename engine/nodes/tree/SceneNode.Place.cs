namespace Engine;

// Keeps the node's place. A change only marks what lies below; places in the world are computed when asked for.
public sealed partial class SceneNode
{
    Vector3 localPosition, localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    RectData? rect;
    Matrix4x4 toWorld;

    // Whether toWorld is up to date. When it isn't, it isn't for any node below, either.
    bool placeHolds;

    /// <summary>Nodes whose own size may have changed in this frame, each once. Stretched rectangles below them are not listed.</summary>
    internal static List<SceneNode> ChangedRects { get; } = [];
    bool isListedAsChanged;

    /// <summary>Goes up with every change of any node's place, so that an equal number means that nothing has moved.</summary>
    internal static int PlaceChanges { get; private set; }

    internal RectData? RectData => rect;

    internal Vector3 LocalPosition
    {
        get => rect is null ? localPosition : new(AnchorPoint(rect) + rect.AnchoredPosition, localPosition.Z);
        set
        {
            if (rect is not null)
            {
                rect.AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(rect);
                localPosition.Z = value.Z;
            }
            else if (localPosition == value) return;
            else localPosition = value;
            MarkPlace();
        }
    }

    internal Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            MarkPlace();
        }
    }

    internal Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            MarkPlace();
        }
    }

    internal ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (!placeHolds) WorkOutPlace();
            return ref toWorld;
        }
    }

    internal Matrix4x4 ToLocal => Inverse(ToWorld);

    internal Vector2 RectSize
    {
        get
        {
            if (!placeHolds) WorkOutPlace();
            return rect?.Size ?? default;
        }
    }

    internal Quaternion WorldRotation
    {
        get
        {
            var turn = localRotation;
            for (var above = parent; above is not null; above = above.parent) turn = above.localRotation * turn;
            return turn;
        }
    }

    /// <summary>The scale in the world. Below parents that are rotated and scaled unevenly, it is only an approximation.</summary>
    internal Vector3 WorldScale
    {
        get
        {
            var unturned = ToWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(WorldRotation));
            return new(unturned.M11, unturned.M22, unturned.M33);
        }
    }

    internal void SetPosition(Vector3 world) => LocalPosition = parent is null ? world : Vector3.Transform(world, parent.ToLocal);
    internal void SetRotation(Quaternion world) => LocalRotation = parent is null ? world : Quaternion.Conjugate(parent.WorldRotation) * world;

    internal void MarkPlace()
    {
        PlaceChanges++;
        Unhold();
    }

    /// <summary>Notes that the node's place has changed, and perhaps its size.</summary>
    internal void MarkRect()
    {
        MarkPlace();
        if (isListedAsChanged || scene is null) return;
        isListedAsChanged = true;
        ChangedRects.Add(this);
    }

    internal static void ForgetChangedRects()
    {
        foreach (var node in ChangedRects) node.isListedAsChanged = false;
        ChangedRects.Clear();
    }

    internal void CopyPlace(SceneNode from)
    {
        (localPosition, localScale, localRotation) = (from.localPosition, from.localScale, from.localRotation);
        rect = from.rect?.Copy();
        MarkPlace();
    }

    void Unhold()
    {
        if (!placeHolds) return;
        placeHolds = false;
        if (children is null) return;
        foreach (var child in children) child.Unhold();
    }

    void WorkOutPlace()
    {
        if (parent is { placeHolds: false }) parent.WorkOutPlace();
        if (rect is not null)
            rect.Size = rect.SizeDelta + (rect.AnchorMax - rect.AnchorMin) * (parent?.rect?.Size ?? default);
        var place = localRotation.IsIdentity ? Matrix4x4.Identity : Matrix4x4.CreateFromQuaternion(localRotation);
        if (localScale != Vector3.One)
        {
            place.X *= localScale.X;
            place.Y *= localScale.Y;
            place.Z *= localScale.Z;
        }
        place.Translation = LocalPosition;
        toWorld = parent is null ? place : place * parent.toWorld;
        placeHolds = true;
    }

    /// <summary>The point that the anchored position is measured from, between the anchors, seen from the parent's pivot.</summary>
    Vector2 AnchorPoint(RectData held)
    {
        if (parent?.rect is not { } outer) return default;
        return (held.AnchorMin + (held.AnchorMax - held.AnchorMin) * held.Pivot - outer.Pivot) * parent.RectSize;
    }

    /// <summary>Inverts a place in the world. An axis scaled to nothing counts as unscaled, or there would be no result.</summary>
    static Matrix4x4 Inverse(Matrix4x4 place)
    {
        if (Matrix4x4.Invert(place, out var inverse)) return inverse;
        if (place.X.LengthSquared() < 1e-12f) place.X = Vector4.UnitX;
        if (place.Y.LengthSquared() < 1e-12f) place.Y = Vector4.UnitY;
        if (place.Z.LengthSquared() < 1e-12f) place.Z = Vector4.UnitZ;
        return Matrix4x4.Invert(place, out inverse) ? inverse : Matrix4x4.Identity;
    }
}
