namespace Engine;

/// <summary>Keys, fingers and joysticks as they stand in this frame.</summary>
public static partial class Input
{
    static readonly HashSet<KeyCode> held = [], pressed = [], released = [];
    static readonly Dictionary<string, float> axes = [];
    static readonly List<InputEvent> injected = [], waiting = [], queue = [];

    /// <summary>What was typed since the last frame.</summary>
    public static string TypedText { get; private set; } = "";

    /// <summary>The names of the joysticks that are plugged in.</summary>
    public static IReadOnlyList<string> JoystickNames { get; internal set; } = [];

    /// <summary>A finger is listed from the frame of its press to that of its release, both included.</summary>
    public static IReadOnlyList<Touch> Touches => touches;
    public static Vector2 MousePosition { get; private set; }

    /// <summary>False until a first pointer was seen, so that nothing is hovered at the origin.</summary>
    internal static bool HasMouse { get; private set; }

    /// <summary>Notches that the wheel has turned since the last frame, up positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>True in every frame in which the key was down at any moment.</summary>
    public static bool GetKey(KeyCode key) => held.Contains(key) || pressed.Contains(key) || released.Contains(key);
    public static bool GetKeyDown(KeyCode key) => pressed.Contains(key);
    public static bool GetKeyUp(KeyCode key) => released.Contains(key);

    /// <summary>0 for an axis that nothing reports.</summary>
    public static float GetAxis(string name) => axes.GetValueOrDefault(name);

    /// <summary>For play scripts and tests: goes the way of a real event, into the next frame.</summary>
    public static void Inject(InputEvent e) => injected.Add(e);

    /// <summary>Takes in what the back end reports; the loop calls it once at the start of a frame.</summary>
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

    /// <summary>Forgets everything, for the next host of the same process.</summary>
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
                // The window repeats a held key; only the first report is a press.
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
