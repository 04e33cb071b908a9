using System.Collections;

namespace Varnok;

/// <summary>
/// The tailor's dummy beside the dialogs before and after a stage, which gets dressed as the wins on its tape measure rise. Whoever spawns
/// it has to call <see cref="Clear"/> before giving it back to the pool.
/// </summary>
public partial class TailoringClassProgress : EngineUIComponent
{
    public const string TEMPLATE = "UI/TailoringClassProgress";

    const float BASE_POS_X = -24, NOTCH_POS_X = -64, HIDDEN_POS_X = 326, TWEENING_TIME = 0.5f;
    const float MARKER_TOP = 166, MARKER_BOTTOM = -146;

    /// <summary>On a canvas narrower than this the dummy is smaller, so that it doesn't cover the dialog's close button.</summary>
    const float FULL_SIZE_WIDTH = 1270, SMALL_SCALE = 0.84f;

    public Animator Step1 = null!, Step2 = null!, Step3 = null!;
    public Button Reward1 = null!, Reward2 = null!, Reward3 = null!;
    public Image Fill = null!;
    public RectTransform Marker = null!;
    public Text MarkerText = null!, Time = null!;

    /// <summary>The number of wins that is shown.</summary>
    int level;
    int currentStage;
    bool isHiding;
    Chore? timerChore, movement;

    Animator[] Torsos => [Step1, Step2, Step3];
    Button[] RewardButtons => [Reward1, Reward2, Reward3];

    /// <summary>The number of rewards that are reached.</summary>
    int Step => Enumerable.Range(1, TailorClassEventModule.REWARD_COUNT).Count(index => level >= TailorClassEventModule.RewardIndexToWinCount(index));

    public static float GetBasePosToX() => SafeAreaHelper.IsIphoneX() ? NOTCH_POS_X : BASE_POS_X;

    /// <param name="firstStage">The next main stage, from which the tooltips count.</param>
    /// <param name="takesClicks">Whether its gifts can be clicked. Otherwise clicks go to what lies behind.</param>
    public void Setup(int lev, int firstStage, bool takesClicks = true)
    {
        RectTr.GetOrAddComponent<CanvasGroup>().BlocksRaycasts = takesClicks;
        var module = GameSystem.FindModule<TailorClassEventModule>();
        RectTr.SetActive(false);
        RectTr.SetChildActiveByName("HappyEasterTag", module is { IsFlowerClass: true });
        RectTr.LocalScale = new(((RectTransform)RectTr.Parent!).Rect.width < FULL_SIZE_WIDTH ? SMALL_SCALE : 1);
        currentStage = firstStage;
        SetLevel(lev);
        foreach (var (index, button) in RewardButtons.Index()) button.SetActive(Step <= index);
    }

    public void EnableTorsoAnimation(bool flag)
    {
        foreach (var torso in Torsos) torso.Enabled = flag;
    }

    public void ShowTween()
    {
        isHiding = false;
        RectTr.SetActive(true);
        Move(TweenAnimation.Slide(RectTr, new(HIDDEN_POS_X, 0), new(GetBasePosToX(), 0), TWEENING_TIME, Easing.CubicOut));
        timerChore.SafeCancel();
        timerChore = Chore.Execute(CountDown);
    }

    public void HideTween()
    {
        isHiding = true;
        Move(TweenAnimation.SlideX(RectTr, RectTr.AnchoredPosition.X, HIDDEN_POS_X, TWEENING_TIME, Easing.CubicIn));
        timerChore.SafeCancel();
    }

    /// <summary>Shows what a reward holds, and when it is earned: at which stage, if all until then are won.</summary>
    /// <param name="index">The number of the reward, from 1.</param>
    public void ShowTooltip(int index)
    {
        if (isHiding || RewardButtons.ElementAtOrDefault(index - 1) is not { } button) return;
        var wins = TailorClassEventModule.RewardIndexToWinCount(index);
        var stage = currentStage + wins - 1 - level;
        // After the last main stage, wins on the runway count.
        var isBeyondStages = stage > GameSystem.FindModule<StageProgressModule>()?.MainStageNumberLimit;
        RewardBubble.Show(new()
        {
            RewardItems = EventRewardDB.Get(eventId: "", TailorClassEventModule.EVENT_TYPE, index).ServerItems,
            Position = button.Transform.Position + new Vector3(0.015f, 0.015f, 0),
            Style = RewardBubble.Style.Upper,
            TipDir = RewardBubble.TipDir.Left,
            Text = isBeyondStages ? I18N.GetFormatText("desc_countWin01", wins) : I18N.GetFormatText("desc_clothMeasurementLevel_1", stage),
        });
    }

    /// <summary>Adds one win with an animation, and dresses the dummy if that earns a reward.</summary>
    public IEnumerator AddCount()
    {
        var stepBefore = Step;
        yield return EventNotices.FillGauge(way => DrawMarker(level + way));
        SetLevel(level + 1);
        if (Step > stepBefore)
        {
            EnableTorsoAnimation(true);
            Torsos[Step - 1].Play("Dress");
            Torsos[Step - 1].Update(0);
            yield return WaitFor.GameSeconds(2);
        }
        yield return WaitFor.GameSeconds(0.5f);
    }

    public void Clear()
    {
        timerChore.SafeCancel();
        movement.SafeCancel();
        ClearPresentation();
    }

    void SetLevel(int lev)
    {
        level = lev;
        MarkerText.Value = $"{level}";
        foreach (var (index, torso) in Torsos.Index())
        {
            torso.SetActive(Step == index + 1);
            // This instance comes from a pool, and its last animation may not have ended.
            torso.Controller!.Clips[0].Sample(torso.Node, torso.Controller.Clips[0].Length);
        }
        RectTr.SetChildActiveByName("Step0", Step == 0);
        DrawMarker(level);
    }

    void DrawMarker(float wins)
    {
        Fill.FillAmount = wins / TailorClassEventModule.WINS_OF_CYCLE;
        Marker.AnchoredPosition = new(0, float.Lerp(MARKER_BOTTOM, MARKER_TOP, Fill.FillAmount));
    }

    void Move(IEnumerator slide)
    {
        movement.SafeCancel();
        movement = Chore.Execute(slide);
    }

    IEnumerator CountDown()
    {
        while (GameSystem.FindModule<TailorClassEventModule>()?.GetCurrentEventRemainTime() is { Length: > 0 } remain)
        {
            TextExForLocalize.SetText(Time, remain);
            yield return WaitFor.GameSeconds(1);
        }
    }
}
