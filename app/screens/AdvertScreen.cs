/*
 * Runs the house advert held by ads.Running and is open exactly while there is one. The base's
 * Update calls OnOpened once, then Refresh in each open frame, and OnClosed when Running has
 * become null. Refresh also drives the advert's clock, so the advert gets its time from this
 * screen's frames.
 */
using Services;
using Varnok;

namespace Tessaly;

/// <summary>Shows a house advert with its progress and its close button. The game's music pauses meanwhile.</summary>
sealed class AdvertScreen(HouseAds ads) : OutsideScreen
{
    const float MUSIC_FADE_SECONDS = 0.3f;

    [SceneObject("UIRoot/AdvertCanvas/Pictures")] readonly RectTransform picturesTr = null!;
    [SceneObject("UIRoot/AdvertCanvas/Bar")] readonly ProgressBar bar = null!;
    [SceneObject("UIRoot/AdvertCanvas/Bar/Full")] readonly RectTransform fullTr = null!;
    [SceneObject("UIRoot/AdvertCanvas/Status")] readonly Text statusText = null!;
    [SceneObject("AdvertMusic")] readonly PlaylistController music = null!;

    int shownSeconds;

    public override bool IsOpen => ads.Running != null;

    [SceneObject("UIRoot/AdvertCanvas")] protected override CanvasGroup Group { get; set; } = null!;

    static PlaylistController? GameMusic => SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME);

    public override void Close()
    {
        SoundModule.PlaySound("ButtonClick");
        // This only asks the advert to close; the screen fades out once ads.Running is null.
        ads.Running?.Close();
    }

    protected override void OnOpened()
    {
        var name = ads.Running!.Name;
        picturesTr.SetChildrenActive(active: false);
        picturesTr.SetChildActiveByName(name, active: true);
        // No count of seconds left equals -1, so the first Refresh writes the text even if the
        // last advert ended on the same number.
        shownSeconds = -1;
        GameMusic?.Paused = true;
        music.Muted = SoundModule.IsBGMMute;
        music.Start("AdvertBgm_" + name);
    }

    /// <summary>
    /// ads.Running is already null here, so the advert can no longer be read.
    /// </summary>
    protected override void OnClosed()
    {
        music.Stop(MUSIC_FADE_SECONDS);
        GameMusic?.Paused = false;
    }

    protected override void Refresh()
    {
        var advert = ads.Running!;
        advert.Advance(Time.UnscaledDelta);
        bar.Value = 1 - advert.SecondsLeft / Advert.SECONDS;
        // Rounded up: 4.2 seconds left show as 5, and 0 appears only when the time is up.
        var seconds = (int)MathF.Ceiling(advert.SecondsLeft);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        fullTr.SetActive(advert.IsEarned);
        if (advert.IsEarned) TextExForLocalize.SetLocalizedText(statusText, "advert_done");
        else TextExForLocalize.SetLocalizedFormatText(statusText, "advert_wait", seconds);
    }

    [Handler("AdvertCanvas/CloseButton")]
    void Handler(InputAssistant.Clicked msg) => Close();
}
