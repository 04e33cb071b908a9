using System.Collections;

namespace Varnok;

// The part of the shop with its lesson: Ziriz explains, and an arrow points at the button for the long list.
public partial class CoinShopDialog
{
    const float ARROW_DISTANCE = 190, AD_ARROW_DISTANCE = 100;

    /// <summary>Puts the bubble between the player's coins and the name of the first goods.</summary>
    static readonly Vector3 bubbleOffset = new(0.16f, 0.51f, 0);

    [Managed] SceneNode? tutorialArrow, tutorialArrow2;
    [Managed] InfoBubble? infoBubble;
    [Managed] UICharacterEffect? uiCharacterEffect;

    Vector3 BubblePlace => uiCharacterEffect!.GetLeftChracterBonePosition("head") + bubbleOffset;

    public static bool IsCoinShopTutorial() => TownTutorial.GetCurrentKind() == TownTutorial.Kind.CoinShopEnter;

    public void ClearBubble() => Smart.Cleanup(ref infoBubble);

    void PlayTutorial()
    {
        if (IsCoinShopTutorial())
        {
            tutorialArrow = HintArrow.Point(extendButton, HintArrow.LEFT, new(ARROW_DISTANCE, 0));
            (uiCharacterEffect = new()).Setup();
            (infoBubble = new()).Setup();
            new UICharacterEffect.Show
            {
                ShowLeftForce = true,
                ShowRight = false,
                // Ziriz is small and stands at the edge, so that the goods stay visible and her speech bubble fits into the window.
                CharacterScale = new(48),
                LeftCharacterPosition = new(20, -446, 0),
                LeftAnimation = CharacterAnimation.AnimType.Talking1,
                LeftAnimationLoop = CharacterAnimation.AnimType.Standing,
            }.Dispatch();
        }
        else if (!Tutorial.IsCleared(COINSHOP_AD) && adModule.IsAvailable(AdKind.CoinShop))
            tutorialArrow2 = HintArrow.Point(adWatchButton, HintArrow.LEFT, new(AD_ARROW_DISTANCE, 0));
    }

    void FinishTutorial()
    {
        if (!IsCoinShopTutorial()) return;
        Smart.Cleanup(ref tutorialArrow);
        ClearBubble();
        Smart.Cleanup(ref uiCharacterEffect);
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.CoinShopEnter }.Dispatch();
    }

    [Handler]
    void Handler(UICharacterEffect.Shown msg)
    {
        if (IsCoinShopTutorial() && uiCharacterEffect != null) infoBubble?.Show(BubblePlace, I18N.GetText("tutorial_coinShop1"));
    }

    [Handler]
    IEnumerator Handler(UIRoot.Changed msg)
    {
        // Ziriz gets her new place with the next layout.
        yield return WaitFor.Update();
        if (infoBubble is { IsVisible: true }) infoBubble.MoveTo(BubblePlace);
    }

    /// <summary>Closes Ziriz's speech bubble at any touch on the dialog, not only on its buttons.</summary>
    [Handler(Local = true)]
    void Handler(InputAssistant.PointerDown msg) => ClearBubble();

    // Every answer ends the lesson.
    [Handler(Filter.This)] void Handler(Confirmed msg) => FinishTutorial();
    [Handler(Filter.This)] void Handler(Canceled msg) => FinishTutorial();
}
