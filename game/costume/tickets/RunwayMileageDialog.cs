/*
 * Builds a horizontal strip of pooled tier items in OnSetup and shows it between two standing
 * characters. InAnimation creates the characters and places the marker while the screen is
 * covered, then uncovers it; OutAnimation covers it again, releases the characters and leaves the
 * uncovering to a delayed call. PlaceMarker reads the items' bars, so it needs them spawned and
 * laid out; it runs on opening and again after a change of the UI root. Claims are made by the
 * items themselves, not here.
 */
using System.Collections;

namespace Varnok;

/// <summary>The dialog with the tiers of the runway mileage. It opens and closes while a transition covers the screen.</summary>
public class RunwayMileageDialog : Dialog
{
    const float STRIP_MARGIN = 40, UNCOVER_DELAY = 0.2f;

    [Injection] readonly RunwayMileage runwayMileage = null!;
    [Injection] readonly TransitionModule transitionModule = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;

    [Managed] readonly List<RunwayMileageRewardItem> items = [];
    [Managed] CompositeRigCharacter? characterLeft, characterRight;

    RectTransform contentTr = null!;

    public override string TemplateName => "UI/RunwayMileageDialog";

    /// <summary>
    /// Read anew at each use, so InAnimation must test it before it dispatches the FinishCall for
    /// the same tutorial kind.
    /// </summary>
    static bool IsExplaining => TownTutorial.GetCurrentKind() == TownTutorial.Kind.RunwayMileageHelpPopup;

    public static RunwayMileageDialog Show(DialogOptions options)
    {
        var dialog = new RunwayMileageDialog { Options = options | DialogOptions.Stackable };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        contentTr = Find("Content");
        Find("ScreenArea/Wardrobe").SetActive(!IsExplaining);
        Transform itemsRootTr = Find("Content/Items");
        for (var index = 0; index < runwayMileage.GetEventCount(); index++)
            items.Add(EntityPool<RunwayMileageRewardItem>.SpawnSetup(itemsRootTr, index)!);
        // The items centre themselves around the middle of the content, so it must be as wide as
        // all of them plus a margin at both ends: five items of 200 give 5 * 200 + 2 * 40 = 1080.
        contentTr.SizeDelta = contentTr.SizeDelta with { X = items.Sum(item => item.Width) + 2 * STRIP_MARGIN };
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        SoundModule.PlaySound(PopupOpenSound);
        if (transitionModule.State == TransitionState.In) yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        Tr.SetActive(true);
        characterLeft = CreateCharacter(UICharacterEffect.DEFAULT_LEFT_CHARACTER_ID, "CharacterLeft", flipX: false);
        characterRight = CreateCharacter(UICharacterEffect.DEFAULT_RIGHT_CHARACTER_ID, "CharacterRight", flipX: true);
        yield return WaitFor.Update();
        // Placed before TransitionOff, so that the player doesn't see the strip jump to its scroll
        // position.
        PlaceMarker();
        TransitionManager.TransitionOff();
        if (!IsExplaining) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.RunwayMileageHelpPopup }.Dispatch();
        yield return runwayMileage.ShowTipDialog();
    }

    protected override IEnumerator OutAnimation()
    {
        SoundModule.PlaySound(PopupCloseSound);
        // The cover must be complete before the characters and the dialog vanish, or the player
        // would see them disappear.
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        Smart.Cleanup(ref characterLeft);
        Smart.Cleanup(ref characterRight);
        Tr.SetActive(false);
        // Another screen, such as the wardrobe, may have started its own transition meanwhile, which must not end here.
        var darkSince = TransitionManager.DarkStartTime;
        DPC.Reserve(UNCOVER_DELAY, () =>
        {
            if (TransitionManager.OnTransition && TransitionManager.DarkStartTime == darkSince) TransitionManager.TransitionOff();
        });
    }

    /// <summary>Ends the transition when another dialog, such as a notice, comes first, since nobody could see and answer it.</summary>
    protected override void Handler(DialogModule.Focused msg)
    {
        var isOvertaken = IsFocused && msg.Dialog != this && !IsVisible;
        base.Handler(msg);
        if (isOvertaken && TransitionManager.OnTransition) TransitionManager.TransitionOff();
    }

    RectTransform Find(string path) => Tr.FindChildByPath<RectTransform>(path)!;

    CompositeRigCharacter CreateCharacter(string characterId, string place, bool flipX)
    {
        var character = RigCharacterHelper.InitCharacterGraphic(characterId, Find(place));
        character.FlipX = flipX;
        character.Play(CharacterAnimation.GetClipName(CharacterAnimation.AnimType.Standing), loop: true);
        return character;
    }

    /// <summary>Puts the marker at the end of the filled bar, and scrolls it to the middle of the window as far as possible.</summary>
    void PlaceMarker()
    {
        var marker = Find("Content/Marker");
        marker.SetActive(items.Count > 0);
        if (items.Count == 0) return;
        // The bounds read below are those of the last layout, so the layout is brought up to date
        // first.
        Canvas.RebuildNow();
        var fill = items[runwayMileage.GetCurrentInProgress()].ProgressImage;
        var bar = RectUtility.BoundsIn(fill.RectTr, contentTr);
        // A bar from -300 to -100 that is a quarter full puts the marker at -250.
        var x = float.Lerp(bar.Min.X, bar.Max.X, fill.FillAmount);
        marker.AnchoredPosition = marker.AnchoredPosition with { X = x };
        SetText("Marker/Value", $"{runwayMileage.Value}");
        // Half of what overhangs the viewport is the way the strip can move to either side.
        // Content of 1080 in a window of 800 gives 140, so a marker at -250 asks for 250 and gets
        // 140; content that fits gives 0 and stays centred.
        var play = Math.Max(contentTr.Rect.width - Find("Viewport").Rect.width, 0) / 2;
        contentTr.AnchoredPosition = contentTr.AnchoredPosition with { X = Math.Clamp(-x, -play, play) };
    }

    [Handler]
    IEnumerator Handler(UIRoot.Changed msg)
    {
        // The strip gets its new place with the next layout.
        yield return WaitFor.Update();
        if (IsClose) yield break;
        PlaceMarker();
        // It may have begun to spring back from an end.
        Find("Mileage").GetComponent<ScrollRect>()!.StopMovement();
    }

    [Handler("./Back")]
    void Handler_Back(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);

    [Handler("./TipButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_TipButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        yield return runwayMileage.ShowTipDialog();
    }

    [Handler("./Wardrobe")]
    void Handler_Wardrobe(InputAssistant.Clicked msg)
    {
        // The selection may start a transition of its own after the close has begun; the start
        // time compared in OutAnimation keeps the delayed call from ending it. Without the
        // character, the dialog just closes.
        CancelByButton(DialogCancelType.Close);
        if (characterViewModule.FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID) is { } ziriz)
            new TownCanvasController.CharacterSelectionStarted { TargetCharacter = ziriz }.Dispatch();
    }
}
