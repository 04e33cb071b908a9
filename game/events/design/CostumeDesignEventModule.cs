using System.Collections;

namespace Varnok;

/// <summary>
/// The design days, an event where special pieces set off in won main stages buy sketches. Each goes into one of three slots at random;
/// three in a slot make a design and pay its reward. Slots are numbered from 1.
/// </summary>
public partial class CostumeDesignEventModule : EventModule
{
    public const string EVENT_TYPE = "CostumeDesignEvent";
    public const int COSTUME_DESIGN_COST = 15, SLOT_COUNT = 3, COMPLETE_STEP = 3;

    const string FIRST_CUTSCENE = "tc_collectionOfPatterns_StartA", START_CUTSCENE = "tc_collectionOfPatterns_StartB";
    const string END_CUTSCENE = "tc_collectionOfPatterns_End";

    /// <summary>The numbers of the rewards that each slot can get.</summary>
    public static readonly (int First, int Last)[] REWARD_KINDS = [(1, 4), (5, 8), (9, 9)];

    [Injection] readonly StageProgressModule stageProgressModule = null!;
    readonly int[] steps = new int[SLOT_COUNT], rewardKinds = new int[SLOT_COUNT];

    /// <summary>When the dialog last opened by itself without a sketch to buy.</summary>
    DateTime dialogAutoDisplayTime;

    /// <summary>The player's total of special pieces set off, as it was when this stage began; null without an event.</summary>
    int? useBombRecordAtStart;

    /// <summary>The same total, as it was when pieces of this stage were last added to the event.</summary>
    int countedBombRecord;

    /// <summary>The special pieces that were counted but not spent on sketches yet.</summary>
    public int RemainUsedBombCount { get; private set; }
    public int GainRewardCount { get; private set; }
    public int UsedBombCountOnStage => (BombRecord - useBombRecordAtStart) ?? 0;
    public bool CanAffordDesign => RemainUsedBombCount >= COSTUME_DESIGN_COST;

    /// <summary>The number of a slot whose design is complete; 0 when there is none.</summary>
    public int CompleteSlot => Array.FindIndex(steps, step => step >= COMPLETE_STEP) + 1;

    /// <summary>Whether the player can buy a sketch, or a complete design hasn't been paid yet.</summary>
    public bool HasDesignToShow => CanAffordDesign || CompleteSlot > 0;

    /// <summary>Without main stages, nothing can be collected any more: the event ends as soon as all sketches are bought.</summary>
    public override bool IsEventInProgress => base.IsEventInProgress && (HasDesignToShow || !stageProgressModule.AreMainStagesCleared);

    protected override string EventType => EVENT_TYPE;
    protected override ref bool IsKnown => ref BasicStorage.IsCostumeDesignEventUnlocked;

    static int BombRecord => UserRecord.Get(UserRecordType.UseBomb).IntArg;

    /// <summary>Returns the number of sketches in a slot.</summary>
    public int GetSlotStep(int slot) => steps.ElementAtOrDefault(slot - 1);

    public EventRewardDB.Item GetSlotRewardItem(int slot) => EventRewardDB.Get(EventId, EVENT_TYPE, rewardKinds[slot - 1]);

    /// <summary>Returns the item that the board shows as the slot's reward.</summary>
    public ServerItem? GetSlotReward(int slot) => GetSlotRewardItem(slot).ServerItems.FirstOrDefault();

    public void SetRemainUsedBombCount(int count)
    {
        RemainUsedBombCount = count;
        BackupEvent();
    }

    /// <summary>Adds the special pieces that were set off in this main stage, which has been won; later calls add what came since.</summary>
    public void CountWonStage()
    {
        var used = BombRecord - countedBombRecord;
        countedBombRecord = BombRecord;
        if (useBombRecordAtStart != null && used > 0) SetRemainUsedBombCount(RemainUsedBombCount + used);
    }

    /// <summary>Buys a sketch and returns its slot; -1 if there are too few pieces or a complete design must be paid first.</summary>
    public int ExchangeDesign()
    {
        if (!CanAffordDesign || CompleteSlot > 0) return -1;
        var slot = PickExchangeSlot();
        RemainUsedBombCount -= COSTUME_DESIGN_COST;
        steps[slot - 1]++;
        BackupEvent();
        return slot;
    }

    /// <summary>Pays the reward of a complete slot and empties it; false when it isn't complete.</summary>
    public bool GainReward(int slot)
    {
        if (GetSlotStep(slot) < COMPLETE_STEP) return false;
        steps[slot - 1] = 0;
        GainRewardCount++;
        EventRewards.Grant($"{EventId}_{GainRewardCount}", GetSlotRewardItem(slot));
        SetRandomReward(slot);
        BackupEvent();
        return true;
    }

    protected override void ReadProgress()
    {
        useBombRecordAtStart = null;
        RemainUsedBombCount = storageSet.GetInt(EVENT_TYPE + "RemainUsedBombCount", 0);
        GainRewardCount = storageSet.GetInt(EVENT_TYPE + "GainRewardCount", 0);
        dialogAutoDisplayTime = storageSet.GetDateTime(EVENT_TYPE + "DialogAutoDisplayTime", DateTime.MinValue);
        for (var slot = 1; slot <= SLOT_COUNT; slot++)
        {
            steps[slot - 1] = storageSet.GetInt($"{EVENT_TYPE}Slot{slot}Step", 0);
            rewardKinds[slot - 1] = storageSet.GetInt($"{EVENT_TYPE}Slot{slot}Reward", 0);
        }
    }

    protected override void WriteProgress()
    {
        storageSet.SetInt(EVENT_TYPE + "RemainUsedBombCount", RemainUsedBombCount);
        storageSet.SetInt(EVENT_TYPE + "GainRewardCount", GainRewardCount);
        storageSet.SetDateTime(EVENT_TYPE + "DialogAutoDisplayTime", dialogAutoDisplayTime);
        for (var slot = 1; slot <= SLOT_COUNT; slot++)
        {
            storageSet.SetInt($"{EVENT_TYPE}Slot{slot}Step", steps[slot - 1]);
            storageSet.SetInt($"{EVENT_TYPE}Slot{slot}Reward", rewardKinds[slot - 1]);
        }
    }

    protected override void ResetProgress()
    {
        useBombRecordAtStart = null;
        RemainUsedBombCount = GainRewardCount = 0;
        Array.Clear(steps);
        for (var slot = 1; slot <= SLOT_COUNT; slot++) SetRandomReward(slot);
    }

    /// <summary>Doesn't start beside the butterfly hunt, as both show their count in the same corner of a stage.</summary>
    protected override bool CanStart() =>
        !stageProgressModule.AreMainStagesCleared && eventManager.GetActiveEvent<ButterflyCollectingEventModule>() == null;

    protected override IEnumerator Introduce() =>
        PlayIntroduction(FIRST_CUTSCENE, START_CUTSCENE, EventProcessChore);

    /// <summary>Opens the board if there is something to buy or pay, else only as a reminder once a day, after a win.</summary>
    protected override IEnumerator Display(bool manual)
    {
        if (!manual && !HasDesignToShow)
        {
            var now = timeModule.ClockTime;
            var lastClear = StagePlayStateModule.GetLastClearTime(StagePlayInfo.MAIN_GROUP, now.AddDays(-1)).Date;
            if (lastClear < now.Date || dialogAutoDisplayTime.Date == lastClear || RemainUsedBombCount == 0) yield break;
            dialogAutoDisplayTime = now;
            BackupEvent();
        }
        yield return EventProcessChore();
    }

    protected override void SettleUp()
    {
        while (CompleteSlot > 0) GainReward(CompleteSlot);
    }

    protected override IEnumerator SayGoodbye()
    {
        yield return EventNotices.PlayCutscene(END_CUTSCENE, this);
        yield return EventNotices.Tell("desc_makingCostumeDesignEnd_1", "desc_makingCostumeDesignEnd_2", DialogOptions.AutoClose);
    }

    static IEnumerator EventProcessChore() => CostumeDesignEventDialog.Show(EventNotices.INFO_OPTIONS).WaitForClose();

    void SetRandomReward(int slot) => rewardKinds[slot - 1] = EngineRandom.Range(REWARD_KINDS[slot - 1].First, REWARD_KINDS[slot - 1].Last + 1);

    /// <summary>Draws the slot for a new sketch. The first three sketches on the board never go into the same one.</summary>
    int PickExchangeSlot()
    {
        var areFew = steps.Sum() < COMPLETE_STEP;
        var pickTable = Enumerable.Range(1, SLOT_COUNT).Where(slot => !areFew || GetSlotStep(slot) < COMPLETE_STEP - 1).ToArray();
        return pickTable[EngineRandom.Range(0, pickTable.Length)];
    }

    [Handler]
    void Handler(StageDomain.Initialized msg)
    {
        countedBombRecord = BombRecord;
        useBombRecordAtStart = HasEvent ? BombRecord : null;
    }
}
