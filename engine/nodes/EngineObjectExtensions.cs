namespace Engine;

public static class EngineObjectExtensions
{
    /// <summary>Null for a destroyed object, so that "?." and "??" can follow.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o ? o : null;
}
