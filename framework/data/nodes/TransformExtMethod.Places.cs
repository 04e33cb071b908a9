namespace Quorin;

// Sets single coordinates of a node's position or scale, and leaves the others as they are.
public static partial class TransformExtMethod
{
    public static void SetPositionX(this Transform tr, float x) => tr.Position = tr.Position with { X = x };
    public static void SetPositionY(this Transform tr, float y) => tr.Position = tr.Position with { Y = y };
    public static void SetPositionZ(this Transform tr, float z) => tr.Position = tr.Position with { Z = z };
    public static void SetPositionXY(this Transform tr, float x, float y) => tr.Position = tr.Position with { X = x, Y = y };
    public static void SetPositionXY(this Transform tr, Vector2 pos) => tr.SetPositionXY(pos.X, pos.Y);

    public static void SetLocalPositionX(this Transform tr, float x) => tr.LocalPosition = tr.LocalPosition with { X = x };
    public static void SetLocalPositionY(this Transform tr, float y) => tr.LocalPosition = tr.LocalPosition with { Y = y };
    public static void SetLocalPositionZ(this Transform tr, float z) => tr.LocalPosition = tr.LocalPosition with { Z = z };
    public static void SetLocalPositionXY(this Transform tr, float x, float y) => tr.LocalPosition = tr.LocalPosition with { X = x, Y = y };
    public static void SetLocalPositionXY(this Transform tr, Vector2 xy) => tr.SetLocalPositionXY(xy.X, xy.Y);

    public static void SetLocalScaleX(this Transform tr, float x) => tr.LocalScale = tr.LocalScale with { X = x };
    public static void SetLocalScaleY(this Transform tr, float y) => tr.LocalScale = tr.LocalScale with { Y = y };
    public static void SetLocalScaleZ(this Transform tr, float z) => tr.LocalScale = tr.LocalScale with { Z = z };
    public static void SetLocalScaleXY(this Transform tr, float x, float y) => tr.LocalScale = tr.LocalScale with { X = x, Y = y };
    public static void SetLocalScaleXY(this Transform tr, Vector2 xy) => tr.SetLocalScaleXY(xy.X, xy.Y);
}
