namespace Quorin;

/// <summary>The framework's own module groups. The game stacks its groups on them.</summary>
public static class BuiltinModuleGroup
{
    public const string SYSTEM = "Korba.System";
    public const string EDITOR_SERVICE = "Korba.EditorService";

    public static void Initialize(ObjectGroupManager groupManager)
    {
        groupManager.DefineGroup(SYSTEM);
        groupManager.DefineGroup(EDITOR_SERVICE);
        groupManager.SetBottomOf(SYSTEM, EDITOR_SERVICE);
    }
}
