using System.Collections;

namespace Varnok;

/// <summary>The town's button that opens the wardrobe, as a click on Ziriz would.</summary>
public class WardrobeMenu : MenuEntity
{
    const string BUTTON = "UIRoot/TownMenuCanvas/Wardrobe";
    const float SHOW_Y = 20, HIDE_Y = -140, DEAF_SECONDS = 0.5f;

    [SceneObject(BUTTON + "/NewMark")] readonly RectTransform newMark = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly WardrobeModule wardrobeModule = null!;

    /// <summary>Asks to look whether anything is still new.</summary>
    public class UpdateCall : MessageBase;

    [SceneObject(BUTTON)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.Wardrobe;

    public void UpdateVisual() => newMark.SetActive(wardrobeModule.HasAnyUnseenCostume());

    protected override void Show()
    {
        UpdateVisual();
        RectTr.AnchoredPosition = At(SHOW_Y);
    }

    protected override void Hide() => RectTr.AnchoredPosition = At(HIDE_Y);

    protected override IEnumerator ShowAnimation()
    {
        UpdateVisual();
        return TweenAnimation.Slide(RectTr, At(HIDE_Y), At(SHOW_Y), 0.3f, Easing.BackOut);
    }

    protected override IEnumerator HideAnimation() => TweenAnimation.Slide(RectTr, At(SHOW_Y), At(HIDE_Y), 0.15f, Easing.Linear);

    Vector2 At(float y) => RectTr.AnchoredPosition with { Y = y };

    [Handler("TownMenuCanvas/Wardrobe", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!IsVisible) yield break;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        if (characterViewModule.FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID) is not { } ziriz) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.WardrobeMenuFocusStartForced }.Dispatch();
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = ziriz }.Dispatch();
        yield return WaitFor.GameSeconds(DEAF_SECONDS);
    }

    [Handler]
    void Handler(UpdateCall call) => UpdateVisual();
}
