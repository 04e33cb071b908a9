namespace Engine;

/// <summary>The keys, fingers and joysticks as they are in this frame.</summary>
public static partial class Input
{
    static readonly HashSet<KeyCode> held = [], pressed = [], released = [];
    static readonly Dictionary<string, float> axes = [];
    static readonly List<InputEvent> injected = [], waiting = [], queue = [];

    /// <summary>What was typed since the last frame.</summary>
    public static string TypedText { get; private set; } = "";

    public static IReadOnlyList<string> JoystickNames { get; internal set; } = [];

    /// <summary>The fingers on the screen. Each is listed from the frame of its press to that of its release, both included.</summary>
    public static IReadOnlyList<Touch> Touches => touches;
    public static Vector2 MousePosition { get; private set; }

    /// <summary>Whether any pointer has been seen yet; until then nothing may be hovered at the origin.</summary>
    internal static bool HasMouse { get; private set; }

    /// <summary>The notches that the wheel has turned since the last frame; up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Whether the key was down at any moment of this frame.</summary>
    public static bool GetKey(KeyCode key) => held.Contains(key) || pressed.Contains(key) || released.Contains(key);
    public static bool GetKeyDown(KeyCode key) => pressed.Contains(key);
    public static bool GetKeyUp(KeyCode key) => released.Contains(key);

    /// <summary>The value of a joystick's axis; 0 when nothing reports it.</summary>
    public static float GetAxis(string name) => axes.GetValueOrDefault(name);

    /// <summary>Adds an event for play scripts and tests. It is handled in the next frame, like one from the window.</summary>
    public static void Inject(InputEvent e) => injected.Add(e);

    /// <summary>Takes in all events that the window has reported; the loop calls it once at the start of a frame.</summary>
    internal static void BeginFrame(List<InputEvent> reported, double clock)
    {
        pressed.Clear();
        released.Clear();
        (TypedText, Wheel) = ("", 0);
        AgeTracks(clock);

        queue.Clear();
        queue.AddRange(waiting);
        queue.AddRange(reported);
        queue.AddRange(injected);
        waiting.Clear();
        injected.Clear();
        foreach (var e in queue) Take(e, clock);
        ListTouches();
    }

    /// <summary>Whether F11 or Alt+Enter was pressed in this frame. The press is used up: it must not also answer a dialog.</summary>
    internal static bool TakeFullScreenKey() =>
        pressed.Remove(KeyCode.F11)
        || (GetKey(KeyCode.LeftAlt) || GetKey(KeyCode.RightAlt)) && (pressed.Remove(KeyCode.Return) || pressed.Remove(KeyCode.KeypadEnter));

    /// <summary>Forgets all input, for the next host in the same process.</summary>
    internal static void Reset()
    {
        held.Clear();
        pressed.Clear();
        released.Clear();
        axes.Clear();
        injected.Clear();
        waiting.Clear();
        tracks.Clear();
        touches.Clear();
        lastTaps.Clear();
        (TypedText, Wheel, MousePosition, HasMouse, JoystickNames) = ("", 0, default, false, []);
    }

    static void Take(in InputEvent e, double clock)
    {
        switch (e.Kind)
        {
            case InputKind.KeyDown:
                // The window reports a held key again and again; only the first report is a press.
                if (held.Add(e.Key)) pressed.Add(e.Key);
                break;
            case InputKind.KeyUp:
                if (held.Remove(e.Key)) released.Add(e.Key);
                break;
            case InputKind.Text:
                TypedText += e.Text;
                break;
            case InputKind.Wheel:
                Wheel += e.Value;
                break;
            case InputKind.Axis:
                axes[e.Text ?? ""] = e.Value;
                break;
            default:
                TakePointer(e, clock);
                break;
        }
    }
}
