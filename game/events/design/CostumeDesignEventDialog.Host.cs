/*
 * Shows Olga next to the board and runs her speech bubble. SetUpHost has to come first, as it
 * finds the bubble that the other methods draw on. ShowBubble and HideBubble are routines: a
 * caller either waits for them or hands them to Talk, which keeps one running at a time. Olga
 * herself is steered by dispatched messages, while the bubble is scaled and faded by DrawBubble.
 */
using System.Collections;

namespace Varnok;

// The part of the dialog with Olga, who stands beside the board and explains it.
public partial class CostumeDesignEventDialog
{
    const float BUBBLE_ANIMATION_DURATION = 0.2f, READING_TIME = 4, HOST_SCALE = 41, SMALL_BUBBLE = 0.1f;

    static readonly Vector3 RIG_CHARACTER_POSITION = new(-100, -320, 0), bubbleOverHead = new(-0.05f, 0.55f, 0);

    static readonly CharacterAnimation.AnimType[] speaking =
        [CharacterAnimation.AnimType.Speaking1, CharacterAnimation.AnimType.Speaking2, CharacterAnimation.AnimType.Speaking3];

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    readonly UICharacterEffect uiCharacterEffect = new();
    [Managed] Chore? talkChore;

    RectTransform bubbleTr = null!;
    CanvasGroup bubbleTextCanvasGroup = null!;

    void SetUpHost()
    {
        uiCharacterEffect.Setup();
        bubbleTr = Tr.FindChildByName<RectTransform>("BubbleBox")!;
        bubbleTr.SetActive(false);
        // Drawing order is the dialog, then Olga at + 1, then the bubble at + 2, so that she never
        // covers her own words.
        bubbleTr.GetComponent<Canvas>()!.SortingOrder = dialogCanvas.SortingOrder + 2;
        bubbleTextCanvasGroup = bubbleTr.FindChildByName<CanvasGroup>("Description")!;
    }

    void ShowCharacter() => new UICharacterEffect.Show
    {
        ShowLeft = false,
        ShowRightForce = true,
        RightCharacterId = "olga",
        RightCharacterPosition = RIG_CHARACTER_POSITION,
        CharacterScale = new(HOST_SCALE),
        SortingOrder = dialogCanvas.SortingOrder + 1,
    }.Dispatch();

    /// <summary>Lets Olga say something else, and stops what she was saying.</summary>
    void Talk(IEnumerator routine)
    {
        talkChore.SafeCancel();
        talkChore = Chore.Execute(routine);
    }

    IEnumerator ExplainRules()
    {
        // Each text takes 0.2 seconds to open, 4 to read and 0.2 to close, about 8.8 seconds for
        // both.
        yield return ShowBubble(I18N.GetFormatText("desc_makingCostumeDesign_2", CostumeDesignEventModule.COSTUME_DESIGN_COST));
        yield return HideBubble(READING_TIME);
        yield return ShowBubble(I18N.GetText("desc_makingCostumeDesign_4"));
        yield return HideBubble(READING_TIME);
    }

    IEnumerator ShowBubble(string text)
    {
        bubbleTr.SetActive(true);
        // The head's position is taken once, so the bubble does not follow her gestures.
        bubbleTr.Position = uiCharacterEffect.GetRightChracterBonePosition("head") + bubbleOverHead;
        SetText("BubbleBox/Description", text);
        var gesture = speaking[EngineRandom.ForLooks.Range(0, speaking.Length)];
        new UICharacterEffect.Animation { RightCharacter = gesture, RightAnimationLoop = CharacterAnimation.AnimType.Standing }.Dispatch();
        yield return TweenAnimation.Over(BUBBLE_ANIMATION_DURATION, rate => DrawBubble(Easing.BackOut(rate), Easing.SineIn(rate)));
    }

    IEnumerator HideBubble(float delay)
    {
        // A hidden bubble ends the routine at once, without the delay, so this can be called
        // whether or not she is speaking.
        if (!bubbleTr.Node.ActiveSelf) yield break;
        if (delay > 0) yield return WaitFor.Seconds(delay);
        new UICharacterEffect.Animation { RightCharacter = CharacterAnimation.AnimType.Standing }.Dispatch();
        yield return TweenAnimation.Over(BUBBLE_ANIMATION_DURATION, rate => DrawBubble(1 - Easing.BackIn(rate), 1 - Easing.SineOut(rate)));
        bubbleTr.SetActive(false);
    }

    void DrawBubble(float size, float textAlpha)
    {
        // Size 0 gives a scale of 0.1 and size 1 the full scale. The Back easings go beyond that
        // range: a size of 1.1 gives 1.09, so the bubble swells a little before it settles or
        // shrinks.
        bubbleTr.LocalScale = new(float.Lerp(SMALL_BUBBLE, 1, size));
        bubbleTextCanvasGroup.Alpha = textAlpha;
    }
}
