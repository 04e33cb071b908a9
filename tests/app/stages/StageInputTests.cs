/*
 * Checks how finger movements on the board turn into taps, double taps and swipes. The constructor
 * puts a Gestures object in the place of the game's own receiver, and that object writes down each
 * gesture with its cells. Mean reads a short script of steps, sends them through Touch to the
 * panel above the board, and compares the whole record with the expected text. Other tests call
 * Mean too, after they have laid a bomb or restricted the control. Positions are given in cells
 * and may be fractions, and rows grow downwards.
 */
namespace Tessaly.Tests;

/// <summary>Tests how touches on a real board are understood, as the panel above it reports them.</summary>
public sealed class StageInputTests : IDisposable
{
    readonly RunningStage running = new("Main_001");
    readonly Gestures gestures = new();
    /// <summary>
    /// Looks the camera up in the scene that the running stage has loaded, so this field must stay
    /// below that one.
    /// </summary>
    readonly Camera camera = SceneNodeEx.Find<Camera>("2DRoot/Camera")!;

    public StageInputTests()
    {
        // Takes the gestures away from the game, so that nothing on the board changes.
        StageInputModule.Receiver = gestures;
        GameSystem.RegisterObject(gestures);
    }

    public void Dispose()
    {
        GameSystem.UnregisterObject(gestures);
        running.Dispose();
    }

    /// <summary>
    /// The sideways part wins with 0.4 against 0.7, but loses with 0.3 against 0.7. A way of 0.2 is
    /// still a tap. A second tap on the neighbouring cell completes a swap and is written down as a
    /// swipe.
    /// </summary>
    [Theory]
    [InlineData("down 4 4, drag 4.2 4, up 4.2 4", "tap 4 4")]                              // too short for a swipe
    [InlineData("down 4 4, drag 4.3 3.6, up 4.3 3.6", "swipe 4 4 5 4")]                    // sideways counts first
    [InlineData("down 4 4, drag 4.3 5, up 4.3 5", "swipe 4 4 4 5")]                        // but not when it is clearly downwards
    [InlineData("down 4 4, drag 3.7 3.3, up 3.7 3.3", "swipe 4 4 4 3")]
    [InlineData("down 4 4, drag 3.6 4.7, up 3.6 4.7", "swipe 4 4 3 4")]
    [InlineData("down 4 4, drag 4 3.6, up 4 3", "swipe 4 4 4 3")]
    [InlineData("down 4 4, up 4 4, down 5 4, up 5 4", "tap 4 4, swipe 4 4 5 4")]           // one after the other
    [InlineData("down 4 4, up 4 4, down 6 4, up 6 4", "tap 4 4, tap 6 4")]
    [InlineData("down 4 4, up 4 4, down 5 4, wait, up 5 4", "tap 4 4, tap 5 4")]           // held too long for a swap
    [InlineData("down 4 4, up 4 4, down 0 0, up 0 0, down 5 4, up 5 4", "tap 4 4, tap 5 4")]   // beside the board
    [InlineData("down 4 4, up 4 4, menu, down 5 4, up 5 4", "tap 4 4, tap 5 4")]           // closes the menu, and swaps nothing
    [InlineData("down 4 4, off, drag 5 4, up 5 4", "")]
    [InlineData("down 4 4, up 4 4, down 5 4, leave 5 4, up 5 4", "tap 4 4")]               // another window came in front
    public void Mean(string fingers, string expected)
    {
        // Touches are dispatched without running a frame, so time passes only at "wait", which
        // lasts 60 frames or one second.
        foreach (var step in fingers.Split(", "))
            if (step == "wait") running.Frames(60);
            else if (step == "off") StageInputModule.IsEnabled = false;
            else if (step == "menu") new ItemModule.Cancel().Dispatch();
            else Touch(step.Split(' '));
        // Compares with everything seen since the last clearing. Whoever calls this twice in a
        // test has to empty the record in between.
        Assert.Equal(expected, string.Join(", ", gestures.Seen));
    }

    [Fact]
    public void A_swipe_within_one_frame_is_a_swipe()
    {
        // Goes through the input of the engine and not straight to the panel. No frame runs
        // between the three events, so pressing, moving and releasing come together.
        Input.Inject(new(InputKind.PointerDown) { Position = OnScreen(4, 4) });
        Input.Inject(new(InputKind.PointerMove) { Position = OnScreen(5, 4) });
        Input.Inject(new(InputKind.PointerUp) { Position = OnScreen(5, 4) });
        running.Frames(3);
        Assert.Equal(["swipe 4 4 5 4"], gestures.Seen);
    }

    [Fact]
    public void A_bomb_goes_off_at_the_second_tap()
    {
        // The cell must be free before the bomb can be deployed there.
        running.Grid.GetTile(new(4, 4))!.Exile(running.Domain.Judge, Tile.DestroyAnimation.None);
        BombTile.Spawn(BombType.Round).Deploy(new(4, 4));
        Mean("down 4 4, up 4 4, down 4 4, up 4 4", "tap 4 4, double 4 4");

        // A lesson may forbid setting bombs off, and still allow the swap.
        gestures.Seen.Clear();
        new StageTutorial.RestrictControlBegin { ControlCells = [new(4, 4), new(5, 4)], ProhibitBurst = true }.Dispatch();
        // The second tap leaves no trace, neither as a double tap nor as a tap. The third touch
        // still becomes a swipe from the same cell.
        Mean("down 4 4, up 4 4, down 4 4, up 4 4, down 4 4, drag 5 4, up 5 4", "tap 4 4, swipe 4 4 5 4");
    }

    [Theory]
    [InlineData(false, "down 4 4, drag 5 4, up 5 4", "swipe 4 4 5 4")]
    [InlineData(false, "down 4 4, drag 4 5, up 4 5", "")]       // out of the allowed cells
    [InlineData(false, "down 3 4, drag 4 4, up 4 4", "")]       // into the allowed cells
    [InlineData(true, "down 4 4, drag 5 4, up 5 4", "")]
    public void A_lesson_allows_only_its_own_move(bool prohibitSwap, string fingers, string expected)
    {
        new StageTutorial.RestrictControlBegin { ControlCells = [new(4, 4), new(5, 4)], ProhibitSwap = prohibitSwap }.Dispatch();
        Mean(fingers, expected);
        gestures.Seen.Clear();
        new StageTutorial.RestrictControlEnd().Dispatch();
        // Both cells lie outside the ones allowed before, so the swipe shows that the restriction
        // is gone.
        Mean("down 6 2, drag 6 3, up 6 3", "swipe 6 2 6 3");
    }

    Vector2 OnScreen(float column, float row)
    {
        // Goes from cells over the world to pixels, so a column of 4.3 lies three tenths of a cell
        // to the right of the centre of column 4.
        var screen = camera.WorldToScreen(Coordinates.CellToWorld(new Vector2(column, row)));
        return new(screen.X, screen.Y);
    }

    void Touch(string[] words)
    {
        // Leaving is a release that is marked as canceled; the script must give it a position like
        // the others.
        var data = new PointerEvent { Position = OnScreen(float.Parse(words[1]), float.Parse(words[2])), IsCanceled = words[0] == "leave" };
        EngineAssistantBase.PointerMessageBase msg = words[0] switch
        {
            "down" => new InputAssistant.PointerDown { Data = data },
            "up" or "leave" => new InputAssistant.PointerUp { Data = data },
            _ => new DragAssistant.Dragged { Data = data }
        };
        msg.Dispatch("ScreenCanvas/ScreenPanel");
    }

    sealed class Gestures
    {
        public List<string> Seen { get; } = [];

        [Handler] void Handler(StageInputModule.Tap msg) => Seen.Add($"tap {msg.TargetCell.x} {msg.TargetCell.y}");
        [Handler] void Handler(StageInputModule.DoubleTap msg) => Seen.Add($"double {msg.TargetCell.x} {msg.TargetCell.y}");
        [Handler] void Handler(StageInputModule.Swipe msg) => Seen.Add($"swipe {msg.TargetCell.x} {msg.TargetCell.y} {msg.OtherCell.x} {msg.OtherCell.y}");
    }
}
