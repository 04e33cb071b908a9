using System.Collections;

namespace Varnok;

/// <summary>Sells a winter outfit for each of the two main characters, who stand beside it and wear them.</summary>
public class ChristmasOfferDialog : LimitedOfferDialogBase
{
    /// <summary>Where the two stand, from the middle of the dialog: on the snow in the picture, and clear of the close button.</summary>
    const float PAIR_X = 352, GROUND_Y = -266;

    /// <summary>How far from the middle the usual places of the characters are, as a share of the window's width.</summary>
    const float SLOT_SHARE = 0.42f;

    [Managed] Chore? characterChore;

    public override string TemplateName => "UI/ChristmasOfferDialog";

    protected override bool HasCharacters => true;

    public static ChristmasOfferDialog Show(SpecialOfferRow offer, DialogOptions options) =>
        Show(new ChristmasOfferDialog { Offer = offer, PopupOpenSound = "PopupShow04_Christmas" }, options);

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        ShowProduct(slot: 0, Offer.ProductId1, BillingModule.WasEverBought(Offer.ProductId1));
        ShowProduct(slot: 1, Offer.ProductId2, BillingModule.WasEverBought(Offer.ProductId2));
        return true;
    }

    protected override void CallCharacters() => characterChore = Chore.Execute(ShowOff);

    protected override IEnumerator OutAnimation()
    {
        characterChore.SafeCancel();
        return base.OutAnimation();
    }

    static List<CostumeItem> Outfit(params string[] keys) => [.. keys.Select(CostumeItem.FromUniqueKey)];

    IEnumerator ShowOff()
    {
        yield return WaitFor.GameSeconds(0.2f);
        var shown = WaitFor.Message<UICharacterEffect.Shown>();
        var inwards = ((RectTransform)canvas.Transform).Rect.width * SLOT_SHARE - PAIR_X;
        new UICharacterEffect.Show
        {
            SortingOrder = canvas.SortingOrder + 2,
            CharacterScale = new(39),
            LeftCharacterPosition = new(inwards, GROUND_Y, 0),
            RightCharacterPosition = new(-inwards, GROUND_Y, 0),
            LeftCostumes = Outfit("Cosmetic/ziriz/XmasEarmuffs", "Jacket/ziriz/439", "Pants/ziriz/440"),
            RightCostumes = Outfit("Cosmetic/vudivu/SantaHat", "Jacket/vudivu/444", "Pants/vudivu/445"),
        }.Dispatch();
        yield return shown;
        new UICharacterEffect.Animation
        {
            LeftCharacter = CharacterAnimation.AnimType.Change5,
            RightCharacter = CharacterAnimation.AnimType.Change5,
            LeftAnimationLoop = CharacterAnimation.AnimType.Standing,
            RightAnimationLoop = CharacterAnimation.AnimType.Standing,
        }.Dispatch();
    }

    [Handler("./OkButton0")] void Handler_OkButton0(InputAssistant.Clicked msg) => Choose(Offer.ProductId1);
    [Handler("./OkButton1")] void Handler_OkButton1(InputAssistant.Clicked msg) => Choose(Offer.ProductId2);
}
