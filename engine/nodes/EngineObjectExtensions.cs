namespace Engine;

public static class EngineObjectExtensions
{
    /// <summary>Turns a destroyed object into a real null, so that "?." and "??" can follow.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o ? o : null;
}
