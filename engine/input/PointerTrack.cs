namespace Engine;

/// <summary>One finger or mouse button between its press and its release.</summary>
internal sealed class PointerTrack
{
    public int Id;
    public PointerButton Button;
    public TouchPhase Phase;
    public Vector2 Position, Delta;
    public float DeltaTime;
    public int TapCount;

    /// <summary>When the press came, and when the last event came.</summary>
    public double PressTime, EventTime;

    /// <summary>Whether a press or release came in this frame. Another waits for the next one, or a quick tap would be lost.</summary>
    public bool ChangedNow;

    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;
    public Touch ToTouch() => new(Id, Position, Delta, DeltaTime, TapCount, Phase);
}
