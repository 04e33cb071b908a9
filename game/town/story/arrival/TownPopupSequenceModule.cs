using System.Collections;

namespace Varnok;

/// <summary>
/// Shows everything new to a player who arrives in the town: gifts, offers, events, the to-do list. They come one at a time and in a fixed
/// order, after the tutorial. The menu is hidden until the last of them has closed.
/// </summary>
public partial class TownPopupSequenceModule : Module
{
    const string TAG = nameof(TownPopupSequenceModule);

    /// <summary>Whether the stage that was played last was a main stage, and was won.</summary>
    public static bool IsMainStageCleared;

    /// <summary>Whether the stage that was played last belonged to the runway, and was won.</summary>
    public static bool IsRunwayStageCleared;

    /// <summary>How many arrivals have come to their end since the game was started.</summary>
    public static int ExecutionCount;

    [SceneObject("UIRoot/CustomDialogCanvas")] readonly RectTransform customDialogCanvasRt = null!;
    [Injection] readonly DialogModule dialogModule = null!;
    [Managed] Chore? sequenceChore;

    /// <summary>The step that is running. It is a chore of its own, so that the next one follows even if it fails.</summary>
    [Managed] Chore? stepChore;
    readonly HashSet<Sequence> popupShownSet = [];
    bool isForceWait, isForceBroken, isFromTitle;

    public Sequence Current { get; private set; }

    /// <summary>Whether all steps of the arrival are over. Also true outside of the town.</summary>
    public static bool IsSequenceEnd() => GameSystem.FindModule<TownPopupSequenceModule>() is null or { Current: Sequence.End };

    public bool IsSequenceRunning() => sequenceChore is { IsExecuting: true };
    public bool IsPopupShownSequence(Sequence sequence) => popupShownSet.Contains(sequence);
    public void AddPopupShownSequence(Sequence sequence) => popupShownSet.Add(sequence);

    public override void OnRegistered() => isFromTitle = GameSystem.FindModule<AppStateModule>()?.LastState == AppStateModule.State.Title;

    /// <summary>Goes on to another step, which must be the following one.</summary>
    public void ChangeSequence(Sequence sequence)
    {
        if (sequence < Current || sequence > Current + 1)
        {
            EngineConsole.Error($"Sequence Skipped Before = {Current} / After = {sequence}");
            return;
        }
        if (sequence != Current) new CurrentSequence { Sequence = sequence }.Dispatch();
        Current = sequence;
    }

    /// <summary>Whether the next step must wait, because something else has the player's attention.</summary>
    /// <param name="debug">Whether to log each of the reasons.</param>
    public bool CheckWait(bool debug)
    {
        ReadOnlySpan<bool> reasons =
        [
            isForceWait,
            dialogModule.AnyVisible(),
            AnyCustomDialogVisible() || GameSystem.FindModule<TownStoryDialogV2>() is { IsBusy: true },
            TownTutorial.IsRunning(),
            GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true },
            GameSystem.FindModule<NonstopEventModule>()?.IsEnterProcessRunning() == true,
            // The wardrobe may be about to open behind a closing curtain.
            TransitionManager.OnTransition || GameSystem.FindModule<RunwayCanvasController>() is { IsVisible: true },
        ];
        if (debug) EngineConsole.Info($"!!!!! {Current} {string.Join(' ', reasons.ToArray())}");
        return reasons.Contains(true);
    }

    /// <summary>Waits until nothing else has the player's attention; one frame at least, so that a new request can begin.</summary>
    public IEnumerator WaitForNextSequenceReady()
    {
        yield return WaitFor.Update();
        while (CheckWait(debug: false))
        {
            do yield return WaitFor.Update();
            while (CheckWait(debug: false));
            // If a cutscene of the region has waited for the same moment, it goes first.
            yield return WaitFor.Update();
        }
    }

    public bool AnyCustomDialogVisible() => customDialogCanvasRt.Node.ActiveSelf
        && (GameSystem.FindModule<TownStoryDialogV2>() is { IsActive: true }
            || GameSystem.FindModule<MailBoxDialog>()?.IsActive() == true
            || GameSystem.FindModule<GameSettingDialog>()?.IsActive() == true);

    [DevCommand("Varnok TOWN", "Popup Stuck Debug")]
    public void Dev_PopupStuckDebug() => CheckWait(debug: true);

    [DevCommand("Varnok TOWN", "Evaluation Popup")]
    public IEnumerator Dev_EvaluationPopup() => ShowEvaluationDialog(reason: "");

    [DevCommand("Varnok TOWN", "코스튬 뷰 보기")]
    public IEnumerator Dev_ShowCostumeView() => DevQuestion.Ask("코스튬 뷰 보기", "PID의 일부를 입력해주세요", part =>
    {
        if (SyncResources.PayItems.Find(item => item.Id?.Contains(part) == true) is { ProductId: { Length: > 0 } productId })
            SpecialOfferModule.ShowCostumeView(productId);
    });

    void BeginSequence()
    {
        sequenceChore = Chore.Create(PlaySequence());
        // The steps that are left follow all the same, for the town is only free after the last.
        sequenceChore.WhenFailed(() =>
        {
            if (Current < Sequence.End) BeginSequence();
        });
        sequenceChore.Execute();
    }

    IEnumerator PlaySequence()
    {
        if (Current < Sequence.Popups)
        {
            ChangeSequence(Sequence.Popups);
            new TownMenu.SetVisibleCall { Tag = TAG, VisibleStatus = MenuType.None, IsInstant = true, ChangeEnable = true }.Dispatch();
            yield return stepChore = Chore.Create(LearnNews());
            yield return stepChore = Chore.Create(CloseMissedEpisode());
            yield return stepChore = Chore.Create(IntroduceMissedBooster());
        }
        while (Current + 1 < Sequence.End)
        {
            ChangeSequence(Current + 1);
            if (RoutineOf(Current) is { } routine) yield return stepChore = Chore.Create(routine);
        }
        ChangeSequence(Sequence.End);
        new TownMenu.SetVisibleCall { Tag = TAG, ChangeEnable = true }.Dispatch();
        ExecutionCount++;
        new Finished().Dispatch();
    }

    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        if (Current == Sequence.None) ChangeSequence(Sequence.Tutorials);
        if (Current != Sequence.Tutorials || sequenceChore != null) return;
        // The player isn't asked to buy anything during a lesson.
        if (msg.Kind != TownTutorial.Kind.None) Heart.BuyAtTown = BatteryPack.BuyAtTown = false;
        else if (!isForceBroken) BeginSequence();
    }

    [Handler] void Handler(ForceWaitBegin msg) => isForceWait = true;
    [Handler] void Handler(ForceWaitEnd msg) => isForceWait = false;

    [Handler]
    void Handler(ForceBreak msg)
    {
        isForceBroken = true;
        Smart.Cleanup(ref sequenceChore);
        Smart.Cleanup(ref stepChore);
    }
}
