/*
 * Shows what photos.Shared holds and is open while that is not null. OnOpened loads the picture
 * and fills in the texts once, OnClosed frees the picture, and the buttons only act on photos or
 * open the folder.
 */
using Services;
using Varnok;

namespace Tessaly;

/// <summary>Shows the share sheet: a picture, the words that go with it, and where its file lies.</summary>
sealed class ShareSheetScreen(LocalPhotos photos) : OutsideScreen
{
    /// <summary>
    /// A constant, because attribute arguments must be known at compile time.
    /// </summary>
    const string CANVAS = "UIRoot/ShareCanvas";

    [SceneObject(CANVAS + "/Picture")] readonly RawImage picture = null!;
    [SceneObject(CANVAS + "/ShareText")] readonly Text shareText = null!;
    [SceneObject(CANVAS + "/Place")] readonly Text placeText = null!;

    public override bool IsOpen => photos.Shared != null;

    [SceneObject(CANVAS)] protected override CanvasGroup Group { get; set; } = null!;

    public override void Close()
    {
        SoundModule.PlaySound("ButtonClick");
        photos.CloseSheet();
    }

    protected override void OnOpened()
    {
        var (file, text) = photos.Shared!.Value;
        picture.Texture = Read(file);
        // When the file could not be read, the image is hidden, but the words and the place still
        // appear.
        picture.Enabled = picture.Texture != null;
        TextExForLocalize.SetText(shareText, text ?? "");
        TextExForLocalize.SetLocalizedFormatText(placeText, "desc_shareSheet", LocalPhotos.Describe(file));
    }

    protected override void OnClosed()
    {
        // Each opening creates a new texture, which would stay in memory if it were not destroyed
        // here. The picture vanishes at once, while the rest of the sheet still fades.
        if (picture.Texture) EngineObject.Destroy(picture.Texture!);
        picture.Enabled = false;
    }

    static Texture2D? Read(string file)
    {
        try
        {
            return Texture2D.FromBytes(File.ReadAllBytes(file));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            LogSystem.Warning("The shared picture cannot be read: " + problem.Message);
            return null;
        }
    }

    [Handler("ShareCanvas/FolderButton")]
    void Handler_Folder(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The pattern does not match null, so nothing opens once the sheet is gone.
        if (photos.Shared is { File: var file }) Application.OpenFolder(Path.GetDirectoryName(file)!);
    }

    [Handler("ShareCanvas/DoneButton")]
    void Handler_Done(InputAssistant.Clicked msg) => Close();
}
