namespace Quorin;

/// <summary>The frame of a service that stores objects for a server: its keys, its start and its end. It stores nothing itself.</summary>
public static class PersistenceSystem
{
    static volatile bool isInitialized;

    public class Setting
    {
        /// <summary>The last key that is taken.</summary>
        public long KeySeed;
    }

    public class TerminateCall : MessageBase;

    public static bool IsInitialized => isInitialized;
    public static IdKeyGenerator KeyGen { get; } = new(0);

    /// <summary>False, and without effect, when it runs already.</summary>
    public static bool Initialize(Setting setting)
    {
        if (isInitialized) return false;
        KeyGen.SetSeed(setting.KeySeed);
        return isInitialized = true;
    }

    /// <summary>Whether there is anything to end.</summary>
    public static bool RequestTerminate() => isInitialized;

    /// <summary>Blocks until another thread calls <see cref="Cleanup"/>, however long that takes.</summary>
    public static void Terminate()
    {
        if (RequestTerminate()) SpinWait.SpinUntil(() => !isInitialized);
    }

    public static void Cleanup() => isInitialized = false;
}

/// <summary>What can be asked of a service that stands on <see cref="PersistenceSystem"/>.</summary>
public static class Persistence
{
    public class Save : RequestBase
    {
        public object? Target;
    }

    public class Load : RequestBase;
}
