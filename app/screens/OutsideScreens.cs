using Services;

namespace Tessaly;

/// <summary>
/// Shows the screens of the stand-ins for store, ad network, offerwall and share sheet. They lie above the whole game and are
/// none of its dialogs: while one is open, no key reaches the game.
/// </summary>
sealed class OutsideScreens(LocalPlatform platform, LocalPhotos photos) : Module
{
    /// <summary>All screens, from the front to the back.</summary>
    readonly OutsideScreen[] screens =
        [new AdvertScreen(platform.Ads), new StoreSheetScreen(platform.Store), new OfferwallScreen(platform.Offerwall), new ShareSheetScreen(photos)];

    bool hasKeys;

    public override void OnRegistered()
    {
        foreach (var screen in screens) screen.Setup();
    }

    public override void OnUnregistering()
    {
        foreach (var screen in screens) screen.Cleanup();
    }

    public override void Update()
    {
        var front = Array.Find(screens, static screen => screen.IsOpen);
        if (hasKeys && front is { IsInteractable: true } && Input.GetKeyDown(KeyCode.Escape)) front.Close();
        foreach (var screen in screens) screen.Update();

        // Otherwise Return would press the button that was last selected in the game.
        if (front != null) EventSystem.Current?.Select(null);
        // The Escape key that has closed the last screen is still held for a while, and must not reach the game.
        var needsKeys = front != null || hasKeys && Input.GetKey(KeyCode.Escape);
        if (needsKeys == hasKeys) return;
        hasKeys = needsKeys;
        GameSystem.FindModule<InputModule>()!.EnableKeyInput = !hasKeys;
    }
}
