namespace Workbench;

/// <summary>Listens to what the server confirms. A gift of a stage, the story or an event that is paid twice is an error.</summary>
sealed class JourneyLedger(JourneyDiary diary)
{
    /// <summary>The least time after which an event may come again, with the same gifts.</summary>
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

    /// <summary>Notes a payment. When a reply was lost, its report is confirmed again, which is no second payment.</summary>
    void Note(PostReportReq report, string what, TimeSpan soonest)
    {
        if (diary.Paid.TryGetValue(what, out var before) && before.Report != report.PostReportId && Time.UtcNow - before.Time < soonest)
            EngineConsole.Error($"Paid twice: {what}");
        diary.Paid[what] = new(report.PostReportId, Time.UtcNow);
    }
}
