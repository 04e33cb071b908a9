namespace Quorin;

/// <summary>Runs an action later on the main thread. From any thread.</summary>
public static class DPC
{
    public static void Reserve(float delay, Action action) => DPCModule.Reserve(delay, action);

    /// <summary>Every so many seconds until the game ends or the action throws.</summary>
    public static void PeriodicReserve(float period, Action action) => DPCModule.PeriodicReserve(period, action);
}
