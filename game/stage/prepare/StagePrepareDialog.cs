using System.Collections;

namespace Varnok;

/// <summary>The dialog before each try of a stage, with goals, boosters and partner. It is confirmed when the player starts.</summary>
public partial class StagePrepareDialog : Dialog
{
    /// <summary>The last main stage before the player can choose a partner.</summary>
    const int LAST_STAGE_WITHOUT_SELECTOR = 2;
    const float BONUS_ICON_SECONDS = 0.5f;

    static readonly Color ribbonRim = new Color32(0xa5, 0x2a, 0x48, 0xff);

    [Injection] readonly AdModule adModule = null!;
    [Injection] readonly TailorClassEventModule tailorClassEventModule = null!;
    [Injection(CanBeNull = true)] readonly NonstopEventModule? studio = null;
    [Managed] Chore? bonusIconRotate;

    CharacterSelector? characterSelector;
    TailoringClassProgress? tailorEventScript;
    StageEventIcon stageEventIcon = null!;

    /// <summary>The number of the stage, or the text that replaces it.</summary>
    public string Title { get; private init; } = "";
    public bool IsRetry { get; private init; }
    public ObjectiveInfo Objective1 { get; private init; }
    public ObjectiveInfo Objective2 { get; private init; }
    public StagePlayInfo PlayInfo { get; private init; } = null!;

    public override string TemplateName => "UI/StagePrepareDialog";

    /// <summary>Whether an advert may bring a bonus. One that already waits comes by itself.</summary>
    static bool IsStageBonusAvailable => StagePlayStateModule.ContinuousStageFailCount > 0 && !BasicStorage.UseStageBonus;

    /// <summary>Whether the dialog can't be closed, as the town's tutorial wants the player to start the stage. Without lives nobody can.</summary>
    static bool IsExitHidden => TownTutorial.GetCurrentKind() == TownTutorial.Kind.HideStagePrepareDialogExit && Heart.CanUse(1);

    bool IsMain => PlayInfo.Group == StagePlayInfo.MAIN_GROUP;
    bool IsMainOrRepeat => PlayInfo.Kind is StageKind.Main or StageKind.Repeat;

    /// <summary>Whether the studio's season has ended while the dialog was open, so that a win would count for nothing.</summary>
    bool IsTooLate => PlayInfo.IsNonstopStage() && studio is { IsInStudio: true } && !studio.IsEventPlayable();

    /// <param name="useBooster1">Whether the booster is selected from the start; the same holds for the next two parameters.</param>
    public static StagePrepareDialog Show(string title, bool isRetry, ObjectiveInfo objective1, ObjectiveInfo objective2,
        bool useBooster1, bool useBooster2, bool useBooster3, StagePlayInfo playInfo, DialogOptions options)
    {
        var dialog = new StagePrepareDialog
        {
            Title = title,
            IsRetry = isRetry,
            Objective1 = objective1,
            Objective2 = objective2,
            UseBoosters = [useBooster1, useBooster2, useBooster3],
            PlayInfo = playInfo,
            Options = options,
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>Shows the dialog before the first try, with the goals from the stage's file.</summary>
    public static StagePrepareDialog Show(StagePlayInfo playInfo)
    {
        var objectives = StageFile.Load(playInfo, noDetail: true)?.Objectives ?? [];
        var options = DialogOptions.AutoClose | DialogOptions.Stackable | (IsExitHidden ? DialogOptions.None : DialogOptions.CancelWhenTouchOutside);
        return Show(playInfo.GetStageTitle(), isRetry: false, objectives.ElementAtOrDefault(0), objectives.ElementAtOrDefault(1),
            useBooster1: false, useBooster2: false, useBooster3: false, playInfo, options);
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        PrepareTutorial();
        ShowStage();
        ShowButtons();
        InitBoosters();
        if (!IsMain || PlayInfo.StageNumber > LAST_STAGE_WITHOUT_SELECTOR)
        {
            characterSelector = new();
            characterSelector.Setup(PlayInfo);
        }
        if (IsMainOrRepeat && tailorClassEventModule.IsEventOn()) SpawnTailorProgress(parentTr);
        stageEventIcon = StageEventIcon.Show();
        PlayTutorial();
        return true;
    }

    protected override void OnCleanup()
    {
        if (stageEventIcon is { IsInitialized: true }) stageEventIcon.Close();
        RemoveTextBox();
        foreach (var frame in frames) frame.StopTimer();
        characterSelector?.Cleanup();
        if (tailorEventScript)
        {
            tailorEventScript.Clear();
            TemplatePool.Despawn(tailorEventScript);
        }
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        tailorEventScript?.ShowTween();
        characterSelector?.Show();
        stageEventIcon.Open();
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        if (IsClose) stageEventIcon.Close();
        else stageEventIcon.Hide();
        tailorEventScript?.HideTween();
        TutorialEnd();
        FinishCharacterSelectTutorial();
        RemoveTextBox();
        characterSelector?.Hide();
        return base.OutAnimation();
    }

    void ShowStage()
    {
        var isHard = PlayInfo.IsDifficultStage();
        StageLook.ShowDifficulty(Tr, isHard, "FrameImage", "TitleFrame");
        var title = Tr.FindChildByPath<Text>("TitleFrame/Text")!;
        TextExForLocalize.SetText(title, $"{PlayInfo.GetStageLabel()} {Title}");
        StageLook.ShowRim(title, isHard, ribbonRim);
        ShowObjective("ObjectiveGroup/Objective1", Objective1);
        ShowObjective("ObjectiveGroup/Objective2", Objective2);
    }

    void ShowObjective(string path, ObjectiveInfo objective) =>
        Tr.SetChildActiveByPath(path, StageLook.ShowObjective(Tr.FindChildByPath<Image>(path)!, objective));

    void ShowButtons()
    {
        var word = IsRetry ? "btn_tryAgain" : "btn_start";
        SetTextId("OkButton/Text", word);
        SetTextId("AddBonusButton/Text", word);
        Tr.SetChildActiveByPath("CloseButton", !IsExitHidden);

        var hasAdvert = IsMainOrRepeat && IsStageBonusAvailable && adModule.IsActive(AdKind.BonusMove) && adModule.IsAvailable(AdKind.BonusMove);
        Tr.SetChildActiveByPath("AddBonusButton", hasAdvert);
        if (hasAdvert) bonusIconRotate = Chore.Execute(BonusIconRotateChore, Tr.FindChildByName("BonusRotate")!);
    }

    void SpawnTailorProgress(RectTransform parentTr)
    {
        tailorEventScript = TemplatePool.Spawn(TailoringClassProgress.TEMPLATE, parentTr, leavePosRotAsIs: true)!.GetComponent<TailoringClassProgress>()!;
        tailorEventScript.Setup(tailorClassEventModule.TailorClassWinCount, SyncResources.StageNumber);
        tailorEventScript.EnableTorsoAnimation(false);
    }

    static IEnumerator BonusIconRotateChore(Transform icons)
    {
        for (var shown = 0; ; shown = shown.RotateInc(icons.ChildCount))
        {
            icons.ShowOnlyChild(icons.GetChild(shown).Node.Name);
            yield return WaitFor.Seconds(BONUS_ICON_SECONDS);
        }
    }

    /// <summary>Offers a life. The dialog stays open, so that the player can then start the stage.</summary>
    static IEnumerator BuyLife() => Heart.Buy(funcOnSuccess: () => SoundModule.PlaySound("AddLife"));

    /// <summary>Draws a random bonus. One that was drawn but not used stays the same, however often the player watches adverts.</summary>
    static void DrawStageBonus()
    {
        if (BasicStorage.StageBonusType == BonusType.None) BasicStorage.StageBonusType = (BonusType)EngineRandom.Range(1, Enum.GetValues<BonusType>().Length);
        BasicStorage.UseStageBonus = true;
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Confirms the dialog. Ends the town's pop-ups only now, as this leaves the town without its menu.</summary>
    void Start()
    {
        if (IsCanceled) return;
        new TownPopupSequenceModule.ForceBreak().Dispatch();
        new UICharacterEffect.Hide().Dispatch();
        Confirm(DialogConfirmType.Ok);
    }

    [Handler("./OkButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (BlockedByTutorial) yield break;
        TutorialEnd();
        Funnel.Send("Tutorial_Select_Play");
        SoundModule.PlaySound("ButtonClick");
        // The studio then tells the player that its season is over.
        if (IsTooLate) Cancel(DialogCancelType.Cancel);
        // A stage of the studio takes a battery pack in place of a life, and its button has made sure that there is one.
        else if (PlayInfo.IsNonstopStage() || Heart.CanUse(1)) Start();
        else yield return BuyLife();
    }

    [Handler("./AddBonusButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_AddBonusButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        if (!Heart.CanUse(1))
        {
            yield return BuyLife();
            yield break;
        }
        new UICharacterEffect.Hide().Dispatch();
        if (!adModule.Show(AdKind.BonusMove)) yield break;
        AdModule.WatchFinished watched;
        do
        {
            var finished = WaitFor.Message<AdModule.WatchFinished>();
            yield return finished;
            watched = finished.Message;
        }
        while (watched.AdKind != AdKind.BonusMove);
        if (!watched.Success) yield break;
        DrawStageBonus();
        Start();
    }

    [Handler("./CloseButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg)
    {
        if (BlockedByTutorial) return;
        new UICharacterEffect.Hide().Dispatch();
        CancelByButton(DialogCancelType.Cancel);
    }

    /// <summary>Ends the town's tutorial here, because at the clean-up the town is already gone.</summary>
    [Handler(Filter.This)]
    void Handler(Closed msg) => new TownTutorial.FinishCall { Kind = TownTutorial.Kind.HideStagePrepareDialogExit }.Dispatch();

    [Handler("DialogCanvas/TailorEventReward1")] void Handler_TailorEventReward1(InputAssistant.Clicked msg) => tailorEventScript?.ShowTooltip(1);
    [Handler("DialogCanvas/TailorEventReward2")] void Handler_TailorEventReward2(InputAssistant.Clicked msg) => tailorEventScript?.ShowTooltip(2);
    [Handler("DialogCanvas/TailorEventReward3")] void Handler_TailorEventReward3(InputAssistant.Clicked msg) => tailorEventScript?.ShowTooltip(3);

    [Handler("DialogCanvas/TailorEventInfo", ChoreScheme.SingleManaged)]
    IEnumerator Handler_TailorEventInfo(InputAssistant.PointerDown msg)
    {
        if (!IsClose) yield return tailorClassEventModule.NoticePopup(fromProgress: true);
    }
}
