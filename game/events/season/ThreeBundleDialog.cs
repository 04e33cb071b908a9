/*
 * Runs a sale of three bundles, whose contents and countdown display come from a subclass. Setup
 * writes the prices and starts a loop that refreshes time and buttons each second. The opening
 * animation starts a second chore that brings in the two characters, and the closing animation
 * stops it and hides them. A click on a bundle's button goes through Buy, which confirms the
 * dialog when the purchase succeeds.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Offers three bundles of costumes for coins: a pair of hats, and a costume for each of the two characters who wear them beside the
/// dialog. Nothing in the game opens such a dialog at present.
/// </summary>
public abstract class ThreeBundleDialog : Dialog
{
    const float CHARACTER_ANIMATION_DELAY = 0.2f, WEARER_SCALE = 58;
    /// <summary>
    /// Positions in Bundles of the two outfits, with the hats at 0. A subclass must supply the
    /// bundles in this order, or the characters wear the wrong ones.
    /// </summary>
    const int VUDIVUS = 1, ZIRIZS = 2;

    static readonly Vector3 leftPosition = new(30, -410, 0), rightPosition = new(-20, -410, 0);

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas canvas = null!;
    [Injection] readonly LimitedCostumeMenu limitedCostumeMenu = null!;
    [Injection] readonly LimitedCostumeModule limitedCostumeModule = null!;
    readonly UICharacterEffect uiCharacterEffect = new();
    [Managed] Chore? upateChore, characterChore;

    protected abstract LimitedCostumeModule.ItemInfo[] Bundles { get; }

    protected static T Show<T>(DialogOptions options) where T : ThreeBundleDialog, new()
    {
        var dialog = new T { Options = options, PopupOpenSound = "PopUpShow02" };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <param name="remain">The time until the sale ends; zero when there is none.</param>
    protected abstract void UpdateRemainTime(TimeSpan remain);

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        uiCharacterEffect.Setup();
        // The index in Bundles is also part of the scene path: the price of bundle 1 goes to
        // Goods/1/OkButton1/Text.
        foreach (var (index, bundle) in Bundles.Index()) SetText($"Goods/{index}/OkButton{index}/Text", $"{bundle.Price}");
        upateChore = Chore.Execute(UpdateChore);
        return true;
    }

    protected override void OnCleanup()
    {
        uiCharacterEffect.Cleanup();
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        characterChore = Chore.Execute(ShowCharacter);
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        // The cancel comes before Hide. Otherwise, a dialog closed during the short delay in
        // ShowCharacter could still send Show afterwards and leave the characters on screen.
        characterChore.SafeCancel();
        new UICharacterEffect.Hide().Dispatch();
        return base.OutAnimation();
    }

    /// <summary>
    /// Polls instead of listening for changes, so a purchase or the end of the sale shows within
    /// about a second.
    /// </summary>
    IEnumerator UpdateChore()
    {
        while (true)
        {
            UpdateRemainTime(limitedCostumeMenu.GetRemainTimeSpan());
            UpdateItemStatus();
            yield return WaitFor.GameSeconds(1);
        }
    }

    void UpdateItemStatus()
    {
        foreach (var (index, bundle) in Bundles.Index())
        {
            var isOwned = SeasonCatalogue.IsCollected(bundle.Items);
            var button = $"OkButton{index}";
            foreach (var part in (string[])["ItemImage", button, button + "/Icon", button + "/Text"])
                Tr.FindChildByPath<UIEffect>($"Goods/{index}/{part}")!.Enabled = isOwned;
            // A bundle of which the player owns only some pieces can still be bought; it locks
            // once all are owned or the sale is off.
            Tr.FindChildByName<Button>(button)!.Enabled = limitedCostumeMenu.IsOnSale() && !isOwned;
        }
    }

    IEnumerator ShowCharacter()
    {
        yield return WaitFor.GameSeconds(CHARACTER_ANIMATION_DELAY);
        // The wait is created before Show is sent, so that a quick answer isn't missed. The turn
        // below needs characters that are already there.
        var shown = WaitFor.Message<UICharacterEffect.Shown>();
        new UICharacterEffect.Show
        {
            SortingOrder = canvas.SortingOrder + 2,
            LeftCostumes = Bundles[ZIRIZS].Items,
            RightCostumes = Bundles[VUDIVUS].Items,
            LeftCharacterPosition = leftPosition,
            RightCharacterPosition = rightPosition,
            CharacterScale = new(WEARER_SCALE),
        }.Dispatch();
        yield return shown;
        const CharacterAnimation.AnimType TURN = CharacterAnimation.AnimType.Change5, STAND = CharacterAnimation.AnimType.Standing;
        new UICharacterEffect.Animation { LeftCharacter = TURN, RightCharacter = TURN, LeftAnimationLoop = STAND, RightAnimationLoop = STAND }.Dispatch();
    }

    /// <summary>
    /// Not an iterator itself: the click sounds as soon as this is called, and the caller then runs
    /// the purchase that it returns.
    /// </summary>
    IEnumerator Buy(int index)
    {
        SoundModule.PlaySound("ButtonClick");
        return limitedCostumeModule.TryBuyItem(Bundles[index], funcOnSuccess: () => Confirm(DialogConfirmType.Ok));
    }

    [Handler("./OkButton0")] IEnumerator Handler_OkButton0(InputAssistant.Clicked msg) => Buy(0);
    [Handler("./OkButton1")] IEnumerator Handler_OkButton1(InputAssistant.Clicked msg) => Buy(1);
    [Handler("./OkButton2")] IEnumerator Handler_OkButton2(InputAssistant.Clicked msg) => Buy(2);
    [Handler("./CloseButton")] void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
