namespace Quorin;

/// <summary>What a state machine is to those who do not know its states.</summary>
public abstract partial class FSM
{
    /// <summary>Measure the time in a state in real seconds instead of game time.</summary>
    public bool UseRealtime;

    /// <summary>Writes a line for every switch.</summary>
    public bool TraceStateChange;

    /// <summary>Tells machines apart in such lines.</summary>
    public int DebugId;

    public float StateBeginTime { get; private set; }

    public float StateElapsedTime => Now - StateBeginTime;

    public abstract string? CurrentStateName { get; }

    float Now => UseRealtime ? TimeEx.RealtimeSinceStartup : Time.Now;

    public abstract bool SwitchTo(string stateName, bool recurrentable = false);

    public void ResetStateBeginTime() => StateBeginTime = Now;
}
