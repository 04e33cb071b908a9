namespace Quorin;

/// <summary>Holds the logger, which is available before anything else has started.</summary>
public static class Backbone
{
    static Backbone()
    {
        Initialize();
        EngineLogOutput.Register();
    }

    public static Logger Logger { get; } = new();
    public static bool IsInitialized { get; private set; }

    public static bool Initialize()
    {
        if (IsInitialized) return false;
        Logger.Initialize();
        IsInitialized = true;
        return true;
    }

    public static void Cleanup()
    {
        if (!IsInitialized) return;
        Logger.Cleanup();
        IsInitialized = false;
    }
}
