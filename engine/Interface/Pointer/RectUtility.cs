namespace Engine;

public static class RectUtility
{
    public static bool Contains(RectTransform rect, Vector2 screenPoint, Camera? camera) => throw new NotImplementedException();
    public static bool ToLocal(RectTransform rect, Vector2 screenPoint, Camera? camera, out Vector2 local) => throw new NotImplementedException();
    public static Bounds BoundsIn(RectTransform of, Transform root) => throw new NotImplementedException();
}
