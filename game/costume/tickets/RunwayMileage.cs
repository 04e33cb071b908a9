using System.Collections;

namespace Varnok;

/// <summary>Rewards players for spending tickets on costumes: the total reaches tiers, each with a reward to claim once.</summary>
public class RunwayMileage : Module
{
    public const string EVENT_ID = "RunwayMileage";

    const string REWARDED_KEY = "RunwayMileageRewarded";
    const int OPENING_STAGE = 9;

    [Requirement] readonly WardrobeModule wardrobeModule = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;

    /// <summary>The tiers, lowest first. The kind of a row is the number of spent tickets that reaches it.</summary>
    List<EventRewardRow> rows = [];
    List<string> rewarded = [];

    /// <summary>Sent when the number of spent tickets or the claimed rewards may have changed.</summary>
    public class StateChanged : MessageBase;

    public int Value => UserRecord.Get(UserRecordType.UseEventTicket).IntArg;
    public bool IsUnlocked => Level.IsCleared(OPENING_STAGE);

    /// <summary>Whether a reward is waiting to be claimed.</summary>
    public bool ExistReward => Enumerable.Range(0, rows.Count).Any(IsClaimable);

    public int GetEventCount() => rows.Count;

    /// <summary>Returns the index of the first tier that isn't reached; the last one when all are, and -1 when there are none.</summary>
    public int GetCurrentInProgress() => Math.Min(rows.Count(row => row.Kind <= Value), rows.Count - 1);

    public RangeI GetRange(int index) => new(index > 0 ? rows[index - 1].Kind : 0, rows[index].Kind);
    public bool IsCompleted(int index) => Value >= rows[index].Kind;
    public bool IsRewarded(int index) => rewarded.Contains(rows[index].Id);
    public bool IsClaimable(int index) => IsCompleted(index) && !IsRewarded(index);
    public EventRewardDB.Item GetRewardItemInfo(int index) => EventRewardDB.Get(EVENT_ID, EVENT_ID, rows[index].Kind);

    /// <summary>Returns the progress towards a tier: 0 at the tier before, 1 when it is reached.</summary>
    public float GetProgress(int index)
    {
        var range = GetRange(index);
        return IsCompleted(index) ? 1 : Math.Max((float)(Value - range.Min) / range.Width, 0);
    }

    /// <summary>Returns the item that is shown for a tier's reward; null when the reward is empty.</summary>
    public ServerItem? GetDisplayReward(int index)
    {
        var reward = GetRewardItemInfo(index);
        return reward.CostumeItems is [var costume, ..] ? ServerItem.NewCostume(costume.GetUniqueKey()) : reward.ServerItems.FirstOrDefault();
    }

    /// <summary>Gives the reward of a tier that was reached. Returns false when it was claimed before.</summary>
    public bool GainReward(int index)
    {
        if (IsRewarded(index)) return false;
        var reward = GetRewardItemInfo(index);
        syncReportModule.GainEventReward(rows[index].Id, reward);
        wardrobeModule.Collect(reward.CostumeItems, checkSeen: false);
        rewarded.Add(rows[index].Id);
        SaveRewarded();
        return true;
    }

    /// <summary>Shows the help and waits until it is closed.</summary>
    public IEnumerator ShowTipDialog()
    {
        yield return TownCanvasController.Block();
        var options = DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside;
        yield return ImageTemplateDialog.Show("UI/RunwayTicketDescDialog", options).WaitForClose();
    }

    public override void OnRegistered()
    {
        rows = [.. GameDB.EventRewardTable.Rows.Where(row => row.EventId == EVENT_ID).OrderBy(row => row.Kind)];
        rewarded = ReadRewarded();
    }

    public override void OnUnregistering()
    {
        rows.Clear();
        rewarded.Clear();
    }

    [DevCommand("UserRecord", "런웨이 마일리지 티켓 사용량 설정")]
    public IEnumerator DevCommand_SetMileage()
    {
        var dialog = InputDialog.Show($"변경할 티켓 사용량 입력 (현재 사용량 = {Value})", "확인", DialogOptions.AutoClose);
        dialog.Input = $"{Value}";
        yield return dialog.WaitForClose();
        if (!dialog.IsConfirmed || dialog.Input.Length == 0) yield break;
        if (!int.TryParse(dialog.Input, out var mileage))
        {
            LogSystem.Error("The mileage must be a number: " + dialog.Input);
            yield break;
        }
        UserRecord.Dev_Set(UserRecordType.UseEventTicket, mileage);
        new StateChanged().Dispatch();
        NotificationModule.ShowMessage($"티켓 사용량을 {mileage}로 변경했습니다.");
    }

    [DevCommand("Event", "런웨이 마일리지 보상 수령 리셋")]
    public IEnumerator DevCommand_ResetRewarded()
    {
        var question = BasicDialog.Show(
            "런웨이 마일리지의 보상 수령여부를 리셋합니다.", "*클라이언트 정보만 리셋되므로 실제 보상이 중복지급되지 않습니다.", "확인", "취소", DialogOptions.AutoClose);
        yield return question.WaitForClose();
        if (!question.IsConfirmed) yield break;
        rewarded.Clear();
        SaveRewarded();
    }

    /// <summary>Reads which rewards were claimed. If the data is damaged, all reached tiers count, so that none is paid twice.</summary>
    List<string> ReadRewarded()
    {
        try
        {
            return StashStorage.GetString(REWARDED_KEY, null) is { } json ? JsonUtilityEx.ListFromJson<string>(json) ?? [] : [];
        }
        catch (Newtonsoft.Json.JsonException problem)
        {
            LogSystem.Warning("The claims of the runway mileage cannot be read: " + problem.Message);
            return [.. rows.Where(row => row.Kind <= Value).Select(row => row.Id)];
        }
    }

    void SaveRewarded()
    {
        StashStorage.SetString(REWARDED_KEY, JsonUtilityEx.ToJson(rewarded, prettyPrint: false));
        StorageModule.SaveNow<StashStorage>();
        new StateChanged().Dispatch();
    }

    [Handler]
    void Handler(WardrobeModule.Collected msg)
    {
        if (msg.CollectedItems.Exists(item => CostumePrice.GetPrice(item).EventTicket > 0)) new StateChanged().Dispatch();
    }
}
