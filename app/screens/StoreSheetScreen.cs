/*
 * Puts the product and price of store.OpenSheet before the player and hands back one answer. The
 * confirm, cancel and fail buttons and Escape all end in Choose. The screen does not close itself:
 * it stays until the store has no open sheet, which the base's Update notices.
 */
using Services;
using Varnok;

namespace Tessaly;

/// <summary>Shows the sheet on which the player confirms or cancels a pretend payment; developers may also let it fail.</summary>
sealed class StoreSheetScreen(PretendStore store) : OutsideScreen
{
    [SceneObject("UIRoot/StoreCanvas/Product")] readonly Text productText = null!;
    [SceneObject("UIRoot/StoreCanvas/Price")] readonly Text priceText = null!;
    [SceneObject("UIRoot/StoreCanvas/FailButton")] readonly Button failButton = null!;

    public override bool IsOpen => store.OpenSheet != null;

    [SceneObject("UIRoot/StoreCanvas")] protected override CanvasGroup Group { get; set; } = null!;

    /// <summary>
    /// Leaving the sheet by Escape counts as cancelling, so the payment gets an answer that way
    /// too.
    /// </summary>
    public override void Close() => Choose(PretendStore.Choice.Cancel);

    protected override void OnOpened()
    {
        // Looked up at each opening, so the setting counts as it stands then.
        failButton.SetActive(GameSystem.IsConfigOn("DebugMenu"));
        TextExForLocalize.SetText(productText, store.OpenSheet!.Title);
        TextExForLocalize.SetLocalizedFormatText(priceText, "store_price", store.OpenSheet.Price);
    }

    void Choose(PretendStore.Choice choice)
    {
        SoundModule.PlaySound("ButtonClick");
        // Without an open sheet the click makes its sound and nothing is answered.
        store.OpenSheet?.Answer(choice);
    }

    [Handler("StoreCanvas/ConfirmButton")]
    void Handler_Confirm(InputAssistant.Clicked msg) => Choose(PretendStore.Choice.Confirm);

    [Handler("StoreCanvas/CancelButton")]
    void Handler_Cancel(InputAssistant.Clicked msg) => Close();

    [Handler("StoreCanvas/FailButton")]
    void Handler_Fail(InputAssistant.Clicked msg) => Choose(PretendStore.Choice.Fail);
}
