namespace Quorin;

/// <summary>Calls the game's own start-up step for its platform, when it has one.</summary>
public static class Platform
{
    public static void Initialize() => Initialize("Android");

    public static void Initialize(string platformName) =>
        EngineAssembly.Script?.GetType("Platform_" + platformName)?.GetMethod("Initialize", [])?.Invoke(null, null);
}
