/*
 * Drives the town's camera with injected pointer events and with its own zoom, focus and trace
 * calls, and checks its place, size and mode. Finger is the clockwork of the drags: each event
 * gets one frame of known length, so the pixels between two events set the speed. State.Idle at
 * the end of a movement means that the camera has been given back.
 */
using static Varnok.TownCameraController;

namespace Tessaly.Tests;

public class TownCameraTests : RunningTown
{
    static TownCameraController Controller => GameSystem.FindModule<TownCameraController>()!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_quick_drag_glides_on_unless_the_town_was_blocked(bool isBlocked)
    {
        Finger(InputKind.PointerDown, 0, 600);
        for (var x = 610; x < 700; x += 10) Finger(InputKind.PointerMove, 0, x);
        // The block comes after the moves and before the release, when the drag is already quick
        // enough for a glide.
        TownCanvasController.SetBlockStatus(this, isBlocked);
        Finger(InputKind.PointerUp, 0, 700);
        var released = Camera.Transform.Position.X;
        Game.Frames(60);
        // A drag to the right moves the camera to the left, so a glide makes its X smaller.
        Assert.Equal(!isBlocked, released - Camera.Transform.Position.X > 0.2f);
    }

    [Fact]
    public void Equal_drags_glide_equally_far_wherever_the_button_goes_up_in_a_frame()
    {
        // There and back, so that the map's border stays away.
        var glides = ((int[])[1, -9, 9]).Select(lastStep =>
        {
            // With -9 the finger goes from 600 to 510 and is released at 501, with 1 it goes to
            // 690 and is released at 691. The short last step must cost hardly any glide, so the
            // speed cannot come from the last frame alone.
            var step = 10 * Math.Sign(lastStep);
            Finger(InputKind.PointerDown, 0, 600);
            for (var i = 1; i < 10; i++) Finger(InputKind.PointerMove, 0, 600 + i * step);
            Finger(InputKind.PointerUp, 0, 600 + 9 * step + lastStep);
            var released = Camera.Transform.Position.X;
            Game.Frames(60);
            return Math.Abs(released - Camera.Transform.Position.X);
        }).ToList();
        Assert.InRange(glides.Min(), glides.Max() * 0.95f, glides.Max());
    }

    [Fact]
    public void On_a_slow_machine_too_a_map_that_was_put_down_stays()
    {
        Finger(InputKind.PointerDown, 0, 600);
        for (var x = 640; x <= 760; x += 40) Finger(InputKind.PointerMove, 0, x, frame: 1f / 15);
        // The drag ran at 600 pixels a second, 40 in each fifteenth, but these last 2 pixels took
        // a whole long frame, which is 30 a second. That counts as put down, and not even a small
        // glide may follow.
        Finger(InputKind.PointerUp, 0, 762, frame: 1f / 15);
        var released = Camera.Transform.Position;
        Game.Frames(60);
        Assert.Equal(released, Camera.Transform.Position);
    }

    [Fact]
    public void A_pinch_overshoots_a_little_and_springs_back()
    {
        Finger(InputKind.PointerDown, 0, 500);
        Finger(InputKind.PointerDown, 1, 550);
        for (var x = 600; x <= 1100; x += 50) Finger(InputKind.PointerMove, 1, x);
        // Spreading the fingers from 50 to 600 pixels takes the size below its resting limit of
        // 1.2, and only the release lets it spring back.
        Assert.Equal(0.95f, Camera.OrthographicSize, 0.001f);
        Finger(InputKind.PointerUp, 1, 1100);
        Finger(InputKind.PointerUp, 0, 500);
        Game.Frames(40);
        Assert.Equal((1.2f, State.Idle), (Camera.OrthographicSize, GetCameraMode()));
    }

    [Fact]
    public void A_zoom_within_a_zoom_gives_the_camera_back()
    {
        Controller.ZoomInOutCamera(1.5f, duration: 0.5f);
        Game.Frames(10);
        // Starts while the first zoom still runs, whose end must neither win over this size nor
        // keep the mode.
        Controller.ZoomInOutCamera(1.75f, duration: 0.5f);
        Game.Frames(40);
        Assert.Equal((1.75f, State.Idle), (Camera.OrthographicSize, GetCameraMode()));
    }

    [Fact]
    public void A_trace_stands_still_when_its_target_goes_and_ends_with_a_click_beside()
    {
        TraceCharacter("vudivu", cameraSize: 1.5f, Vector3.Zero, duration: 0.5f);
        Game.Frames(60);
        var place = Camera.Transform.Position;
        Assert.Equal(People.FindCharacter("vudivu")!.GetSceneNode().Transform.Position.Y + 0.45f, place.Y, 0.001f);
        People.RemoveCharacter("vudivu");
        Game.Frames(60);
        Assert.Equal(place, Camera.Transform.Position);
        Finger(InputKind.PointerDown, 0, 640);
        Finger(InputKind.PointerUp, 0, 640);
        Game.Frames(40);
        Assert.Equal((2f, State.Idle), (Camera.OrthographicSize, GetCameraMode()));
    }

    [Fact]
    public void The_studio_has_its_own_view_back_after_a_scene()
    {
        Town.LoadScene(TownModule.EVENT_REGION_ID);
        var view = (Camera.Transform.Position, Camera.OrthographicSize);
        Assert.Equal(2.9f, view.OrthographicSize);
        new TownCutscene.CutsceneStarted().Dispatch();
        SetCameraMode(State.Cutscene);
        FocusPosition(Vector3.One, cameraSize: 1.5f, duration: 0.2f);
        Game.Frames(30);
        Assert.Equal(1.5f, Camera.OrthographicSize);
        // Idle comes before the event, and no frame passes before the comparison, so the view has
        // to be back at once.
        SetCameraMode(State.Idle);
        new TownCutscene.CutsceneEnded().Dispatch();
        Assert.Equal(view, (Camera.Transform.Position, Camera.OrthographicSize));
    }

    [Fact]
    public void The_view_stays_inside_the_border_while_the_window_is_pulled()
    {
        var corners = new Vector3[4];
        SceneNodeEx.Find<RectTransform>("2DRoot/ScreenBorder")!.GetWorldCorners(corners);
        var (left, right) = (corners.Min(corner => corner.X), corners.Max(corner => corner.X));
        // Both wishes lie far outside, so the limits have to hold the camera, and anew after each
        // resize.
        Controller.ChangeCameraSize(9);
        Controller.ChangeCameraPosition(new(99, 0));
        foreach (var width in (int[])[1720, 3000, 960])
        {
            Game.Resize(width, 720);
            Game.Frames(2);
            Assert.InRange(Camera.ScreenToWorld(Vector3.Zero).X, left - 0.001f, right);
            Assert.InRange(Camera.ScreenToWorld(new(width, 0, 0)).X, left, right + 0.001f);
        }
        Assert.Equal(2.25f, Controller.MaxCameraSize);
    }

    [Fact]
    public void The_map_stays_in_its_place_when_the_window_fills_the_screen_while_it_is_held()
    {
        Finger(InputKind.PointerDown, 0, 600);
        var place = Camera.Transform.Position;
        // The mouse rests, but the window moves below it.
        Input.Inject(new(InputKind.PointerMove) { Position = new(760, 450) });
        // No frame runs between the move and the resize, so the 160 pixels arrive together with
        // the new window and must not count as a drag.
        Game.Resize(1600, 900);
        Game.Frames(60);
        Assert.Equal(place, Camera.Transform.Position);
    }

    /// <summary>
    /// The border between click and drag lies somewhere from 20 to 40 pixels; a click pauses the
    /// character.
    /// </summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(40, false)]
    public void A_drag_that_ends_on_somebody_is_no_click(int pixels, bool isClick)
    {
        FocusCharacter("ziriz", cameraSize: 2, Vector3.Zero, duration: 0);
        var place = Camera.WorldToScreen(Ziriz.GetBounds().Center).AsVector2();
        foreach (var (kind, way) in ((InputKind, int)[])[(InputKind.PointerDown, 0), (InputKind.PointerMove, pixels), (InputKind.PointerUp, pixels)])
        {
            Input.Inject(new(kind) { Position = place + new Vector2(0, way) });
            Game.Frames(10);
        }
        Game.Frames(60);
        Assert.Equal(isClick, Ziriz.CurrentState == Character.State.Pause);
    }

    /// <summary>
    /// Each finger stays at a height of 400, so drags are purely horizontal. Ten pixels in the
    /// usual frame make 600 a second.
    /// </summary>
    void Finger(InputKind kind, int finger, float x, float frame = 1f / 60)
    {
        Input.Inject(new(kind) { PointerId = finger, Position = new(x, 400) });
        Game.Frames(1, frame);
    }
}
