/*
 * Plays one line of a scene at a time, as an enumerator that CharacterSpeech runs in a chore.
 * PlaySpeech picks the bubble of the wanted type, fills, places and opens it, and then waits for a
 * click or a timer's message before closing it. Animation, timer and cursor are chores of their
 * own, kept in fields so that Interrupt can stop them when a speech is broken off. The placing
 * code reads activeBubble and character, so both must be set before a bubble is placed.
 */
using System.Collections;
using static Varnok.CharacterSpeech;
using static Varnok.TweenAnimation;

namespace Varnok;

/// <summary>Shows the large speech bubbles of a scene. A bubble stays until the player clicks; in autoplay, until it was read.</summary>
public partial class CharacterCutsceneSpeech : CharacterBubble
{
    const float BUBBLE_DEFAULT_ALIVE_DURATION = 2.25f, BUBBLE_ALIVE_DURATION_INCREMENT_FACTOR = 0.4f;
    const float SHOUT_BUBBLE_SHAKE_AMOUT = 12, SHOUT_BUBBLE_SHOW_DURATION = 0.5f;
    const float DEFAULT_BUBBLE_ALPHA_DURATION = 0.17f, DEFAULT_BUBBLE_SCALE_DURATION = 0.25f;
    const float CURSOR_BLINK_DURATION = 1.3f;
    const string BUBBLE_GROUP = "UIRoot/TownPanel/BubbleGroup";
    static readonly Vector3 DEFAULT_BUBBLE_MIN_SCALE = new(0.15f, 0.15f, 1);
    static readonly Vector2 CURSOR_START_POSITION = new(0, 10);

    [TemplatePool("Cutscene/TownCutscene/CutsceneTalkBubble", BUBBLE_GROUP)] readonly RectTransform talkBubble = null!;
    [TemplatePool("Cutscene/TownCutscene/CutsceneThinkBubble", BUBBLE_GROUP)] readonly RectTransform thinkBubble = null!;
    [TemplatePool("Cutscene/TownCutscene/CutsceneShoutBubble", BUBBLE_GROUP)] readonly RectTransform shoutBubble = null!;
    [TemplatePool("Cutscene/TownCutscene/CutsceneWhisperBubble", BUBBLE_GROUP)] readonly RectTransform whisperBubble = null!;
    [Managed] Chore? tweens, bubbleTimer, cursorBlink;

    readonly Dictionary<BubbleType, RectTransform> bubbles = [];
    Character? character;
    /// <summary>
    /// Set from the choice of a bubble until it has closed. A speech that is broken off leaves it
    /// set, which lets StopSpeech still hide the bubble through SetBubbleActive.
    /// </summary>
    RectTransform? activeBubble;

    /// <summary>Sent when a bubble begins to close, because it was clicked or read.</summary>
    public class CutsceneSpeechEnded : MessageBase;

    /// <summary>Sent when the reading time of a bubble is over in autoplay. It closes every bubble that waits.</summary>
    public class BubbleDeadLineOver : MessageBase;

    /// <summary>Returns how many seconds a text takes to read.</summary>
    public static float CalcBubbleAliveDuration(string content) =>
        ReadingTime(content, BUBBLE_DEFAULT_ALIVE_DURATION, BUBBLE_ALIVE_DURATION_INCREMENT_FACTOR);

    public IEnumerator PlaySpeech(BubbleType bubbleType, string content)
    {
        var bubble = SwitchBubbleType(bubbleType);
        bubble.SetAsLastSibling();
        SetBubbleContent(bubble, content);
        SoundModule.PlaySound("TalkBubbleShow");
        yield return Animate(bubbleType == BubbleType.Shout ? ShowShout(bubble) : ShowDefault(bubble));

        // The reading time counts from the end of the opening animation. For 45 letters it is 2.25
        // + 0.4 * 3 = 3.45 seconds, as the 25 letters beyond the first 20 are rounded up to three
        // units of 10.
        bubbleTimer = Chore.Execute(BubbleDeadLineTimer, CalcBubbleAliveDuration(content));
        cursorBlink = Chore.Execute(PlayCursorBlink, CursorOf(bubble));
        yield return WaitFor.Messages<TownCutscene.ForegroundClicked, BubbleDeadLineOver>();
        // After a click the timer may still be running, and the cursor would blink on without end,
        // so both stop before the closing animation.
        Interrupt();
        new CutsceneSpeechEnded().Dispatch();

        SoundModule.PlaySound("TalkBubbleHide", delay: 0.2f);
        yield return Animate(Hide(bubble));
        bubble.SetActive(false);
        // Cleared only now, so that UpdateBubble can keep the bubble beside its speaker while it
        // shrinks.
        activeBubble = null;
    }

    public void SetBubbleActive(bool value) => activeBubble.OrNull()?.SetActive(value);

    /// <summary>Stops everything that runs beside a speech, as its timer would otherwise close another speaker's bubble.</summary>
    public void Interrupt()
    {
        Smart.Cleanup(ref tweens);
        Smart.Cleanup(ref bubbleTimer);
        Smart.Cleanup(ref cursorBlink);
    }

    /// <summary>
    /// Each BubbleType needs its entry here, as the lookup in SwitchBubbleType throws for a missing
    /// one.
    /// </summary>
    protected override bool OnInitialize(Character speaker)
    {
        character = speaker;
        bubbles[BubbleType.Talk] = talkBubble;
        bubbles[BubbleType.Think] = thinkBubble;
        bubbles[BubbleType.Shout] = shoutBubble;
        bubbles[BubbleType.Whisper] = whisperBubble;
        foreach (var bubble in bubbles.Values) bubble.SetActive(false);
        return true;
    }

    protected override void OnCleanup()
    {
        bubbles.Clear();
        activeBubble = null;
        character = null;
    }

    /// <summary>
    /// Turning off the other types also removes a bubble that a broken-off speech left open. The
    /// cursor may still be on from an earlier line, and stays hidden until PlayCursorBlink shows
    /// it.
    /// </summary>
    RectTransform SwitchBubbleType(BubbleType bubbleType)
    {
        foreach (var (type, bubble) in bubbles) bubble.SetActive(type == bubbleType);
        activeBubble = bubbles[bubbleType];
        CursorOf(activeBubble).SetActive(false);
        return activeBubble;
    }

    /// <summary>
    /// The order matters: PlaceBubble measures the new text to choose the size, and ResizeNameTag
    /// then takes the bubble's final width as the limit for the tag.
    /// </summary>
    void SetBubbleContent(RectTransform bubble, string content)
    {
        TextExForLocalize.SetText(bubble.FindChildByExactPath<Text>("Text")!, content);
        PlaceBubble(bubble);
        var name = bubble.FindChildByExactPath<Text>("NameTag/Text")!;
        TextExForLocalize.SetText(name, character!.GetCharacterName());
        ResizeNameTag(bubble, name);
    }

    ChoreSignal Animate(List<Data> movements)
    {
        tweens = CreateChore(movements);
        tweens.Execute();
        return WaitFor.Chore(tweens);
    }

    static List<Data> ShowDefault(RectTransform bubble)
    {
        SetLabelAlpha(bubble, 0);
        return
        [
            Scale(bubble, DEFAULT_BUBBLE_MIN_SCALE, Vector3.One, DEFAULT_BUBBLE_SCALE_DURATION, Easing.BackOut),
            .. FadeLabels(bubble, from: 0, to: 1, Easing.SineIn)
        ];
    }

    /// <summary>
    /// A shout has no fade, so its labels are made opaque here; the Hide of an earlier line leaves
    /// them at 0.
    /// </summary>
    static List<Data> ShowShout(RectTransform bubble)
    {
        SetLabelAlpha(bubble, 1);
        return
        [
            Scale(bubble, Vector3.Zero, Vector3.One, SHOUT_BUBBLE_SHOW_DURATION, Easing.BackOut),
            new()
            {
                AnimType = AnimationType.ShakePosition,
                RectTr = bubble,
                ShakePositionAmount = SHOUT_BUBBLE_SHAKE_AMOUT,
                DynamicPosition = true,
                Duration = SHOUT_BUBBLE_SHOW_DURATION,
                EasingFunc = Easing.BackInOut,
            }
        ];
    }

    static List<Data> Hide(RectTransform bubble) =>
    [
        .. FadeLabels(bubble, from: 1, to: 0, Easing.SineOut),
        Scale(bubble, Vector3.One, DEFAULT_BUBBLE_MIN_SCALE, DEFAULT_BUBBLE_SCALE_DURATION, Easing.BackIn)
    ];

    static CanvasGroup[] LabelsOf(RectTransform bubble) =>
        [bubble.FindChildByExactPath<CanvasGroup>("NameTag")!, bubble.FindChildByExactPath<CanvasGroup>("Text")!];

    static void SetLabelAlpha(RectTransform bubble, float alpha)
    {
        foreach (var label in LabelsOf(bubble)) label.Alpha = alpha;
    }

    static IEnumerable<Data> FadeLabels(RectTransform bubble, float from, float to, Func<float, float> easing) =>
        LabelsOf(bubble).Select(label => Fade(label, from, to, DEFAULT_BUBBLE_ALPHA_DURATION, easing));

    static RectTransform CursorOf(RectTransform bubble) => bubble.FindChildByExactPath<RectTransform>("Cursor/CursorImage")!;

    /// <summary>
    /// Runs until Interrupt stops it. The cursor moves from 10 units up to its resting place in
    /// 0.65 seconds, and back in another 0.65.
    /// </summary>
    static IEnumerator PlayCursorBlink(RectTransform cursor)
    {
        cursor.SetActive(true);
        while (true)
        {
            yield return Slide(cursor, CURSOR_START_POSITION, Vector2.Zero, CURSOR_BLINK_DURATION / 2, Easing.QuartIn);
            yield return Slide(cursor, Vector2.Zero, CURSOR_START_POSITION, CURSOR_BLINK_DURATION / 2, Easing.QuartOut);
        }
    }

    /// <summary>Waits for the reading time, and then until autoplay is on, since the player can switch it on at any time.</summary>
    static IEnumerator BubbleDeadLineTimer(float duration)
    {
        var cutscene = GameSystem.FindModule<TownCutscene>();
        // Both conditions must hold at the same check: if autoplay is switched on after ten
        // seconds, a line of 3.45 seconds is over at once. Without a cutscene the second one never
        // holds, and this timer sends nothing.
        for (var time = TimeTracker.Create(duration); !time.IsIntervalOver || cutscene is not { IsOnAutoPlay: true };) yield return WaitFor.Update();
        yield return Exitable.Dispatch(new BubbleDeadLineOver());
    }
}
