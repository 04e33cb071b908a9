namespace Varnok.Protocol;

/// <summary>How far the player has come in the stages of an event.</summary>
public class EventStageProgress
{
    public string? EventId;
    public int StageNumber;
    public DateTime EffectiveUntilUtc;
}
