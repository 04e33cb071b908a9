using System.Collections;

namespace Varnok;

/// <summary>
/// The special costume, an event where winning enough stages within some days earns all its pieces. The server lists several; the player
/// plays for one at a time, and its days count from when it begins.
/// </summary>
public partial class SpecialCostumeEventModule : Module
{
    public const string EVENT_TYPE = "SpecialCostumeEvent";

    const int FIRST_STAGE = 11, DEFAULT_DAYS = 10, DEFAULT_WINS = 30;

    /// <summary>The percentages of progress at which the dialog opens by itself.</summary>
    static readonly int[] POPUP_PROGRESS = [0, 30, 50, 70, 90, 100];

    [Injection] readonly EventScheduleModule eventScheduleModule = null!;

    /// <summary>The costumes that the player has received but not been shown yet.</summary>
    List<CostumeItem> wonCostumes = [];

    public class Begin : MessageBase;

    /// <summary>Sent when the player has won the event or its time is over.</summary>
    public class End : MessageBase;

    /// <summary>Sent when the town's button notices that the time is over.</summary>
    public class Expired : MessageBase;

    /// <summary>Opens the event's dialog if there is news; succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool FinishOnly, UpdateOnly, FromMenu;
    }

    bool HasEvent => EventId.Length > 0;

    public static DateTime Now() => TimeModule.Now() + BasicStorage.TimeAdjustForDev;

    public TimeSpan GetRemainTime() => HasEvent && EndDate > Now() ? EndDate - Now() : TimeSpan.Zero;

    /// <summary>Returns whether the player can still win the event, and ends it if its time is over.</summary>
    public bool IsEventOn()
    {
        if (!Level.IsReached(FIRST_STAGE) || IsRewarded || !HasEvent) return false;
        if (Now() <= EndDate) return true;
        Reset();
        return false;
    }

    public bool IsEventCleared() => HasEvent && StageClearCount == StageClearMaxCount;

    /// <summary>Returns the progress in percent.</summary>
    public float EventProgress() => !HasEvent ? 0 : IsEventCleared() ? 100 : StageClearCount * 100f / StageClearMaxCount;

    /// <summary>Returns the time left as text; empty without an event. Ends one whose time is over.</summary>
    public string GetCurrentEventRemainTime()
    {
        if (HasEvent && EndDate < Now()) Reset();
        return HasEvent ? EventTimer.Format(GetRemainTime()) : "";
    }

    public EventRewardDB.Item GetEventReward() => FindEventReward(RewardId);

    /// <summary>Returns the character who wears the reward; null when it has no costume.</summary>
    public UICharacterInfo? GetEventRewardCharacterInfo() =>
        GetEventReward().CostumeItems is [var first, ..] costumes ? new() { CharacterId = first.CharacterId!, Costumes = [.. costumes] } : null;

    /// <summary>Ends an event that is over, and begins the next one.</summary>
    public void UpdateEvent(bool finishOnly)
    {
        if (!Level.IsReached(FIRST_STAGE)) return;
        if (GetRemainTime() == TimeSpan.Zero)
        {
            if (HasEvent) Reset();
            if (!finishOnly && ChooseNextEvent() is { } next) BeginEvent(next);
        }
        else if (IsRewarded && ChooseNextEvent() is { } next && next.Id != EventId)
        {
            Reset();
            BeginEvent(next);
        }
    }

    static EventRewardDB.Item FindEventReward(string? id) => EventRewardDB.Get(id, EVENT_TYPE, kind: 1);

    void BeginEvent(EventInfoRowV2 row)
    {
        var args = new KeyValueLine(row.ArgsForClient);
        ResetProgress();
        EventId = row.Id!;
        EndDate = Now().AddDays(Positive("period", DEFAULT_DAYS));
        StageClearMaxCount = Positive("stageClear", DEFAULT_WINS);
        RewardId = RewardIdOf(row);
        ReceivedEventIds = [.. ReceivedEventIds.Where(id => id != EventId), EventId];
        StorageModule.SaveNow<StashStorage>();
        EngineConsole.Info($"BeginEvent {EventId}");
        new Begin().Dispatch();

        int Positive(string key, int otherwise) => args.GetInt(key, otherwise) is > 0 and var value ? value : otherwise;
    }

    void Reset()
    {
        // The dialog in town normally pays the reward, but may not have opened since the last win.
        if (IsEventCleared()) Reward();
        ResetProgress();
        EventId = RewardId = "";
        EndDate = Now().AddYears(-1);
        StorageModule.SaveNow<StashStorage>();
        new End().Dispatch();
    }

    void ResetProgress()
    {
        Progress = -1;
        IsRewarded = false;
        StageClearCount = LastStageClearCount = 0;
    }

    void Reward()
    {
        if (IsRewarded) return;
        wonCostumes = EventRewards.Grant(EventId, GetEventReward()).CostumeItems;
        IsRewarded = true;
        StorageModule.SaveNow<StashStorage>();
        new End().Dispatch();
    }

    /// <summary>Whether the dialog is due for a new percentage. Counts one at a time, so that it opens for each.</summary>
    bool IsPopupAvailableProgress()
    {
        foreach (var threshold in POPUP_PROGRESS.Where(threshold => Progress < threshold && EventProgress() >= threshold))
        {
            Progress = threshold;
            StorageModule.SaveNow<StashStorage>();
            return true;
        }
        return false;
    }

    IEnumerator NoticePopup()
    {
        if (!IsEventOn()) yield break;
        var dialog = SpecialCostumeEventDialog.Show(
            LastStageClearCount, StageClearCount, StageClearMaxCount, GetEventRewardCharacterInfo(), EventNotices.INFO_OPTIONS);
        LastStageClearCount = StageClearCount;
        yield return dialog.WaitForClose();
        if (IsEventCleared()) Reward();
        yield return PresentCostumes();
    }

    IEnumerator PresentCostumes()
    {
        if (wonCostumes is not [_, ..] costumes) yield break;
        wonCostumes = [];
        yield return TownUtility.CostumeRewardDialogChore(costumes, title: null, desc: null, DialogOptions.AutoCloseChildDialog);
        var question = BasicDialog.Show(I18N.GetText("desc_specialCostumeEvent_5"), I18N.GetText("desc_specialCostumeEvent_6"),
            I18N.GetText("desc_specialCostumeEvent_7"), I18N.GetText("desc_specialCostumeEvent_8"), DialogOptions.AutoCloseChildDialog);
        yield return question.WaitForClose();
        if (question.IsConfirmed) PutOn(costumes);
    }

    static void PutOn(List<CostumeItem> costumes)
    {
        var wardrobe = GameSystem.FindModule<WardrobeModule>()!;
        foreach (var item in costumes) wardrobe.Set(item.ItemType, item.CharacterId!, item, skipUnknown: true);
        StorageModule.SaveNow<CostumeStorage>();
        GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(costumes[0].CharacterId!)?.UpdateCharacterParts(refreshRig: false);
    }

    [RequestHandler]
    IEnumerator Handler(OpenDialogReq request)
    {
        if (!request.FromMenu) UpdateEvent(request.FinishOnly);
        if (!request.UpdateOnly)
        {
            yield return PresentCostumes();
            var isDue = IsEventOn() && (IsPopupAvailableProgress() || IsEventCleared());
            request.Success = isDue || request.FromMenu;
            if (request.Success) yield return NoticePopup();
        }
        request.Reply();
    }

    [Handler]
    void Handler(StageFinishDirect.StageTotallyFinished msg)
    {
        var counts = msg.FinishType == FinishType.Success && (msg.StageGroup == StagePlayInfo.MAIN_GROUP || msg.StageGroup.Contains("Repeat"));
        if (!counts || Scouter.IsActive() || !IsEventOn() || IsEventCleared()) return;
        StageClearCount++;
        StorageModule.SaveNow<StashStorage>();
    }

    [Handler] void Handler(Expired msg) => UpdateEvent(finishOnly: false);
}
