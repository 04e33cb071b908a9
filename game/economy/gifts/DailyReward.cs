using System.Collections;

namespace Varnok;

/// <summary>
/// A row of gifts, one for each day on which the player comes. The server decides and grants them; this class knows when to ask, shows the
/// gift, and gives it a second time for an advert.
/// </summary>
/// <param name="adType">The name of the row on the server and in the log.</param>
public abstract class DailyReward(string adType) : ResettableEntity
{
    /// <summary>The stage that must be cleared before the gifts begin.</summary>
    public const int UNLOCK_LEVEL = 8;

    /// <summary>Whether the player has watched the advert to its end; null while it runs.</summary>
    bool? isAdWatched;

    /// <summary>The day in the row that was claimed last; 0 before the first claim.</summary>
    public int LastRewardDayNumber { get; protected set; }

    /// <summary>The time of the last claim, on the player's clock.</summary>
    public DateTime LastRewardTimestamp { get; protected set; }

    /// <summary>Whether the player gets gifts from this row at present.</summary>
    protected abstract bool IsCurrent { get; }

    /// <summary>The items that the last claim gave; null when the table lacks that day.</summary>
    protected abstract EnumDictionary<ServerItemType, ServerItem>? LastItems { get; }

    public bool IsAvailable() =>
        IsCurrent && Level.IsCleared(UNLOCK_LEVEL) && DailyRewardSolid.DayOf(TimeModule.Now()) > DailyRewardSolid.DayOf(LastRewardTimestamp);

    /// <summary>Asks the server for the gift of the day and shows it. Returns false when the server gave none.</summary>
    public IEnumerator<ChoreReturn<bool>> Claim()
    {
        var answer = ChoreReturn.Call(Ask());
        yield return ChoreReturn.Control(new InputBlockingChore(answer, isSeen: true));
        if (!answer.Value.IsGranted)
        {
            LogSystem.Info($"{adType} request fail: {answer.Value.Result}");
            yield return false;
        }
        UserRecord.Increase(UserRecordType.GetAttendanceReward, amount: 1);
        if (LastItems is { } items) yield return ChoreReturn.Control(Present(items));
        else LogSystem.Error($"{adType} has no row for day {LastRewardDayNumber}");
        yield return true;
    }

    protected abstract IEnumerator<ChoreReturn<(bool IsGranted, DailyRewardReqResult Result)>> Request();
    protected abstract DailyRewardDialog ShowDialog(bool showAdButton);

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }

    IEnumerator<ChoreReturn<(bool IsGranted, DailyRewardReqResult Result)>> Ask()
    {
        yield return ChoreReturn.Control(ConnectionModule.AssureLogin());
        var answer = ChoreReturn.Call(Request());
        yield return answer;
        // By the next frame, all handlers have heard the reply, so that the day is counted and the player has the items.
        yield return ChoreReturn.WaitFor.Update();
        yield return answer.Value;
    }

    /// <summary>Shows the gift until the player takes it: Escape does nothing, and an advert that fails can be tried again.</summary>
    IEnumerator Present(EnumDictionary<ServerItemType, ServerItem> items)
    {
        var dialog = ShowDialog(showAdButton: !items.ContainsKey(ServerItemType.Costume));
        while (dialog.IsInitialized && !dialog.IsClose)
        {
            yield return dialog.WaitForInput();
            if (dialog.CancelType == DialogCancelType.Close) break;
            if (dialog.ConfirmType == DialogConfirmType.Other) yield return DoubleByAd(dialog, items);
            if (dialog.IsConfirmed) dialog.Close();
            else dialog.ResetInput();
        }
        yield return dialog.WaitForClose();
    }

    IEnumerator DoubleByAd(Dialog dialog, EnumDictionary<ServerItemType, ServerItem> items)
    {
        isAdWatched = null;
        if (GameSystem.FindModule<AdModule>()?.Show(AdKind.DailyReward) == true) yield return WaitFor.Condition(() => isAdWatched != null);
        if (isAdWatched == true) GameSystem.FindModule<SyncReportModule>()!.GainAdReward(adType, [.. items.Values.Select(item => item.Clone())]);
        else dialog.ResetInput();
    }

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        if (msg.AdKind == AdKind.DailyReward) isAdWatched = msg.Success;
    }
}
