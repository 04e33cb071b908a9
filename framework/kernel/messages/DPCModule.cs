namespace Quorin;

/// <summary>Runs the actions that are passed to <see cref="DPC"/>.</summary>
public class DPCModule : Module
{
    public class Dpc_Internal : MessageBase
    {
        public float Delay;
        public Action Procedure = null!;
    }

    public static void Reserve(float delay, Action action) => Delay(new Dpc_Internal { Delay = delay, Procedure = action });

    public static void PeriodicReserve(float period, Action action)
    {
        var call = new Dpc_Internal { Delay = period };
        call.Procedure = () =>
        {
            action();
            Delay(call);
        };
        Delay(call);
    }

    /// <summary>Delays an action. Only the main thread can do that: a call from another thread starts counting in its next pass.</summary>
    static void Delay(Dpc_Internal call)
    {
        if (GameSystem.IsMainThread) GameSystem.DelayedDispatch(call.Delay, call);
        else GameSystem.EnqueueDispatch(new Dpc_Internal { Procedure = () => Delay(call) });
    }

    [Handler]
    void Handler_Dpc_Internal(Dpc_Internal msg) => msg.Procedure();
}
