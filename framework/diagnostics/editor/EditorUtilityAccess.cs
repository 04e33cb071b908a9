namespace Quorin;

public static class EditorUtilityAccess
{
    /// <summary>Would tell an editor to save the asset. Does nothing, as the program runs without one.</summary>
    public static void SetDirty(EngineObject target) { }
}
