namespace Workbench;

/// <summary>Hears what the server confirms. A stage, a gift of the story or one of an event that is paid once more is an error.</summary>
sealed class JourneyLedger(JourneyDiary diary)
{
    /// <summary>An event comes back, and pays again, no sooner.</summary>
    static readonly TimeSpan betweenEvents = TimeSpan.FromDays(2);

    readonly HashSet<long> confirmed = [];

    [ReplyHandler]
    void Handler(StagePlayResultReqV3 reply)
    {
        // A report whose answer was lost is confirmed again.
        if (!confirmed.Add(reply.PostReportId)) return;
        if (!reply.IsCleared) diary.Losses++;
        else
        {
            diary.Wins++;
            diary.Meet($"{reply.Kind} stages");
            if (reply.Kind == StageKind.Main) Note($"main stage {reply.StageNumber}", TimeSpan.MaxValue);
        }
    }

    [ReplyHandler] void Handler(StarUsedReq reply) => diary.QuestsDone++;

    [ReplyHandler]
    void Handler(StoryRewardedReq reply)
    {
        if (confirmed.Add(reply.PostReportId)) Note($"the story's gift {reply.RewardId}", TimeSpan.MaxValue);
    }

    [ReplyHandler]
    void Handler(EventRewardedReq reply)
    {
        if (confirmed.Add(reply.PostReportId)) Note($"the event's gift {reply.RewardId}", betweenEvents);
    }

    void Note(string what, TimeSpan soonest)
    {
        if (diary.Paid.TryGetValue(what, out var before) && Time.UtcNow - before < soonest) EngineConsole.Error($"Paid twice: {what}");
        diary.Paid[what] = Time.UtcNow;
    }
}
