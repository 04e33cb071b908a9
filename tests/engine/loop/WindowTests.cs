/*
 * Checks how the host treats its window, using the headless back end as a window whose state can
 * be set. Keys are injected as input and take effect in the next step, while the frame rate is
 * read from FrameSeconds without a step.
 */
namespace Engine.Tests;

public sealed class WindowTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    HeadlessBackEnd Window => (HeadlessBackEnd)host.BackEnd;

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true, KeyCode.F11)]
    [InlineData(true, KeyCode.LeftAlt, KeyCode.Return)]
    [InlineData(true, KeyCode.RightAlt, KeyCode.KeypadEnter)]
    [InlineData(false, KeyCode.Return)]
    public void Keys_fill_the_screen_and_leave_it_unseen_by_the_game(bool fills, params KeyCode[] keys)
    {
        Hit(keys);
        Assert.Equal(fills, Window.IsFullScreen);
        // A shortcut is swallowed, but Return without Alt still reaches the game.
        Assert.Equal(!fills, Input.GetKeyDown(keys[^1]));
        Hit(keys);
        Assert.False(Window.IsFullScreen);
    }

    // Where a monitor is only a little faster than the game, it must never wait for the game.
    [Theory]
    [InlineData(true, false, 60)]
    [InlineData(true, false, 60, 59)]
    [InlineData(true, false, 76, 75)]
    [InlineData(true, false, 60, 144)]
    [InlineData(false, false, 15, 75)]
    [InlineData(true, true, 15)]
    public void Only_a_window_in_front_gets_all_frames(bool isFocused, bool isMinimized, int rate, int refreshRate = 0)
    {
        Window.RefreshRate = refreshRate;
        Window.IsFocused = isFocused;
        Window.IsMinimized = isMinimized;
        // A monitor at 75 gets 76 frames, just above its own rate, but one at 144 leaves the game
        // at 60.
        Assert.Equal(rate, 1 / host.FrameSeconds, 0.01);
    }

    void Hit(KeyCode[] keys)
    {
        // All keys go down before one goes up, so Alt is still held when Return arrives.
        foreach (var key in keys) Input.Inject(new(InputKind.KeyDown) { Key = key });
        foreach (var key in keys) Input.Inject(new(InputKind.KeyUp) { Key = key });
        host.Step();
    }
}
