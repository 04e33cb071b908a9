using System.Collections;

namespace Varnok;

/// <summary>Takes a picture of the square in the middle of the window, and shows it until the player has saved or dismissed it.</summary>
public class ScreenshotModule : Module
{
    const string ALBUM = "Tessaly", SHARED_FILE = "sharedImage.png";
    const float SHARE_PAUSE = 1;

    /// <summary>The longest wait for a good moment, in seconds of game time.</summary>
    const float PATIENCE = 0.6f;

    [Managed] Chore? captureChore;

    readonly InputHold input = new();
    Texture2D? picture;
    Dialog? preview;
    bool isHidingToasts;

    /// <summary>True when the player has saved the picture or closed its preview.</summary>
    bool isProcessed;

    /// <summary>Sent before the picture is taken; what shouldn't be on it must hide until <see cref="CaptureEnd"/>.</summary>
    public class CaptureStart : MessageBase;
    public class CaptureEnd : MessageBase;

    /// <summary>Sent when the player has saved the picture or closed its preview, or when that isn't possible.</summary>
    public class Finished : MessageBase;

    /// <summary>Takes a picture and shows it. Returns false when that isn't possible; otherwise <see cref="Finished"/> follows.</summary>
    /// <param name="shareText">The text that is shared together with the picture; may be empty.</param>
    /// <param name="isGoodMoment">Asked of each drawn frame until one is good enough for the picture; null takes the first.</param>
    public static bool CaptureAndPreview(string shareText, Func<bool>? isGoodMoment = null)
    {
        if (GameSystem.FindModule<ScreenshotModule>() is not { } module || IPhotoDevice.Current is not { } device) return false;
        if (module.captureChore is not { IsExecuting: true }) module.captureChore = Chore.Execute(module.Capture(device, shareText, isGoodMoment));
        return true;
    }

    /// <summary>Returns the largest square in the middle of a picture, with an even number of pixels on each side.</summary>
    public static Rect SquareOf(int width, int height)
    {
        var half = Math.Min(width / 2, height / 2);
        return new(width / 2 - half, height / 2 - half, 2 * half, 2 * half);
    }

    public override void OnUnregistering() => Release();

    IEnumerator Capture(IPhotoDevice device, string shareText, Func<bool>? isGoodMoment)
    {
        yield return AtEnd.GoOn(Finish);
        SetToastsHidden(true);
        yield return WaitFor.Update();
        var latest = Time.Now + PATIENCE;
        do yield return WaitFor.OnDisplaying();
        while (isGoodMoment?.Invoke() == false && Time.Now < latest);
        picture = Texture2D.OfTarget(SquareOf(Screen.Width, Screen.Height));
        SetToastsHidden(false);

        isProcessed = false;
        while (!isProcessed) yield return Preview(device, shareText);
    }

    void Finish()
    {
        Release();
        new Finished().Dispatch();
    }

    IEnumerator Preview(IPhotoDevice device, string shareText)
    {
        var dialog = preview = TemplateDialog.Show("UI/ScreenshotPreviewDialog", DialogOptions.AutoClose);
        dialog.Tr.FindChildByName<RawImage>("RawImage")!.Texture = picture;
        yield return dialog.WaitForClose();
        preview = null;
        if (!dialog.IsConfirmed) isProcessed = true;
        else yield return dialog.ConfirmType == DialogConfirmType.Ok ? Save(device) : Share(device, shareText);
        input.Release();
    }

    IEnumerator Save(IPhotoDevice device)
    {
        var permission = ChoreReturn.Call(PhotoPermission.TryGetPermission(PhotoAccess.Gallery));
        yield return permission;
        if (!permission.Value) yield break;

        input.Take();
        yield return WaitFor.Update();
        string? error = null;
        device.SaveImage(picture!.EncodePng(), ALBUM, $"tessaly_{Time.LocalNow:yyyyMMddHHmmss}.png", answer => error = answer);
        yield return WaitFor.Condition(() => error != null);
        isProcessed = error!.Length == 0;
        if (isProcessed) TellOfFolder(device.DescribeAlbum(ALBUM));
        else TellOfFailure(error);
    }

    IEnumerator Share(IPhotoDevice device, string shareText)
    {
        input.Take();
        yield return WaitFor.Update();
        var file = Path.Combine(Application.CacheFolder, SHARED_FILE);
        if (!TryWrite(file)) yield break;
        device.Share(file, shareText.Length > 0 ? shareText : null);
        UserRecord.Increase(UserRecordType.ShareSnapshot, 1);
        new WardrobeCanvasController.RefreshCall().Dispatch();
        yield return WaitFor.Seconds(SHARE_PAUSE);
    }

    bool TryWrite(string file)
    {
        try
        {
            SafeFile.Write(file, picture!.EncodePng());
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            TellOfFailure(problem.Message);
            return false;
        }
    }

    static void TellOfFolder(string album) =>
        NotificationModule.ShowMessage(I18N.GetText("desc_screenshotSaved") + "\n" + I18N.GetFormatText("desc_screenshotFolder", album));

    static void TellOfFailure(string reason) => NotificationModule.ShowMessage(I18N.GetFormatText("desc_screenshotFailed", reason));

    void SetToastsHidden(bool isHidden)
    {
        if (isHidden) new CaptureStart().Dispatch();
        else if (isHidingToasts) new CaptureEnd().Dispatch();
        isHidingToasts = isHidden;
    }

    void Release()
    {
        preview?.Close();
        SetToastsHidden(false);
        input.Release();
        if (picture) EngineObject.Destroy(picture!);
        picture = null;
    }
}
