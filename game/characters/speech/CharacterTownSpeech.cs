/*
 * Shows one line at a time in a single bubble that is reused for each line. PlaySpeech sizes the
 * bubble, chooses the side of the speaker where it hides fewer faces, and runs opening, reading
 * time and closing in turn. Meanwhile UpdateBubble recalculates the place from the speaker's
 * current position, keeping the chosen side. A click on the bubble of a speaker who is out of
 * sight turns the camera to that speaker.
 */
using System.Collections;
using static Varnok.TweenAnimation;

namespace Varnok;

/// <summary>Shows the small speech bubble of everyday talk, which follows its speaker, stays on the screen and closes by itself.</summary>
public class CharacterTownSpeech : CharacterBubble
{
    const float BUBBLE_MIN_WIDTH = 80, BUBBLE_MAX_WIDTH = 380, BUBBLE_WIDTH_INCREMENT_FACTOR = 15;
    const float BUBBLE_MIN_HEIGHT = 60, BUBBLE_MAX_HEIGHT = 160, BUBBLE_HEIGHT_INCREMENT_FACTOR = 25;
    const float BUBBLE_MARGIN_X = 20, BUBBLE_MARGIN_Y = 47, BUBBLE_TIP_DEFAULT_OFFSET = 22;
    const float BUBBLE_ALPHA_DURATION = 0.17f, BUBBLE_SCALE_DURATION = 0.2f;
    const float BUBBLE_DEFAULT_ALIVE_DURATION = 3.35f, BUBBLE_ALIVE_DURATION_INCREMENT_FACTOR = 0.7f;
    const float FOCUS_DURATION = 0.7f, FOCUS_HOLD = 0.8f;
    const string TEMPLATE = "Cutscene/TownCutscene/TownBubble";

    static readonly Vector3 BUBBLE_MIN_SCALE = new(0.1f, 0.1f, 1);

    // Indexed by TipType.
    static readonly string[] tipNames = ["TipLT", "TipLB", "TipRT", "TipRB"];

    [SceneObject("UIRoot/TownPanel/InteractionBubbleBorder")] readonly RectTransform bubbleBorder = null!;
    [SceneObject("UIRoot/TownPanel/InteractionCharacterBorder")] readonly RectTransform characterBorder = null!;
    [TemplatePool(TEMPLATE, "UIRoot/TownPanel/BubbleGroup", "TownBubble")] readonly RectTransform bubble = null!;

    [Managed] Chore? tweens;

    Character? character;
    /// <summary>
    /// Whether the bubble lies to the left of its tip. Chosen once for each line, so that the
    /// bubble doesn't jump from side to side as characters move.
    /// </summary>
    bool isOnLeft;

    /// <summary>The corner of the bubble where its tip is: left or right, top or bottom.</summary>
    public enum TipType { LT, LB, RT, RB }

    static Vector2 ScreenPixels => new(Screen.Width, Screen.Height);

    public static float CalcBubbleAliveDuration(string content) =>
        ReadingTime(content, BUBBLE_DEFAULT_ALIVE_DURATION, BUBBLE_ALIVE_DURATION_INCREMENT_FACTOR);

    public IEnumerator PlaySpeech(string content)
    {
        var text = bubble.FindChildByExactPath<Text>("Text")!;
        var fader = text.GetComponent<CanvasGroup>()!;
        SetBubbleActive(true);
        bubble.SetAsLastSibling();
        TextExForLocalize.SetText(text, content);
        // The size must be final before the sides are compared, because CalcBubbleRect reads it
        // from the bubble.
        ResizeBubble(
            bubble, text, new(BUBBLE_MIN_WIDTH, BUBBLE_MIN_HEIGHT), new(BUBBLE_MAX_WIDTH, BUBBLE_MAX_HEIGHT),
            new(BUBBLE_WIDTH_INCREMENT_FACTOR, BUBBLE_HEIGHT_INCREMENT_FACTOR));
        // On a tie, such as no hidden face on either side, the bubble goes to the right.
        isOnLeft = HiddenFaces(onLeft: false) > HiddenFaces(onLeft: true);
        UpdateBubbleImpl();
        yield return Animate(
            Scale(bubble, BUBBLE_MIN_SCALE, Vector3.One, BUBBLE_SCALE_DURATION, Easing.BackOut),
            Fade(fader, from: 0, to: 1, BUBBLE_ALPHA_DURATION, Easing.SineIn));
        yield return WaitFor.Seconds(CalcBubbleAliveDuration(content));
        yield return Animate(
            Scale(bubble, Vector3.One, BUBBLE_MIN_SCALE, BUBBLE_SCALE_DURATION, Easing.BackIn),
            Fade(fader, from: 1, to: 0, BUBBLE_ALPHA_DURATION, Easing.SineOut));
        SetBubbleActive(false);
    }

    public void UpdateBubble()
    {
        if (bubble.Node.ActiveInHierarchy) UpdateBubbleImpl();
    }

    /// <summary>
    /// The animation is a chore of its own, so it is cancelled here; otherwise one from a
    /// broken-off line could go on changing the bubble.
    /// </summary>
    public void SetBubbleActive(bool value)
    {
        tweens.SafeCancel();
        bubble.SetActive(value);
    }

    protected override bool OnInitialize(Character speaker)
    {
        character = speaker;
        SetBubbleActive(false);
        return true;
    }

    protected override void OnCleanup() => character = null;

    ChoreSignal Animate(params List<Data> movements)
    {
        tweens = CreateChore(movements);
        tweens.Execute();
        return WaitFor.Chore(tweens);
    }

    /// <summary>
    /// Adds up shares, so two half-covered faces weigh as much as one that is covered whole.
    /// Animals don't count.
    /// </summary>
    float HiddenFaces(bool onLeft)
    {
        var (rect, _) = CalcBubbleRect(onLeft);
        return CharacterViewModule.GetCharacters().Where(somebody => somebody.IsHumanType()).Sum(somebody => CoveredShare(HeadOf(somebody), rect));
    }

    /// <summary>Returns the area of the bubble, above the speaker and inside the border, and the best point for its tip.</summary>
    (Rect Rect, Vector2 Tip) CalcBubbleRect(bool onLeft)
    {
        var size = bubble.SizeDelta;
        var roomForTip = new Vector2(0, BUBBLE_TIP_DEFAULT_OFFSET);
        var min = bubbleBorder.OffsetMin + roomForTip;
        // The farthest place for the lower left corner. On a screen of 1920 x 1080 units, with a
        // border offset of (-50, -50) and a bubble of 200 x 60, it is (1670, 948).
        var max = ScreenSize + bubbleBorder.OffsetMax - size - roomForTip;
        var tip = CanvasPoint(character!, "head") + new Vector2(CalcBubbleMargin(onLeft ? -BUBBLE_MARGIN_X : BUBBLE_MARGIN_X), CalcBubbleMargin(BUBBLE_MARGIN_Y));
        var corner = tip - new Vector2(onLeft ? size.X : 0, 0);
        // The lower limit is applied last, so a bubble too large for the border keeps to its left
        // and lower edges.
        return (new(Vector2.Max(Vector2.Min(corner, max), min), size), tip);
    }

    void UpdateBubbleImpl()
    {
        if (character == null) return;
        var (rect, wantedTip) = CalcBubbleRect(isOnLeft);

        // At the edge of the screen the bubble is pushed aside, and the tip slides along it to keep pointing at the head.
        var tip = Math.Clamp(wantedTip.X - rect.xMin, 0, rect.width);
        // The side follows from where the tip ended up, not from isOnLeft, since the border may
        // have pushed the bubble. The offset counts from the nearer side and goes 22 further
        // inward: in a width of 200, a tip at 150 gives -72, and one at 50 gives 72.
        var isRight = tip >= rect.width / 2;
        // The tip moves to the top when the upper border has pushed the whole bubble below the
        // speaker's mouth.
        var isTop = wantedTip.Y > rect.yMin && rect.yMax < CanvasPoint(character, "mouth").Y;
        var tipOffset = isRight ? tip - rect.width - BUBBLE_TIP_DEFAULT_OFFSET : tip + BUBBLE_TIP_DEFAULT_OFFSET;

        // The bubble grows from the corner with the tip.
        bubble.Pivot = new(isRight ? 1 : 0, isTop ? 1 : 0);
        // Adding the pivot's share of the size keeps the area in place whichever corner is the
        // pivot: for a lower left corner at (100, 200), a size of 200 x 60 and pivot (1, 0), the
        // position is (300, 200).
        bubble.AnchoredPosition = rect.Min + bubble.Pivot * rect.Size;
        UpdateBubbleTip(isRight ? isTop ? TipType.RT : TipType.RB : isTop ? TipType.LT : TipType.LB, tipOffset);
    }

    void UpdateBubbleTip(TipType type, float offset)
    {
        if (bubble.FindBelow("Tip") is not { } tips) return;
        for (var i = 0; i < tips.ChildCount; i++)
        {
            var tip = (RectTransform)tips.GetChild(i);
            var isShown = tip.Name == tipNames[(int)type];
            tip.SetActive(isShown);
            if (isShown) tip.AnchoredPosition = tip.AnchoredPosition with { X = offset };
        }
    }

    bool IsSpeakerInSight(Character speaker)
    {
        // The border's offsets are in canvas units, so they are scaled to pixels first. The second
        // one counts from the upper right corner of the screen, hence the added screen size.
        var min = Camera2D.ScreenToWorld(new(characterBorder.OffsetMin * TownCanvas.ScaleFactor, 0));
        var max = Camera2D.ScreenToWorld(new(characterBorder.OffsetMax * TownCanvas.ScaleFactor + ScreenPixels, 0));
        return speaker.CheckBoundsContainsRect(new(((min + max) / 2) with { Z = 0 }, max - min), allowOnePoint: true);
    }

    [Handler("TownCanvas/TownBubble", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (msg.SceneNode != bubble.Node || character == null || IsSpeakerInSight(character)) yield break;
        TownCameraController.SetCameraMode(TownCameraController.State.Focus);
        yield return AtEnd.GiveBack(TownCameraController.EndFocus);
        TownCameraController.FocusCharacter(character.CharacterId, Camera2D.OrthographicSize, Vector3.UnitY, FOCUS_DURATION);
        // The wait begins together with the camera's movement, so it outlasts the 0.7 seconds of
        // focusing by 0.1.
        yield return WaitFor.Seconds(FOCUS_HOLD);
    }
}
