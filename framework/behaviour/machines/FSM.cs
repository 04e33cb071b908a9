namespace Quorin;

/// <summary>A state machine as seen by code that does not know its states.</summary>
public abstract partial class FSM
{
    /// <summary>Whether time in a state is measured in real seconds instead of game time.</summary>
    public bool UseRealtime;

    /// <summary>Whether every switch is written to the log.</summary>
    public bool TraceStateChange;

    /// <summary>Identifies the machine in the log lines of <see cref="TraceStateChange"/>.</summary>
    public int DebugId;

    public float StateBeginTime { get; private set; }

    public float StateElapsedTime => Now - StateBeginTime;

    public abstract string? CurrentStateName { get; }

    float Now => UseRealtime ? TimeEx.RealtimeSinceStartup : Time.Now;

    public abstract bool SwitchTo(string stateName, bool recurrentable = false);

    public void ResetStateBeginTime() => StateBeginTime = Now;
}
