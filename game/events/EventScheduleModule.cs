namespace Varnok;

/// <summary>Starts and ends events by the server's rows.</summary>
public class EventScheduleModule : Module
{
    /// <summary>No event is scheduled yet.</summary>
    public EventInfoRowV2? GetActiveEvent(string eventType) => null;

    /// <summary>What a win pays in the coins of a season; none is on yet.</summary>
    public int GetStageRewardSeasonCoin(StagePlayInfo playInfo) => 0;
}
