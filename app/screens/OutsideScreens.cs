using Services;

namespace Tessaly;

/// <summary>
/// Draws what the stand-ins of store, ad network, offerwall and share sheet have open. These screens lie above the whole game and are
/// none of its dialogs: while one shows, no key reaches the game.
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
        if (hasKeys && Input.GetKeyDown(KeyCode.Escape)) front?.Close();
        foreach (var screen in screens) screen.Update();

        // Return would press the game's last button again.
        if (front != null) EventSystem.Current?.Select(null);
        // The Escape that has closed the last screen is still down for a while.
        var needsKeys = front != null || hasKeys && Input.GetKey(KeyCode.Escape);
        if (needsKeys == hasKeys) return;
        hasKeys = needsKeys;
        GameSystem.FindModule<InputModule>()!.EnableKeyInput = !hasKeys;
    }
}
