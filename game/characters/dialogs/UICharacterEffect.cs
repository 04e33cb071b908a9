/*
 * Runs on messages: Show creates characters in the two slots of a template, starts their
 * animations and slides the slots in; Hide slides them out and then cleans the characters up. The
 * character fields tell whether anyone is on screen, and the slide field holds the tween started
 * last, so Show creates nobody while either is in use and Hide can wait for a running tween. Both
 * handlers register their closing message as an end action before doing anything else. The sorting
 * order from Show is remembered, so that it can be restored when the coin shop closes.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Two characters that slide in from the sides, beside a dialog or over a stage, and out again. If there are several such pairs, all
/// react to the same messages.
/// </summary>
public partial class UICharacterEffect : ResettableEntity
{
    public const float TWEENING_TIME = 0.5f;
    public const string DEFAULT_LEFT_CHARACTER_ID = "ziriz", DEFAULT_RIGHT_CHARACTER_ID = "vudivu";
    public const int DEFAULT_CHARACTER_SORTING_ORDER = 1000;
    /// <summary>
    /// Local positions inside the slots, mirrored in X. The slides move the slots and leave these
    /// offsets alone.
    /// </summary>
    public static readonly Vector3 LEFT_CHARACTER_POSITION = new(130, -440, 0), RIGHT_CHARACTER_POSITION = new(-130, -440, 0);
    public static readonly Vector3 CHARACTER_SCALE = new(70);

    const string TEMPLATE = "UI/UICharacterEffect";

    [TemplatePool(TEMPLATE)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "LeftCharacter")] readonly RectTransform leftCharacterTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "RightCharacter")] readonly RectTransform rightCharacterTr = null!;
    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;

    /// <summary>
    /// Set by Play for both directions, and read through IsSliding.
    /// </summary>
    [Managed] Chore? slide;
    CompositeRigCharacter? leftCharacter, rightCharacter;
    int characterSortingOrder;

    /// <summary>
    /// One character is enough, since Show may leave out either side.
    /// </summary>
    bool IsShown => (leftCharacter ?? rightCharacter) != null;
    bool IsSliding => slide is { IsExecuting: true };

    public Vector3 GetLeftChracterBonePosition(string slotName) => leftCharacter?.GetBonePosition(slotName) ?? Vector3.Zero;
    public Vector3 GetRightChracterBonePosition(string slotName) => rightCharacter?.GetBonePosition(slotName) ?? Vector3.Zero;

    /// <summary>Plays an animation of each character: once when another is given to repeat after it, otherwise again and again.</summary>
    public void PlayCharacterAnimation(
        CharacterAnimation.AnimType leftAnimType, CharacterAnimation.AnimType rightAnimType,
        CharacterAnimation.AnimType leftAnimLoop, CharacterAnimation.AnimType rightAnimLoop)
    {
        Play(leftCharacter, leftAnimType, leftAnimLoop);
        Play(rightCharacter, rightAnimType, rightAnimLoop);
    }

    protected override bool OnSetup()
    {
        tr.SetParent("UIRoot/UICharacterCanvas", false);
        tr.SetActive(true);
        (tr.AnchorMin, tr.AnchorMax) = (Vector2.Zero, Vector2.One);
        // With the anchors at the corners of the parent, a zero size delta makes the root fill the
        // canvas.
        tr.SizeDelta = tr.AnchoredPosition = Vector2.Zero;
        characterSortingOrder = DEFAULT_CHARACTER_SORTING_ORDER;
        return true;
    }

    protected override void OnCleanup() => CleanupCharacters();

    static void Play(CompositeRigCharacter? character, CharacterAnimation.AnimType animType, CharacterAnimation.AnimType animLoop)
    {
        if (character == null) return;
        // Suggest with None repeats Suggest itself; Suggest with Suggest_Loop plays Suggest once
        // and then repeats Suggest_Loop.
        var isRepeated = animLoop == CharacterAnimation.AnimType.None;
        character.Play(CharacterAnimation.GetClipName(animType), isRepeated);
        if (!isRepeated) character.QueueAtTail(CharacterAnimation.GetClipName(animLoop), true, 0);
    }

    static CompositeRigCharacter CreateCharacter(
        string id, List<CostumeItem> costumes, Vector3 position, Vector3 defaultPosition, Vector3 scale, bool flipX, int order, RectTransform slot)
    {
        // The manager parents the character first and then sets scale and position as local
        // values, so both count relative to the slot.
        var character = UICharacterManager.Create(id, OrDefault(scale, CHARACTER_SCALE), OrDefault(position, defaultPosition), flipX, order, slot, true);
        // Without replacements the character keeps the clothes that the manager gave it. Otherwise
        // the costumes are set first and applied together once.
        if (costumes.Count == 0) return character;
        foreach (var costume in costumes) character.SetCostume(costume);
        character.Apply();
        return character;

        // The test looks at Z alone: (130, -440, 0) is kept, but a value with Z at -1 counts as
        // unset, whatever its X and Y are.
        static Vector3 OrDefault(Vector3 value, Vector3 otherwise) => value.Z.Approximately(unset.Z) ? otherwise : value;
    }

    static TweenAnimation.Data Slide(RectTransform slot, float from, float to, Func<float, float> easing) => new()
    {
        AnimType = TweenAnimation.AnimationType.AnchoredPosition,
        RectTr = slot,
        AnchoredPositionFrom = new(from, 0, 0),
        AnchoredPositionTo = new(to, 0, 0),
        Duration = TWEENING_TIME,
        EasingFunc = easing
    };

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handle(Show msg)
    {
        // Registered before the check below, so that Shown is also sent when the characters are
        // there already and the rest is skipped.
        yield return AtEnd.GoOn(() => new Shown().Dispatch());
        if (!IsShown && !IsSliding)
        {
            // Kept for the moment when the coin shop closes, as the message is gone by then.
            characterSortingOrder = msg.SortingOrder;
            var slides = new List<TweenAnimation.Data>();
            if (msg.ShowLeft && IsPresent(msg.LeftCharacterId, msg.ShowLeftForce))
            {
                leftCharacter = CreateCharacter(msg.LeftCharacterId, msg.LeftCostumes, msg.LeftCharacterPosition, LEFT_CHARACTER_POSITION,
                    msg.CharacterScale, false, msg.SortingOrder, leftCharacterTr);
                // The slot starts its own width to the left of its place: at a width of 300 it
                // moves from -300 to 0. The right slot mirrors this, from 300 to 0.
                slides.Add(Slide(leftCharacterTr, -leftCharacterTr.Rect.width, 0, Easing.BackOut));
            }
            if (msg.ShowRight && IsPresent(msg.RightCharacterId, msg.ShowRightForce))
            {
                rightCharacter = CreateCharacter(msg.RightCharacterId, msg.RightCostumes, msg.RightCharacterPosition, RIGHT_CHARACTER_POSITION,
                    msg.CharacterScale, true, msg.SortingOrder, rightCharacterTr);
                slides.Add(Slide(rightCharacterTr, rightCharacterTr.Rect.width, 0, Easing.BackOut));
            }
            // A side that was left out is null here, and its animation is skipped.
            PlayCharacterAnimation(msg.LeftAnimation, msg.RightAnimation, msg.LeftAnimationLoop, msg.RightAnimationLoop);
            yield return Play(slides);
        }

        // Forcing skips the story check but still needs an id, so an empty one leaves that side
        // out.
        static bool IsPresent(string characterId, bool isForced) => isForced ? characterId.Length > 0 : StoryStorage.CheckCharacterUnlocked(characterId);
    }

    /// <summary>Hides the characters. While they are still sliding in, this waits, as they would otherwise stay.</summary>
    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handle(Hide msg)
    {
        var isInstant = msg.Instant;
        // The cleanup is an end action so that the instant way out and the full slide share it.
        // The characters must exist until the slide is over, and they are gone before Hidden is
        // sent.
        yield return AtEnd.GoOn(() =>
        {
            CleanupCharacters();
            new Hidden().Dispatch();
        });
        // This stands before the instant check, so an instant Hide waits for a running slide too.
        if (IsSliding) yield return WaitFor.Chore(slide!);
        if (isInstant) yield break;
        var slides = new List<TweenAnimation.Data>();
        // Starts at the slot's current X instead of 0, so that it doesn't jump if it rests
        // elsewhere.
        if (leftCharacter != null) slides.Add(Slide(leftCharacterTr, leftCharacterTr.AnchoredPosition.X, -leftCharacterTr.Rect.width, Easing.BackIn));
        if (rightCharacter != null) slides.Add(Slide(rightCharacterTr, rightCharacterTr.AnchoredPosition.X, rightCharacterTr.Rect.width, Easing.BackIn));
        yield return Play(slides);
    }

    [Handler]
    void Handle(Animation msg) => PlayCharacterAnimation(msg.LeftCharacter, msg.RightCharacter, msg.LeftAnimationLoop, msg.RightAnimationLoop);

    /// <summary>Moves the characters behind the coin shop when it opens, except in the tutorial in which they explain it.</summary>
    [Handler]
    void Handle(Dialog.Opening msg)
    {
        // One below the dialog canvas puts the characters behind the shop.
        if (msg.Dialog is CoinShopDialog && TownTutorial.GetCurrentKind() != TownTutorial.Kind.CoinShopEnter) SetSortingOrder(dialogCanvas.SortingOrder - 1);
    }

    [Handler]
    void Handle(Dialog.Closed msg)
    {
        // Needs no check for the tutorial: if the order was never lowered, this sets the same
        // value again.
        if (msg.Dialog is CoinShopDialog) SetSortingOrder(characterSortingOrder);
    }

    /// <summary>
    /// Stores the tween before waiting for it, as IsSliding and a later Hide depend on the field.
    /// </summary>
    ChoreSignal Play(List<TweenAnimation.Data> slides) => WaitFor.Chore(slide = TweenAnimation.CreateChore(slides));

    void SetSortingOrder(int order)
    {
        if (leftCharacter != null) leftCharacter.SortingOrder = order;
        if (rightCharacter != null) rightCharacter.SortingOrder = order;
    }

    void CleanupCharacters()
    {
        if (leftCharacter != null) UICharacterManager.Cleanup(leftCharacter);
        if (rightCharacter != null) UICharacterManager.Cleanup(rightCharacter);
        // Clearing the fields lets the next Show create characters again, and makes a second
        // cleanup, by Hide or OnCleanup, do nothing.
        leftCharacter = rightCharacter = null;
    }
}
