using Services;

namespace Workbench;

/// <summary>What plays can know of the events.</summary>
static class EventValues
{
    [PlayWith("events")]
    static void Events(PlayHead head, bool isMet) => head.Config.TryAdd(EventCalendar.NO_EVENTS, $"{!isMet}");
}
