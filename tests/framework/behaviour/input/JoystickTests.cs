/*
 * Checks how JoystickModule turns raw axis values, keys and plugged devices into messages. The
 * constructor registers the mappings, then the module and this listener, and plugs in a pad last,
 * so that "connected" is the first message heard. Each test injects input, runs frames and
 * compares the list.
 */
namespace Quorin.Tests;

public sealed class JoystickTests : RunningFrames
{
    readonly JoystickModule joystick = new();
    readonly List<string> heard = [];

    public JoystickTests()
    {
        joystick.RegisterAxis(JoystickAxisRaw.AxisX, JoystickAxis.LeftAxisX, JoystickButton.DpadRight, JoystickButton.DpadLeft, deadZone: 0.2f);
        joystick.RegisterButton(KeyCode.None, JoystickButton.DpadLeft);
        joystick.RegisterButton(KeyCode.A, JoystickButton.L1);
        joystick.RegisterButton(KeyCode.B, JoystickButton.L1);
        GameSystem.RegisterModule(joystick, null, ModulePriority.Early);
        GameSystem.RegisterObject(this);
        Plug(["Pad"]);
    }

    [Handler] void Handle(JoystickModule.Connected msg) => heard.Add("connected");
    [Handler] void Handle(JoystickModule.Disconnected msg) => heard.Add("gone");
    [Handler] void Handle(JoystickModule.ButtonDowned msg) => heard.Add($"+{msg.Filter}");
    [Handler] void Handle(JoystickModule.ButtonUpped msg) => heard.Add($"-{msg.Filter}");
    [Handler] void Handle(JoystickModule.AxisInputted msg) => heard.Add($"{msg.Filter} {msg.Value * 100:F0}");

    [Fact]
    public void An_axis_speaks_past_its_dead_zone_and_holds_its_button()
    {
        // The range past the dead zone is stretched to the full one: -0.6 gives (0.6 - 0.2) / (1 -
        // 0.2) = 0.5, heard as -50. The values -0.2 and 0.1 send no axis message, but 0.1 releases
        // the button.
        foreach (var raw in (float[])[-0.2f, -0.6f, -1, 0.1f]) Push(raw);
        Plug([]);
        // Without a joystick the axis is not heard.
        Push(-1);
        Assert.Equal(["connected", "LeftAxisX -50", "+DpadLeft", "LeftAxisX -100", "-DpadLeft", "gone"], heard);
    }

    [Fact]
    public void Two_keys_of_one_button_press_it_once()
    {
        Input.Inject(new InputEvent(InputKind.KeyDown) { Key = KeyCode.A });
        Input.Inject(new InputEvent(InputKind.KeyDown) { Key = KeyCode.B });
        Frames(3);
        Assert.Equal(["connected", "+L1"], heard);
    }

    void Push(float raw)
    {
        Input.Inject(new InputEvent(InputKind.Axis) { Text = "AxisX", Value = raw });
        Frames(1);
    }

    /// <summary>Changes the joysticks as the window would, and waits until the module has noticed.</summary>
    void Plug(string[] names)
    {
        Reflection.Set(typeof(Input), nameof(Input.JoystickNames), names);
        // The module notices a change with a delay, so fewer frames could miss it.
        Frames(55);
    }
}
