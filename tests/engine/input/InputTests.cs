/*
 * Checks how injected key and pointer events are spread over frames. Events wait until the host
 * steps, and the tests then write down what Input reports in that frame. Counter does the same
 * from inside OnUpdate, because one step may run several updates.
 */
namespace Engine.Tests.InputQueue;

public sealed class InputTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_key_hit_between_two_frames_is_seen()
    {
        Input.Inject(new(InputKind.KeyDown) { Key = KeyCode.Escape });
        Input.Inject(new(InputKind.KeyUp) { Key = KeyCode.Escape });
        Input.Inject(new(InputKind.KeyDown) { Key = KeyCode.A });
        var seen = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            host.Step();
            seen.Add(Of(KeyCode.Escape) + Of(KeyCode.A));
            if (i == 1) Input.Inject(new(InputKind.KeyUp) { Key = KeyCode.A });
        }
        // Escape went down and up before the first frame, so that frame shows it held, pressed and
        // released at once. A still counts as held in the frame of its release, hence "h-u".
        Assert.Equal("hdu hd-, --- h--, --- h-u", string.Join(", ", seen));

        static string Of(KeyCode key) =>
            $"{(Input.GetKey(key) ? 'h' : '-')}{(Input.GetKeyDown(key) ? 'd' : '-')}{(Input.GetKeyUp(key) ? 'u' : '-')}{(key == KeyCode.Escape ? " " : "")}";
    }

    [Fact]
    public void A_touch_lasts_from_its_press_to_its_release()
    {
        var frames = new List<string>();
        Pointer(InputKind.PointerDown, 10, 10);
        Pointer(InputKind.PointerUp, 12, 10);
        Pointer(InputKind.PointerDown, 50, 10);
        Step(3);
        Pointer(InputKind.PointerMove, 40, 30);
        Pointer(InputKind.PointerMove, 45, 30);
        Step(2);
        Pointer(InputKind.PointerUp, 45, 30);
        Step(2);
        // The first three events are queued together, yet they take three frames, so no phase of a
        // touch is lost. The two moves fall into one frame and only the last position, 45, is
        // seen. The second press counts as tap 2.
        Assert.Equal(["Began 10 1", "Ended 12 1", "Began 50 2", "Moved 45 2", "Stationary 45 2", "Ended 45 2", ""], frames);

        void Pointer(InputKind kind, float x, float y) => Input.Inject(new(kind) { Position = new(x, y) });

        void Step(int count)
        {
            for (var i = 0; i < count; i++)
            {
                host.Step();
                frames.Add(string.Join(" + ", Input.Touches.Select(touch => $"{touch.Phase} {touch.Position.X} {touch.TapCount}")));
                Assert.All(Input.Touches, touch => Assert.True(touch.DeltaTime > 0));
            }
        }
    }

    sealed class Counter : ScriptComponent
    {
        public int Frames, Presses, Touches;

        protected internal override void OnUpdate()
        {
            Frames++;
            if (Input.GetKeyDown(KeyCode.Space)) Presses++;
            foreach (var touch in Input.Touches)
                if (touch.Phase == TouchPhase.Began)
                    Touches++;
        }
    }

    [Fact]
    public void A_press_stays_one_press_when_time_runs_fast()
    {
        var counter = new SceneNode("counter").AddComponent<Counter>();
        Input.Inject(new(InputKind.KeyDown) { Key = KeyCode.Space });
        Input.Inject(new(InputKind.PointerDown));
        Time.Scale = 10;
        host.Step();
        // At scale 10 one step runs ten updates, but only one of them may see the press and the
        // beginning of the touch.
        Assert.Equal((10, 1, 1), (counter.Frames, counter.Presses, counter.Touches));
    }
}
