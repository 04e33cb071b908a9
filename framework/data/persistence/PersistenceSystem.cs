namespace Quorin;

/// <summary>Start, end and new keys for a service that stores objects of a server. It stores nothing itself.</summary>
public static class PersistenceSystem
{
    static volatile bool isInitialized;

    public class Setting
    {
        /// <summary>The last key that is in use. New keys are higher.</summary>
        public long KeySeed;
    }

    public class TerminateCall : MessageBase;

    public static bool IsInitialized => isInitialized;
    public static IdKeyGenerator KeyGen { get; } = new(0);

    /// <summary>Starts the service; false when it is already running.</summary>
    public static bool Initialize(Setting setting)
    {
        if (isInitialized) return false;
        KeyGen.SetSeed(setting.KeySeed);
        return isInitialized = true;
    }

    /// <summary>True when the service is running, so that it can be ended.</summary>
    public static bool RequestTerminate() => isInitialized;

    /// <summary>Waits until another thread calls <see cref="Cleanup"/>, however long that takes.</summary>
    public static void Terminate()
    {
        if (RequestTerminate()) SpinWait.SpinUntil(() => !isInitialized);
    }

    public static void Cleanup() => isInitialized = false;
}

/// <summary>The requests to a service that uses <see cref="PersistenceSystem"/>.</summary>
public static class Persistence
{
    public class Save : RequestBase
    {
        public object? Target;
    }

    public class Load : RequestBase;
}
