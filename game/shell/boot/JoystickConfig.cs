/*
 * Maps raw controller axes and numbered buttons to the game's own sticks and buttons, with one
 * layout for each supported platform. CreateModule picks an axis table and button groups by
 * platform, not by the controller that is plugged in, and Fill registers them in a new
 * JoystickModule. The module does nothing for the game until the caller adds it to a module group,
 * as the bootstrap does.
 */
using static Quorin.JoystickAxis;
using static Quorin.JoystickAxisRaw;
using static Quorin.JoystickButton;

namespace Varnok;

/// <summary>Assigns the sticks and buttons of each family of game controllers.</summary>
public static class JoystickConfig
{
    /// <summary>
    /// The first is for sticks that also press the directions, the second for axes that press the
    /// shoulder buttons. Entries that name neither take DEAD_ZONE_DEFAULT.
    /// </summary>
    const float DPAD_DEAD_ZONE = 0.3f, SHOULDER_DEAD_ZONE = 0.5f;

    /// <summary>
    /// One raw axis can move a stick, press a pair of buttons by its sign, or both. With None as To
    /// it only presses buttons.
    /// </summary>
    readonly record struct Axis(JoystickAxisRaw Raw, JoystickAxis To, JoystickButton Positive = JoystickButton.None,
        JoystickButton Negative = JoystickButton.None, float DeadZone = JoystickModule.DEAD_ZONE_DEFAULT);

    /// <summary>
    /// Axis4th has two entries because each holds a single dead zone: 0.5 for L1 and R1, the
    /// default for RightAxisX. Signs differ too: positive means down on AxisY but up on Axis7th.
    /// </summary>
    static readonly Axis[] xboxAxes =
    [
        new(AxisX, LeftAxisX, DpadRight, DpadLeft, DPAD_DEAD_ZONE), new(AxisY, LeftAxisY, DpadDown, DpadUp, DPAD_DEAD_ZONE),
        new(Axis6th, JoystickAxis.None, DpadRight, DpadLeft), new(Axis7th, JoystickAxis.None, DpadUp, DpadDown),
        new(Axis3rd, JoystickAxis.None, L1, R1), new(Axis4th, JoystickAxis.None, R1, L1, SHOULDER_DEAD_ZONE),
        new(Axis4th, RightAxisX), new(Axis5th, RightAxisY)
    ];

    static readonly Axis[] mfiAxes =
    [
        new(AxisX, LeftAxisX, DpadRight, DpadLeft, DPAD_DEAD_ZONE), new(AxisY, LeftAxisY, DpadDown, DpadUp, DPAD_DEAD_ZONE),
        new(Axis3rd, JoystickAxis.None, R1, L1, SHOULDER_DEAD_ZONE), new(Axis3rd, RightAxisX), new(Axis4th, RightAxisY)
    ];

    /// <summary>
    /// Axis6th is positive towards DpadDown here, the reverse of Axis7th in xboxAxes, so pairs
    /// can't simply be copied between tables.
    /// </summary>
    static readonly Axis[] ps4Axes =
    [
        new(AxisX, LeftAxisX, DpadRight, DpadLeft, DPAD_DEAD_ZONE), new(AxisY, LeftAxisY, DpadDown, DpadUp, DPAD_DEAD_ZONE),
        new(Axis5th, JoystickAxis.None, DpadRight, DpadLeft), new(Axis6th, JoystickAxis.None, DpadDown, DpadUp),
        new(Axis14th, JoystickAxis.None, R1, L1, SHOULDER_DEAD_ZONE), new(Axis14th, RightAxisX), new(Axis15th, RightAxisY)
    ];

    /// <summary>
    /// Registers the four stick axes without a raw source, for platforms that have no layout.
    /// </summary>
    static readonly Axis[] idleAxes =
    [
        new(JoystickAxisRaw.None, LeftAxisX), new(JoystickAxisRaw.None, LeftAxisY), new(JoystickAxisRaw.None, RightAxisX), new(JoystickAxisRaw.None, RightAxisY)
    ];

    public static JoystickModule CreateModule()
    {
        var module = new JoystickModule();
        if (EnginePlatform.IsForWindows) Fill(module, xboxAxes, ([0, 2, 4], L1), ([1, 3, 5], R1), ([6, 7], Pause));
        else if (EnginePlatform.IsIOS)
            Fill(module, mfiAxes, ([14, 15, 8, 10], L1), ([13, 12, 9, 11], R1), ([7], DpadLeft), ([5], DpadRight), ([4], DpadUp), ([6], DpadDown), ([0], Pause));
        else if (EnginePlatform.IsAndroid) Fill(module, ps4Axes, ([0, 1, 3, 4, 11], L1), ([13, 2, 14, 5, 10], R1), ([6, 7, 8, 12], Pause));
        else Fill(module, idleAxes);
        return module;
    }

    /// <summary>
    /// The table is compared with idleAxes by reference, so pass the field itself and not a copy of
    /// it.
    /// </summary>
    static void Fill(JoystickModule module, Axis[] axes, params (int[] Keys, JoystickButton Button)[] buttons)
    {
        foreach (var axis in axes) module.RegisterAxis(axis.Raw, axis.To, axis.Positive, axis.Negative, axis.DeadZone);
        // Keys count from JoystickButton0: the 6 in the Windows layout becomes JoystickButton6 and
        // presses Pause. Several keys may share one button.
        foreach (var (keys, button) in buttons)
            foreach (var key in keys)
                module.RegisterButton(KeyCode.JoystickButton0 + key, button);
        // Without keys for the directions, only the sticks press them, but they must still be registered.
        if (axes != idleAxes && !buttons.Any(entry => entry.Button == DpadLeft))
            foreach (var button in (JoystickButton[])[DpadLeft, DpadRight, DpadUp, DpadDown])
                module.RegisterButton(KeyCode.None, button);
    }
}
