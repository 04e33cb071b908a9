using System.Collections;

namespace Varnok;

/// <summary>
/// The magic boxes, an event where each stage won in a row opens another of five boxes, and a loss closes them all. Every stage begins with
/// what the open boxes hold.
/// </summary>
public class MagicBoxEventModule : EventModule
{
    public const string EVENT_TYPE = "MagicBoxEvent";
    public const int BOX_COUNT = 5;

    const string FIRST_CUTSCENE = "tc_Magicbox_Event_StartA", START_CUTSCENE = "tc_Magicbox_Event_StartB", END_CUTSCENE = "tc_Magicbox_Event_End";
    const string BONUS_LEVEL = "MagicBoxEventBonusLevel", DEV_NAME = "안나의 마법상자";

    /// <summary>The gifts for each number of open boxes.</summary>
    static readonly Gifts[] gifts = [new(0, 0, 0, 0), new(1, 0, 0, 0), new(1, 1, 0, 0), new(1, 1, 1, 0), new(1, 1, 1, 3), new(1, 1, 1, 5)];

    [Injection] readonly StagePlayStateModule stagePlayStateModule = null!;

    /// <summary>Whether the player has seen how the last stage changed the boxes.</summary>
    bool isDisplayedResult;

    public readonly record struct Gifts(int Cubes, int Butterflies, int Bombs, int Moves);

    /// <summary>The number of stages won in a row, which can be higher than the number of boxes.</summary>
    public int BonusLevel { get; private set; }

    /// <summary>The value of <see cref="BonusLevel"/> before the last stage.</summary>
    public int BonusLevelPrev { get; private set; }
    public int BonusLevelClamped => Math.Clamp(BonusLevel, 0, BOX_COUNT);

    public int BonusTurnCount => CurrentGifts.Moves;
    public int BonusRocketCount => 0;
    public int BonusButterflyCount => CurrentGifts.Butterflies;
    public int BonusBombCount => CurrentGifts.Bombs;
    public int BonusCubeCount => CurrentGifts.Cubes;

    protected override string EventType => EVENT_TYPE;
    protected override ref bool IsKnown => ref BasicStorage.IsMagicBoxUnlocked;

    Gifts CurrentGifts => GiftsOf(IsEventInProgress ? BonusLevelClamped : 0);

    public static Gifts GiftsOf(int openBoxes) => gifts[openBoxes];

    [DevCommand("Event", "안나의 마법상자 이벤트 테스트 일정 설정")]
    public IEnumerator SetMagicBoxEventTest() => SetTestSchedule(DEV_NAME);

    [DevCommand("Event", "안나의 마법상자 이벤트 테스트 일정 중단")]
    public IEnumerator RemoveMagicBoxEventTest() => RemoveTestSchedule(DEV_NAME);

    protected override void ReadProgress() => BonusLevel = BonusLevelPrev = storageSet.GetInt(BONUS_LEVEL, 0);
    protected override void WriteProgress() => storageSet.SetInt(BONUS_LEVEL, BonusLevel);
    protected override void ResetProgress() => BonusLevel = BonusLevelPrev = 0;

    protected override IEnumerator Introduce() => PlayIntroduction(FIRST_CUTSCENE, START_CUTSCENE,
        () => MagicBoxDialog.Show(isBonusAdded: false, isBonusLost: false, DialogOptions.AutoCloseChildDialog).WaitForClose());

    protected override IEnumerator Display(bool manual)
    {
        var hasWon = stagePlayStateModule.LastPlayResult == FinishType.Success;
        var isFromStage = GameSystem.FindModule<AppStateModule>()?.LastState == AppStateModule.State.Stage;
        var isAdded = !isDisplayedResult && isFromStage && hasWon && BonusLevelPrev < BonusLevelClamped;
        var isLost = !isDisplayedResult && !hasWon && BonusLevel == 0 && BonusLevelPrev > 0;
        if (!isAdded && !isLost && !manual) yield break;

        yield return MagicBoxDialog.Show(isAdded && !manual, isLost, DialogOptions.AutoCloseChildDialog).WaitForClose();
        if (isLost) BonusLevelPrev = 0;
        isDisplayedResult = true;
    }

    protected override IEnumerator SayGoodbye()
    {
        yield return EventNotices.PlayCutscene(END_CUTSCENE, this);
        yield return EventNotices.Tell("desc_boxMagicEnd_1", "desc_boxMagicEnd_2", DialogOptions.AutoClose);
    }

    [Handler]
    void Handler(StagePlayStateModule.PlayResultUpdated msg)
    {
        isDisplayedResult = false;
        BonusLevelPrev = BonusLevel;
        BonusLevel = msg.Result == FinishType.Success ? BonusLevel + 1 : 0;
        BackupEvent();
    }
}
