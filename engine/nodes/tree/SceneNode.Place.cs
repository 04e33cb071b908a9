namespace Engine;

/// <summary>Where a node is. World places are worked out when asked for; a change only marks what lies below.</summary>
public sealed partial class SceneNode
{
    Vector3 localPosition, localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    RectData? rect;
    Matrix4x4 toWorld;

    // While this is false it is false for all nodes below, too.
    bool placeHolds;

    /// <summary>Rectangles whose own size may have changed in this frame, each once; those stretched below them follow.</summary>
    internal static List<SceneNode> ChangedRects { get; } = [];
    bool isListedAsChanged;

    /// <summary>Grows with every change of any place: while it stands still, nothing has moved.</summary>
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

    /// <summary>Exact without turned, unevenly scaled parents; with them what comes nearest.</summary>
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

    /// <summary>The size may have changed as well.</summary>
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

    /// <summary>The point between the anchors that the pivot is measured from, seen from the parent's pivot.</summary>
    Vector2 AnchorPoint(RectData held)
    {
        if (parent?.rect is not { } outer) return default;
        return (held.AnchorMin + (held.AnchorMax - held.AnchorMin) * held.Pivot - outer.Pivot) * parent.RectSize;
    }

    /// <summary>A node scaled to nothing along an axis still has to answer; that axis then counts as unscaled.</summary>
    static Matrix4x4 Inverse(Matrix4x4 place)
    {
        if (Matrix4x4.Invert(place, out var inverse)) return inverse;
        if (place.X.LengthSquared() < 1e-12f) place.X = Vector4.UnitX;
        if (place.Y.LengthSquared() < 1e-12f) place.Y = Vector4.UnitY;
        if (place.Z.LengthSquared() < 1e-12f) place.Z = Vector4.UnitZ;
        return Matrix4x4.Invert(place, out inverse) ? inverse : Matrix4x4.Identity;
    }
}
