namespace Workbench;

/// <summary>Hears what the server confirms. A stage, a gift of the story or one of an event that is paid once more is an error.</summary>
sealed class JourneyLedger(JourneyDiary diary)
{
    /// <summary>The least time after which an event may come back and pay again.</summary>
    static readonly TimeSpan betweenEvents = TimeSpan.FromDays(2);

    readonly HashSet<long> confirmed = [];

    [ReplyHandler]
    void Handler(StagePlayResultReqV3 reply)
    {
        if (!confirmed.Add(reply.PostReportId)) return;
        if (reply.IsCleared) diary.Wins++;
        else diary.Losses++;
        diary.Meet($"{reply.Kind} stages");
        if (reply is { IsCleared: true, Kind: StageKind.Main }) Note(reply, $"main stage {reply.StageNumber}", TimeSpan.MaxValue);
    }

    [ReplyHandler] void Handler(StarUsedReq reply) => diary.QuestsDone++;
    [ReplyHandler] void Handler(StoryRewardedReq reply) => Note(reply, $"the story's gift {reply.RewardId}", TimeSpan.MaxValue);
    [ReplyHandler] void Handler(EventRewardedReq reply) => Note(reply, $"the event's gift {reply.RewardId}", betweenEvents);

    /// <summary>A report whose answer was lost is confirmed again.</summary>
    void Note(PostReportReq report, string what, TimeSpan soonest)
    {
        if (diary.Paid.TryGetValue(what, out var before) && before.Report != report.PostReportId && Time.UtcNow - before.Time < soonest)
            EngineConsole.Error($"Paid twice: {what}");
        diary.Paid[what] = new(report.PostReportId, Time.UtcNow);
    }
}
