/*
 * Shows the two partners, lets the player swap which one stands in front, and keeps that choice in
 * the stash. OnSetup builds both while the selector is hidden, Show and Hide slide it in and out,
 * and SwapCharacter changes the choice and starts the animation. Which partner is in front isn't
 * stored here but follows from CurrentCharacter through GetCharacter, so code that needs the old
 * arrangement must ask before the choice changes. A stage that requires a partner turns swapping
 * off through IsFixed.
 */
using System.Collections;

namespace Varnok;

/// <summary>The two partners beside the dialog before a stage. The one in front takes part, and a click swaps them.</summary>
public class CharacterSelector : ResettableEntity<StagePlayInfo>
{
    const string TEMPLATE = "UI/CharacterSelector", PARENT = "UIRoot/DialogCanvas";
    /// <summary>
    /// A swap takes 0.15 + 0.4 = 0.55 seconds, and SwapCharacter ignores further calls for that
    /// time.
    /// </summary>
    const float SLIDE_SECONDS = 0.5f, SPREAD_SECONDS = 0.15f, CROSS_SECONDS = 0.4f, STOP_DELAY = 0.15f, ARROW_DISTANCE = 100;

    static readonly Vector2 CHANGE_BUTTON_SHOW = new(20, 20), CHANGE_BUTTON_HIDE = new(20, -120);

    /// <summary>How far the partners step aside to pass each other.</summary>
    static readonly Vector2 spread = new(45, 15);
    static readonly Color shade = new(0.5f, 0.5f, 0.5f, 1);

    readonly Swapped swappedMsg = new();

    [TemplatePool(TEMPLATE, PARENT)] readonly RectTransform tr = null!;
    [Injection] readonly WardrobeModule wardrobeModule = null!;
    [Managed] Chore swapChore = null!;
    [Managed] Chore? slideChore;

    CompositeRigCharacter zirizCharacter = null!, vudivuCharacter = null!;
    RectTransform characterGroup = null!, changeButton = null!, frontAnchor = null!, backAnchor = null!;
    SceneNode? tutorialArrow;

    public class Swapped : MessageBase;

    /// <summary>The partner that the stage requires; None when the player may choose.</summary>
    public PartnerCharacter FixCharacter { get; private set; }

    public PartnerCharacter CurrentCharacter
    {
        get => IsFixed ? FixCharacter : (PartnerCharacter)StashStorage.GetInt(StagePlayInfo.SELECTED_CHARACTER, (int)PartnerCharacter.Ziriz);
        set
        {
            // A required partner hides the saved choice but doesn't overwrite it, so the player's
            // own choice is back on the next stage that leaves it open.
            if (!IsFixed) StashStorage.SetInt(StagePlayInfo.SELECTED_CHARACTER, (int)value);
        }
    }

    bool IsFixed => FixCharacter != PartnerCharacter.None;

    /// <summary>
    /// The comparison reads as (Ziriz is chosen) == front. With Vudivu chosen and front false, it
    /// is false == false, so Ziriz is returned as the one at the back.
    /// </summary>
    public CompositeRigCharacter GetCharacter(bool front) => CurrentCharacter == PartnerCharacter.Ziriz == front ? zirizCharacter : vudivuCharacter;

    public void Show() => Slide(isComing: true);
    public void Hide() => Slide(isComing: false);

    public void SwapCharacter()
    {
        if (swapChore.IsExecuting || IsFixed) return;
        // The chore must start before the choice changes, because it looks up the leaving and the
        // coming partner by the choice that still holds. Started later, it would take them the
        // wrong way round.
        swapChore.Execute();
        CurrentCharacter = CurrentCharacter == PartnerCharacter.Ziriz ? PartnerCharacter.Vudivu : PartnerCharacter.Ziriz;
        StorageModule.SaveNow<StashStorage>();
        // Sent after the change, so that a listener that reads CurrentCharacter gets the new
        // partner.
        swappedMsg.Dispatch();
    }

    public void AddTutorialArrow() => tutorialArrow = HintArrow.Point(changeButton, HintArrow.LEFT, new(ARROW_DISTANCE, 0));

    public void RemoveTutorialArrow()
    {
        // The end of the lesson and OnCleanup can both remove the arrow. The field is emptied
        // afterwards, so a second call does nothing.
        if (tutorialArrow) TemplatePool.Despawn(tutorialArrow);
        tutorialArrow = null;
    }

    protected override bool OnSetup(StagePlayInfo playInfo)
    {
        // This must come before the partners are placed, because GetCharacter depends on it
        // through IsFixed.
        FixCharacter = playInfo.GetFixPartnerCharacter();
        DispatcherNodeComponent.Register(tr, this);
        characterGroup = Part("CharacterGroup");
        changeButton = Part("ChangeButton");
        frontAnchor = Part("FrontAnchor");
        backAnchor = Part("BackAnchor");
        zirizCharacter = CreateCharacter("ziriz", Part("CharacterHolderA"));
        vudivuCharacter = CreateCharacter("vudivu", Part("CharacterHolderB"));

        var (front, back) = (GetCharacter(front: true), GetCharacter(front: false));
        Place(front, nearness: 1, Vector2.Zero);
        Place(back, nearness: 0, Vector2.Zero);
        // Only the partner in front is animated. The other stays paused at frame 0, as
        // CreateCharacter left it.
        StepForward(front);
        front.Tr.SetActive(true);
        back.Tr.SetActive(!IsFixed);
        changeButton.SetActive(!IsFixed);
        tr.SetActive(false);
        swapChore = Chore.Create(SwapChore);
        return true;
    }

    protected override void OnCleanup()
    {
        RemoveTutorialArrow();
        zirizCharacter.Cleanup();
        vudivuCharacter.Cleanup();
        DispatcherNodeComponent.Unregister(tr, this);
    }

    static TrackEntry? StepForward(CompositeRigCharacter character)
    {
        // The last sibling is drawn over the others, so the partner covers the one it passes.
        character.Tr.SiblingIndex = character.Tr.Parent!.ChildCount - 1;
        return character.Play(CharacterAnimation.GetClipName(CharacterAnimation.AnimType.Standing), loop: true);
    }

    RectTransform Part(string name) => (RectTransform)tr.FindChildByName(name)!;

    CompositeRigCharacter CreateCharacter(string id, RectTransform holder)
    {
        var character = new CompositeRigCharacter();
        character.Setup(holder, RigSkeletonType.Graphic);
        character.ApplyRow(RigDB.GetRow(GameDB.CharacterTable.Find(id)!.Rig));
        wardrobeModule.UpdateCharacterParts(id, character);
        character.Layer = "UI";
        character.PauseAt(CharacterAnimation.GetClipName(CharacterAnimation.AnimType.Standing), dopesheetFrame: 0);
        return character;
    }

    /// <summary>Places a partner between the back and the front, with anchors that follow the size of the window.</summary>
    /// <param name="nearness">0 for the place at the back, 1 for the one in front.</param>
    void Place(CompositeRigCharacter character, float nearness, Vector2 aside)
    {
        var holder = (RectTransform)character.Tr;
        holder.AnchorMin = holder.AnchorMax = Vector2.Lerp(backAnchor.AnchorMin, frontAnchor.AnchorMin, nearness);
        // The step aside is added after the blend, so a zero vector leaves the partner exactly on
        // its place. Halfway, at nearness 0.5, the tint below is a grey of 0.75.
        holder.AnchoredPosition = Vector2.Lerp(backAnchor.AnchoredPosition, frontAnchor.AnchoredPosition, nearness) + aside;
        holder.LocalScale = Vector3.Lerp(backAnchor.LocalScale, frontAnchor.LocalScale, nearness);
        (character.GetRigCharacter().GetRigSkeleton() as RigSkeletonGraphic)?.SetColor(Color.Lerp(shade, Color.White, nearness));
    }

    IEnumerator SwapChore()
    {
        // Both are looked up once and kept, since GetCharacter gives the opposite answer as soon
        // as the choice has changed.
        var (leaving, coming) = (GetCharacter(front: true), GetCharacter(front: false));
        yield return TweenAnimation.Over(SPREAD_SECONDS, Easing.CubicIn, rate => PlaceBoth(crossed: 0, apart: rate));
        SoundModule.PlaySound("item_move");
        // The animations change while the partners pass each other, where nobody notices it.
        DPC.Reserve(STOP_DELAY, leaving.Stop);
        if (StepForward(coming) is { } standing) standing.Time = EngineRandom.ForLooks.Range(0, standing.Clip.Duration);
        // The crossing begins with the leaving partner at the front plus (45, 15) and the coming
        // one at the back minus (45, 15). While crossed rises to 1, apart falls to 0, so both end
        // exactly on their anchors.
        yield return TweenAnimation.Over(CROSS_SECONDS, Easing.CubicOut, rate => PlaceBoth(crossed: rate, apart: 1 - rate));

        void PlaceBoth(float crossed, float apart)
        {
            Place(leaving, 1 - crossed, spread * apart);
            Place(coming, crossed, -spread * apart);
        }
    }

    void Slide(bool isComing)
    {
        // An unfinished slide must stop first, or a Hide that is still running would deactivate
        // the selector after a new Show.
        slideChore.SafeCancel();
        slideChore = Chore.Execute(SlideChore, isComing);
    }

    IEnumerator SlideChore(bool isComing)
    {
        var (inside, outside) = (Part("CharacterGroupInAnchor").AnchoredPosition, Part("CharacterGroupOutAnchor").AnchoredPosition);
        // Clicks are refused from the start of hiding, not only once the selector is gone.
        tr.GetComponent<CanvasGroup>()!.BlocksRaycasts = isComing;
        tr.SetActive(true);
        yield return TweenAnimation.Over(SLIDE_SECONDS, isComing ? Easing.CubicOut : Easing.CubicIn, rate =>
        {
            var shown = isComing ? rate : 1 - rate;
            characterGroup.AnchoredPosition = Vector2.Lerp(outside, inside, shown);
            changeButton.AnchoredPosition = Vector2.Lerp(CHANGE_BUTTON_HIDE, CHANGE_BUTTON_SHOW, shown);
        });
        tr.SetActive(isComing);
    }

    void SwapByClick()
    {
        // This is asked before SwapCharacter, which starts the chore itself. Asked afterwards, it
        // would find the chore running and leave out the haptic.
        if (!swapChore.IsExecuting) HapticModule.TriggerHaptic(HapticType.UI, 0);
        SwapCharacter();
    }

    [Handler("./ChangeButton")]
    void Handler_ChangeButton(InputAssistant.PointerDown msg)
    {
        if (!swapChore.IsExecuting) SoundModule.PlaySound("ButtonClick");
        SwapByClick();
    }

    [Handler("./BackCharacterArea")] void Handler_BackCharacterArea(InputAssistant.PointerDown msg) => SwapByClick();
    [Handler("./FrontCharacterArea")] void Handler_FrontCharacterArea(InputAssistant.PointerDown msg) => SwapByClick();
}
