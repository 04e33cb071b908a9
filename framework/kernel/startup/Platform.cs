namespace Quorin;

/// <summary>Calls the game's own start-up code for a platform, if there is any.</summary>
public static class Platform
{
    public static void Initialize() => Initialize("Android");

    public static void Initialize(string platformName) =>
        EngineAssembly.Script?.GetType("Platform_" + platformName)?.GetMethod("Initialize", [])?.Invoke(null, null);
}
