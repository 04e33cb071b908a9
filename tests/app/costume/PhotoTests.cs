/*
 * Takes pictures in the running game and checks saving, sharing, permissions, the camera as a
 * backdrop and the moment of the capture. Some tests call ScreenshotModule.CaptureAndPreview
 * directly, the others go through the wardrobe into the studio, and both ways lead to the preview
 * dialog. Tests of permissions put a RefusingDevice in IPhotoDevice.Current before the step that
 * asks for it. Waits between clicks matter, because dialogs, messages and the camera change over
 * several frames.
 */
using Services;

namespace Tessaly.Tests;

public sealed class PhotoTests : RunningWardrobe
{
    const string PREVIEW = "ScreenshotPreviewDialog";

    [Fact]
    public void Folders_that_cannot_be_written_bring_a_toast_and_the_preview_again()
    {
        // Saving must fail: a file has the name of the album's folder, and a folder that of the shared picture.
        Directory.CreateDirectory(Path.GetDirectoryName(PhotoValues.Album)!);
        File.WriteAllText(PhotoValues.Album, "");
        Directory.CreateDirectory(Path.Combine(Application.CacheFolder, "sharedImage.png"));
        Assert.True(ScreenshotModule.CaptureAndPreview(shareText: ""));

        // The two buttons fail at different obstacles: OkButton at the file in place of the album,
        // ShareButton at the folder in place of the shared picture.
        foreach (var button in (string[])["OkButton", "ShareButton"])
        {
            // The message of the first round has to be gone, or the second round would take it for
            // its own and pass without a new one.
            NotificationModule.CancelAll();
            Game.Until(() => Toast() == "", "no toast");
            Game.Click($"{PREVIEW}/{button}");
            Game.Until(() => Toast().StartsWith("The picture couldn't be saved"), "the toast");
        }
        Assert.Equal((0, false), (PhotoValues.Shared(), RunningGame.Shows("ShareCanvas")));

        // With the obstacle removed, the same preview must still be able to save. It was not
        // closed by the failures, so no new picture is taken.
        File.Delete(PhotoValues.Album);
        Game.Click(PREVIEW + "/OkButton");
        Game.Until(() => PhotoValues.Pictures() == 1 && DialogModule.FocusedDialog == null, "the saved picture");

        // Gives an empty text both without the canvas and with a canvas that has no text, so
        // callers need not tell the two apart.
        static string Toast() => PlayTarget.Find("NotificationCanvas") is { } canvas ? PlayTarget.TextOf(canvas)?.Value ?? "" : "";
    }

    /// <summary>
    /// The pictures are single bytes, 1 and 2, so the content shows which one is in which file.
    /// They are sorted because GetFiles promises no order.
    /// </summary>
    [Fact]
    public void Two_pictures_of_one_second_are_both_kept()
    {
        var photos = new LocalPhotos(() => Path.GetDirectoryName(PhotoValues.Album)!);
        photos.SaveImage([1], "Tessaly", "same.png", _ => { });
        photos.SaveImage([2], "Tessaly", "same.png", _ => { });
        Assert.Equal([1, 2], Directory.GetFiles(PhotoValues.Album).Select(file => (int)File.ReadAllBytes(file)[0]).Order());
    }

    /// <summary>
    /// The first click asks the system, which refuses. In the second round the state is ShouldAsk
    /// again and the button still says OK, yet it leads to the settings because the question was
    /// already put. In the third the state is Denied, and the button says so with its label.
    /// </summary>
    [Fact]
    public void The_system_is_asked_once_and_after_that_the_way_leads_to_its_settings()
    {
        var device = new RefusingDevice();
        IPhotoDevice.Current = device;
        ScreenshotModule.CaptureAndPreview(shareText: "");
        foreach (var state in (PermissionState[])[PermissionState.ShouldAsk, PermissionState.ShouldAsk, PermissionState.Denied])
        {
            device.State = state;
            Game.Click(PREVIEW + "/OkButton");
            Game.Until(() => RunningGame.Shows("CloseableDialog"), "the explanation");
            Assert.Equal(state == PermissionState.Denied ? "Settings" : "OK", RunningGame.TextOf("CloseableDialog/OkButton/Text"));
            Game.Click("CloseableDialog/OkButton");
        }
        Game.Click(PREVIEW + "/CloseButton");
        // The list is compared as a whole, so it also shows that no picture was passed to the
        // device for saving.
        Assert.Equal(["ask for Gallery", "settings", "settings"], device.Calls);
    }

    /// <summary>
    /// Closing the explanation must leave the camera off and the mark on the Runway backdrop. The
    /// 60 frames leave time for a late change to show.
    /// </summary>
    [Fact]
    public void A_refused_camera_leaves_the_backdrop_as_it_was()
    {
        IPhotoDevice.Current = new RefusingDevice { State = PermissionState.Denied };
        OpenBackdrops();
        Game.Click("BackgroundMenu/WebCam");
        Game.Click("CloseableDialog/CloseButton");
        Game.Frames(60);
        Assert.Equal(("off", true), (PhotoValues.WebCam(), RunningGame.Shows("BackgroundMenu/Runway/Selected")));
    }

    [Fact]
    public void The_cameras_button_is_on_no_picture_and_the_camera_rests_outside_the_studio()
    {
        OpenBackdrops();
        Game.Click("BackgroundMenu/WebCam");
        Assert.True(RunningGame.Shows("Overlay/CameraButton"));
        Game.Click("DefaultMenu/ScreenshotButton");
        Game.Until(() => RunningGame.Shows(PREVIEW), "the preview");
        Assert.False(RunningGame.Shows("Overlay/CameraButton"));
        Game.Press(KeyCode.Escape);

        // Leaving the studio stops the camera, but the choice of backdrop remains: on the next
        // entry it starts again without a click on WebCam.
        Game.Click("DefaultMenu/ExitButton");
        Game.Until(() => PhotoValues.WebCam() == "off", "the camera's stop");
        Game.Click("WardrobeCanvas/ScreenshotButton");
        Game.Until(() => PhotoValues.WebCam() == "Pretend main", "the camera");
    }

    [Fact]
    public void Nobody_is_pictured_in_the_middle_of_a_turn()
    {
        Open(Ziriz);
        Game.Click("WardrobeCanvas/ScreenshotButton");
        Game.Frames(60);
        // Starts at 0, outside the accepted range, so the test also fails if CaptureEnd does not
        // arrive.
        var width = 0f;
        var turn = Figure.GetRigCharacter().Play("change", loop: false)!;
        // Holds the turn at its beginning, so that it moves only from the moment the capture
        // starts.
        turn.TimeScale = 0;
        Game.Frames(60);
        // The turn begins once the picture is decided on, and the next frame shows its middle, as on a busy machine.
        GameSystem.Dispatcher.RegisterHandler<ScreenshotModule.CaptureStart>(_ => turn.TimeScale = 24);
        GameSystem.Dispatcher.RegisterHandler<ScreenshotModule.CaptureEnd>(_ => width = Width());
        Game.Click("DefaultMenu/ScreenshotButton");
        Game.Until(() => RunningGame.Shows(PREVIEW), "the preview");
        Assert.InRange(width, 0.9f, 1);

        // A turn narrows the figure by the horizontal scale of its root bone. The absolute value
        // is taken because a mirrored figure has a negative scale.
        float Width() => Math.Abs(Figure.GetRigCharacter().Skeleton.FindBone("root")!.Scale.X);
    }

    /// <summary>
    /// The failure is planted only inside the studio, just before the picture. Both the preview and
    /// the studio must still close by their buttons afterwards.
    /// </summary>
    [Fact]
    public void A_photo_that_fails_leaves_a_way_out_of_the_studio()
    {
        Open(Ziriz);
        Game.Click("WardrobeCanvas/ScreenshotButton");
        Game.Until(() => RunningGame.Shows("DefaultMenu/ExitButton"), "the studio");
        PlantedFailure.In("Preview");
        Game.Click("DefaultMenu/ScreenshotButton");
        Game.Click(PREVIEW + "/CloseButton");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Click("DefaultMenu/ExitButton");
        Game.Until(() => RunningGame.Shows("WardrobeCanvas/OkButton"), "the wardrobe after the studio");
    }

    void OpenBackdrops()
    {
        Open(Ziriz);
        Game.Click("WardrobeCanvas/ScreenshotButton");
        Game.Click("DefaultMenu/BackgroundButton");
        Game.Frames(60);
    }

    /// <summary>
    /// Refuses each request and records the calls in their order. State is what CheckPermission
    /// reports, and a refusal does not change it, so a test sets it by hand before each step.
    /// </summary>
    sealed class RefusingDevice : IPhotoDevice
    {
        public PermissionState State { get; set; }
        public List<string> Calls { get; } = [];

        public PermissionState CheckPermission(PhotoAccess access) => State;
        public void OpenSettings() => Calls.Add("settings");
        public string DescribeAlbum(string album) => album;
        public void SaveImage(byte[] png, string album, string fileName, Action<string> answer) => Calls.Add("save");
        public void Share(string file, string? text) => Calls.Add("share");

        public PermissionState RequestPermission(PhotoAccess access)
        {
            Calls.Add($"ask for {access}");
            return PermissionState.Denied;
        }
    }
}
