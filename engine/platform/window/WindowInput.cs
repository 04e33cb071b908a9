using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Collects input from the window library. It has to be asked often: a press and a release between two questions are lost,
/// unless <see cref="SystemButtons"/> hears them.
/// </summary>
internal sealed class WindowInput
{
    static readonly (MouseButton Library, PointerButton Own)[] buttons =
        [(MouseButton.Left, PointerButton.Left), (MouseButton.Middle, PointerButton.Middle), (MouseButton.Right, PointerButton.Right)];

    /// <summary>How many joystick buttons the library knows; it numbers them from 1.</summary>
    const int JoystickButtons = 17;

    static readonly string[] axes = ["AxisX", "AxisY", "Axis3rd", "Axis4th", "Axis5th", "Axis6th"];

    readonly List<InputEvent> waiting = [];
    readonly List<KeyboardKey> down = [];
    readonly bool[] buttonsDown = new bool[JoystickButtons];
    readonly float[] axisValues = new float[axes.Length];
    readonly bool hearsButtons = SystemButtons.Listen();
    Vector2 pointer = new(-1);
    (Vector2 Place, int WindowHeight) lastSeen;
    bool hasJoystick;

    public bool WantsToClose { get; private set; }

    public void Poll()
    {
        Raylib.PollInputEvents();
        // The library forgets the wish to close when it is asked again.
        WantsToClose |= Raylib.WindowShouldClose();
        ReadKeys();
        ReadMouse();
        ReadJoystick();
    }

    public void Take(List<InputEvent> events)
    {
        events.AddRange(waiting);
        waiting.Clear();
    }

    void ReadKeys()
    {
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            waiting.Add(new(InputKind.KeyDown) { Key = WindowKeys.Of((KeyboardKey)key) });
            if (!down.Contains((KeyboardKey)key)) down.Add((KeyboardKey)key);
            ReadPaste((KeyboardKey)key);
        }
        for (var i = down.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyDown(down[i])) continue;
            waiting.Add(new(InputKind.KeyUp) { Key = WindowKeys.Of(down[i]) });
            down.RemoveAt(i);
        }
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (Rune.IsValid(letter))
                waiting.Add(new(InputKind.Text) { Text = new Rune(letter).ToString() });
    }

    /// <summary>Treats Ctrl+V as if the text on the clipboard had been typed.</summary>
    void ReadPaste(KeyboardKey key)
    {
        if (key != KeyboardKey.V || !down.Contains(KeyboardKey.LeftControl) && !down.Contains(KeyboardKey.RightControl)) return;
        if (Raylib.GetClipboardText_() is { Length: > 0 } text) waiting.Add(new(InputKind.Text) { Text = text });
    }

    void ReadMouse()
    {
        if (hearsButtons) TakeButtons();
        // The library doesn't notice when the window moves below a resting pointer. Its place is then an old one, and must not follow a press.
        var seen = (Raylib.GetMousePosition(), Raylib.GetRenderHeight());
        if (seen != lastSeen) MoveTo(seen.Item1);
        lastSeen = seen;
        if (!hearsButtons) AskForButtons();
        if (!hearsButtons || OperatingSystem.IsWindows()) AskForWheel();
    }

    void TakeButtons()
    {
        while (SystemButtons.TryTake(out var change))
        {
            MoveTo(change.Position);
            if (change.Number is >= 1 and <= 3) AddButton(buttons[change.Number - 1].Own, change.IsDown);
            else if (change is { Number: 4 or 5, IsDown: true }) AddWheel(change.Number == 4 ? 1 : -1);
        }
    }

    void AskForButtons()
    {
        foreach (var (library, own) in buttons)
        {
            if (Raylib.IsMouseButtonPressed(library)) AddButton(own, isDown: true);
            if (Raylib.IsMouseButtonReleased(library)) AddButton(own, isDown: false);
        }
    }

    void AskForWheel()
    {
        if (Raylib.GetMouseWheelMove() is var notches and not 0) AddWheel(notches);
    }

    /// <summary>Moves the pointer. The system counts from the top left and, on dense screens, in units of several pixels.</summary>
    void MoveTo(Vector2 inWindow)
    {
        var height = Raylib.GetRenderHeight();
        var pixels = inWindow * height / Math.Max(1, Raylib.GetScreenHeight());
        var place = pixels with { Y = height - pixels.Y };
        if (place == pointer) return;
        pointer = place;
        waiting.Add(new(InputKind.PointerMove) { Position = place });
    }

    void AddButton(PointerButton button, bool isDown) =>
        waiting.Add(new(isDown ? InputKind.PointerDown : InputKind.PointerUp) { Button = button, Position = pointer });

    void AddWheel(float notches) => waiting.Add(new(InputKind.Wheel) { Position = pointer, Value = notches });

    void ReadJoystick()
    {
        bool isThere = Raylib.IsGamepadAvailable(0);
        if (!isThere && !hasJoystick) return;
        if (isThere != hasJoystick) Input.JoystickNames = isThere ? [Raylib.GetGamepadName_(0) is { Length: > 0 } name ? name : "Joystick"] : [];
        hasJoystick = isThere;
        // A joystick that is pulled out lets go of all buttons.
        for (var i = 0; i < JoystickButtons; i++)
        {
            var isDown = isThere && Raylib.IsGamepadButtonDown(0, (GamepadButton)(i + 1));
            if (isDown == buttonsDown[i]) continue;
            buttonsDown[i] = isDown;
            waiting.Add(new(isDown ? InputKind.KeyDown : InputKind.KeyUp) { Key = KeyCode.JoystickButton0 + i });
        }
        var count = isThere ? Raylib.GetGamepadAxisCount(0) : 0;
        for (var i = 0; i < axes.Length; i++)
        {
            var value = i < count ? Raylib.GetGamepadAxisMovement(0, (GamepadAxis)i) : 0;
            // The library reports -1 for a trigger at rest.
            if (i < count && (GamepadAxis)i is GamepadAxis.LeftTrigger or GamepadAxis.RightTrigger) value = (value + 1) / 2;
            if (value == axisValues[i]) continue;
            axisValues[i] = value;
            waiting.Add(new(InputKind.Axis) { Text = axes[i], Value = value });
        }
    }
}
