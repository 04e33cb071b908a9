namespace Quorin;

/// <summary>Runs the actions of <see cref="DPC"/>, each in the loop that reserved it.</summary>
public class DPCModule : Module
{
    public class Dpc_Internal : MessageBase
    {
        public float Delay;
        public Action Procedure = null!;
    }

    public static void Reserve(float delay, Action action) =>
        Cord.DelayedDispatch(delay, new Dpc_Internal { Delay = delay, Procedure = action });

    public static void PeriodicReserve(float period, Action action)
    {
        var call = new Dpc_Internal { Delay = period };
        call.Procedure = () =>
        {
            action();
            Cord.DelayedDispatch(call.Delay, call);
        };
        Cord.DelayedDispatch(period, call);
    }

    [Handler]
    void Handler_Dpc_Internal(Dpc_Internal msg) => msg.Procedure();
}
