/*
 * A click on this button doesn't open the screen directly: it looks up the default character,
 * finishes a tutorial step and sends a message that names the character, leaving the rest to
 * whoever handles it. The mark for new costumes is read afresh from WardrobeModule whenever the
 * button appears or an UpdateCall arrives.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button that opens the wardrobe for Ziriz.</summary>
public class WardrobeMenu : BottomMenuEntity
{
    const string BUTTON = "UIRoot/TownMenuCanvas/Wardrobe";
    const float DEAF_SECONDS = 0.5f;

    [SceneObject(BUTTON + "/NewMark")] readonly RectTransform newMark = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly WardrobeModule wardrobeModule = null!;

    /// <summary>Updates the mark that shows whether there are new costumes.</summary>
    public class UpdateCall : MessageBase;

    [SceneObject(BUTTON)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.Wardrobe;

    public void UpdateVisual() => newMark.SetActive(wardrobeModule.HasAnyUnseenCostume());

    protected override void Show()
    {
        UpdateVisual();
        base.Show();
    }

    protected override IEnumerator ShowAnimation()
    {
        // This method is no iterator, so the mark is updated at the call itself, before the first
        // step of the animation runs.
        UpdateVisual();
        return base.ShowAnimation();
    }

    [Handler("TownMenuCanvas/Wardrobe", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) yield break;
        if (characterViewModule.FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID) is not { } ziriz) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.WardrobeMenuFocusStartForced }.Dispatch();
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = ziriz }.Dispatch();
        // Nothing follows the wait; it only keeps this handler's chore running for another half
        // second of game time.
        yield return WaitFor.GameSeconds(DEAF_SECONDS);
    }

    [Handler]
    void Handler(UpdateCall call) => UpdateVisual();
}
