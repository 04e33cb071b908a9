namespace Quorin;

public static class EditorUtilityAccess
{
    /// <summary>An editor would save the asset.</summary>
    public static void SetDirty(EngineObject target) { }
}
