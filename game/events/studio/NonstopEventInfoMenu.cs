/*
 * Draws the photo studio's progress strip and plays its animations on request. SetProgressUI
 * redraws it at once from the data manager's progress, while an UpdateProgressCall forces the
 * strip visible, winds or rewinds films or opens the gift box, and ends with
 * UpdateProgressCompleted, for which NonstopEventModule waits. The animations read the progress as
 * the last stage left it, so the call has to come before the module advances or resets the level.
 * Clicks pass through AnswerClick to the module, which checks whether the season still allows
 * them.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the progress in the studio: a film for each stage of the phase, rolled up when it is won, and a gift.</summary>
public class NonstopEventInfoMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/NonstopEventInfo", TAG = nameof(MenuType.NonstopEventInfo), HAND_BONE = "arm-lower-rear";
    const float ICON_GAP = 70, REWIND_GAP = 0.2f, FLIGHT_SECONDS = 0.5f, FLIGHT_SCALE = 0.65f, FLIGHT_ALPHA = 0.7f;

    /// <summary>
    /// Indexed by phase, so each phase needs an entry: phase 0 gives 400, phases 1 and 2 give 530.
    /// </summary>
    static readonly float[] MENU_WIDTH = [400, 530, 530];
    static readonly Vector3 handOffset = new(0.01f, -0.1f, 0), flightArc = new(-0.4f, 0.25f, 0), bubbleOffset = new(0.015f, 0.1f, 0);

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH + "/NonstopInfoButton")] public override Button Button { get; set; } = null!;
    [SceneObject(PATH + "/ProgressBar")] readonly RectTransform progressBar = null!;
    [SceneObject(PATH + "/ProgressBar/Giftbox")] readonly RectTransform giftbox = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera camera = null!;

    [Injection] readonly NonstopEventModule nonstopEventModule = null!;
    [Injection] readonly NonstopEventDataManager dataManager = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Managed] Chore? flight;

    /// <summary>
    /// Film winds or rewinds depending on whether the stage was cleared; Giftbox does nothing
    /// unless the current level is the phase's last.
    /// </summary>
    public enum ProgressUIType { Film, Giftbox }

    /// <summary>Updates the strip without an animation.</summary>
    public class SetEventProgressCall : MessageBase;

    /// <summary>Animates the result of the last stage, and sends <see cref="UpdateProgressCompleted"/> at the end.</summary>
    public class UpdateProgressCall : MessageBase
    {
        public ProgressUIType ProgressUIType;

        /// <summary>Whether the strip stays visible afterwards, even if the rest of the menu is hidden.</summary>
        public bool KeepMenuShown;
    }

    public class UpdateProgressCompleted : MessageBase;

    public override MenuType MenuType => MenuType.NonstopEventInfo;

    protected override bool OnSetup()
    {
        CheckVisibleCondition = visible => visible && nonstopEventModule.IsEventPlayable();
        SetProgressUI();
        return base.OnSetup();
    }

    /// <summary>Plays the animation between a film's case and its roll. Both have to be visible for it.</summary>
    static ChoreInstruction Wind(Transform film, string state)
    {
        film.SetChildActiveByName("Roll", active: true);
        film.SetChildActiveByName("Case", active: true);
        return film.GetComponent<Animator>()!.WaitForPlay(state);
    }

    /// <summary>
    /// Levels count from 0. The strip needs a child for each level of the longest phase, as
    /// SetProgressUI visits them all.
    /// </summary>
    RectTransform FilmOf(int level) => progressBar.FindChildByName<RectTransform>($"Film_{level}")!;

    void SetProgressUI()
    {
        // Without a playable season the strip keeps its last look.
        if (!nonstopEventModule.IsEventPlayable()) return;
        var progress = dataManager.CurrentProgress;
        RectTr.SizeDelta = RectTr.SizeDelta with { X = MENU_WIDTH[progress.Phase] };
        giftbox.ShowOnlyChild("normal");
        // Runs to the longest phase's count, so that films left over from a longer phase are
        // hidden in a shorter one.
        for (var level = 0; level < NonstopEventDataManager.EVENT_PHASE_LEVEL_COUNT.Max(); level++)
        {
            var film = FilmOf(level);
            film.SetActive(level < NonstopEventDataManager.EVENT_PHASE_LEVEL_COUNT[progress.Phase]);
            film.AnchoredPosition = new(ICON_GAP * level, 0);
            film.GetComponent<Animator>()!.Play("Still");
            // At level 2, films 0 and 1 show rolls and film 2 its case. "Next" has to be set after
            // this, because ShowOnlyChild would hide it again.
            film.ShowOnlyChild(level < progress.Level ? "Roll" : "Case");
            film.SetChildActiveByName("Next", level == progress.Level);
        }
    }

    void Force(bool isForced) => SetVisible(TAG, value: true, isForced, instant: false);

    /// <summary>
    /// Reads IsVisible anew at each check, so the wait also ends if the strip was refused or hidden
    /// in the meantime.
    /// </summary>
    IEnumerator ComeToRest() => WaitFor.Condition(() => CurrentState == (IsVisible ? State.Show : State.Hide));

    IEnumerator UpdateProgressUI(ProgressUIType progressUIType, bool keepMenuShown)
    {
        Force(isForced: true);
        yield return ComeToRest();
        // The strip isn't visible if the season has just ended.
        if (IsVisible && dataManager.EventStatus)
        {
            var progress = dataManager.CurrentProgress;
            // The module changes the level only after its whole celebration or failure scene, so
            // Level is still the stage just played.
            if (progressUIType == ProgressUIType.Film) yield return progress.IsStageCleared ? Develop(progress.Level) : Rewind(progress.Level);
            else if (dataManager.IsLastLevel()) yield return OpenGift();
        }
        // The strip stays forced until a later call without this flag, the end of the popup
        // sequence or the end of the enter process.
        if (keepMenuShown) yield break;
        Force(isForced: false);
        yield return ComeToRest();
    }

    IEnumerator Develop(int level)
    {
        var film = FilmOf(level);
        // If the host isn't found, only the flight is left out; the film is still wound up.
        if (characterViewModule.FindCharacter(NonstopEventModule.HOST_ID) is { } host)
        {
            // Takes the film's depth, so that the flight stays in the strip's plane.
            var hand = camera.ScreenToWorld(new(host.CalcScreenPoint(HAND_BONE), 0)) with { Z = film.Position.Z };
            flight = new IconFlight(film.FindChildByPath("Roll/Image"), RectTr, delay: 0, copy => FlyFilmToTarget(copy, hand + handOffset, film));
            yield return WaitFor.Chore(flight);
        }
        SoundModule.PlaySound("QuestStarFlyEnd");
        yield return Wind(film, "CaseToRoll");
    }

    static IEnumerator FlyFilmToTarget(RectTransform copy, Vector3 origin, Transform target)
    {
        // The arc grows with the distance: at a distance of 2 its base is (-0.8, 0.5, 0).
        var arc = flightArc * Vector3.Distance(origin, target.Position);
        var group = copy.GetOrAddComponent<CanvasGroup>();
        return TweenAnimation.Over(FLIGHT_SECONDS, share =>
        {
            // The target is read at each step, so the copy follows a moving film. Halfway, at
            // share 0.5, its scale is 0.825 and its alpha 0.85.
            copy.Position = Vector3.Lerp(origin, target.Position, share) + arc * Easing.BackOut(EngineMath.PingPong(share, 0.5f));
            copy.LocalScale = new(float.Lerp(FLIGHT_SCALE, 1, share));
            group.Alpha = float.Lerp(FLIGHT_ALPHA, 1, share);
        });
    }

    /// <summary>Puts the rolls back into their cases, beginning with the last one.</summary>
    IEnumerator Rewind(int lostLevel)
    {
        FilmOf(lostLevel).SetChildActiveByName("Next", active: false);
        // After losing level 3, films 2, 1 and 0 start 0.2 seconds apart, and only film 0 is
        // awaited to its end. With level 0 there is nothing to rewind.
        for (var level = lostLevel - 1; level >= 0; level--)
        {
            var wound = Wind(FilmOf(level), "RollToCase");
            yield return level > 0 ? WaitFor.GameSeconds(REWIND_GAP) : wound;
        }
    }

    IEnumerator OpenGift()
    {
        // The "open" child has to be active before its animator plays. It stays open until
        // SetProgressUI shows "normal" again.
        giftbox.ShowOnlyChild("open");
        yield return giftbox.FindChildByName<Animator>("open")!.WaitForPlay("NonstopEvent_Giftbox");
    }

    IEnumerator ShowGift()
    {
        var phase = dataManager.CurrentProgress.Phase;
        // Ends without a bubble if the phase has no reward or its item list is empty.
        if (NonstopEventDataManager.GetReward(dataManager.CurrentSeason, phase) is not { ServerItems.Count: > 0 } reward) yield break;
        RewardBubble.Show(new()
        {
            RewardItems = reward.ServerItems,
            Style = RewardBubble.Style.Upper,
            TipDir = RewardBubble.TipDir.Left,
            Position = giftbox.Position + bubbleOffset,
            Text = I18N.GetFormatText("desc_studioReward_3", phase + 1),
        });
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(UpdateProgressCall call)
    {
        // Registered before the animation, so the message goes out even if the strip never
        // appears; without it the module's enter process would wait on.
        yield return AtEnd.GoOn(() => new UpdateProgressCompleted().Dispatch());
        yield return UpdateProgressUI(call.ProgressUIType, call.KeepMenuShown);
    }

    [Handler("TownMenuCanvas/NonstopInfoButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_InfoButton(InputAssistant.Clicked msg) => AnswerClick(() => nonstopEventModule.NoticeEventInfo(nonstopEventModule.CurrentEventId));

    [Handler("TownMenuCanvas/Giftbox", ChoreScheme.SingleManaged)]
    IEnumerator Handler_Giftbox(InputAssistant.Clicked msg) => AnswerClick(ShowGift);

    IEnumerator AnswerClick(Func<IEnumerator> whilePlayable)
    {
        // Drops clicks without a sound while the strip is hidden or the enter process may still be
        // showing results.
        if (!IsVisible || nonstopEventModule.IsEnterProcessRunning()) yield break;
        SoundModule.PlaySound("ButtonClick");
        yield return nonstopEventModule.AnswerClick(whilePlayable);
    }

    [Handler] void Handler(SetEventProgressCall call) => SetProgressUI();
    [Handler] void Handler(NonstopEventDataManager.EventDataUpdated msg) => SetProgressUI();
    [Handler] void Handler(TownPopupSequenceModule.Finished msg) => Force(isForced: false);

    /// <summary>Stops forcing the strip to be visible. During an arrival in town, this waits for the other buttons.</summary>
    [Handler]
    void Handler(NonstopEventModule.EnterProcessCompleted msg)
    {
        if (TownPopupSequenceModule.IsSequenceEnd()) Force(isForced: false);
    }
}
