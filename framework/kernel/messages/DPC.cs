namespace Quorin;

/// <summary>Runs an action on the main thread after some seconds. Any thread may use this.</summary>
public static class DPC
{
    public static void Reserve(float delay, Action action) => DPCModule.Reserve(delay, action);

    /// <summary>Runs the action every <paramref name="period"/> seconds, until the game ends or the action throws.</summary>
    public static void PeriodicReserve(float period, Action action) => DPCModule.PeriodicReserve(period, action);
}
