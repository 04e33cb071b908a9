namespace Quorin;

/// <summary>
/// Maps the keys and axes of a game controller to buttons and axes of the game, and sends messages with those as filter. An axis can also
/// press buttons.
/// </summary>
public class JoystickModule : Module
{
    public const float DEAD_ZONE_DEFAULT = 0.19f;

    readonly List<ButtonInfo> buttonInfos = [];
    readonly List<AxisInfo> axisInfos = [];

    // For the current frame: the buttons pressed by axes, and the buttons that were reported already.
    readonly List<JoystickButton> redirectButtons = [];
    readonly List<JoystickButton> processedButtons = [];

    readonly ButtonDowned buttonDownedMsg = new();
    readonly ButtonUpped buttonUppedMsg = new();
    readonly AxisInputted axisInputtedMsg = new();
    TimeTracker connectedCheckTracker;

    public bool IsConnected { get; private set; }

    /// <summary>Whether to check once a second if a controller is connected.</summary>
    public bool AutoCheckController { get; set; } = true;

    public class Connected : MessageBase;
    public class Disconnected : MessageBase;
    public class ButtonDowned : MessageBase;
    public class ButtonUpped : MessageBase;

    /// <summary>Sent in every frame in which the axis is pushed beyond its dead zone.</summary>
    public class AxisInputted : MessageBase
    {
        public float Value;
    }

    /// <summary>Maps a key to a button; false if that is done already. For <see cref="KeyCode.None"/> only an axis can press it.</summary>
    public bool RegisterButton(KeyCode code, JoystickButton button)
    {
        if (FindButtonMapping(code, button) != null) return false;
        buttonInfos.Add(new ButtonInfo(code, button));
        return true;
    }

    public bool UnregisterButton(KeyCode code, JoystickButton button) =>
        FindButtonMapping(code, button) is { } info && buttonInfos.Remove(info);

    /// <summary>Maps a controller axis. An axis of the game has one source; for <c>JoystickAxis.None</c> it only presses buttons.</summary>
    public bool RegisterAxis(JoystickAxisRaw axisRaw, JoystickAxis axis, JoystickButton positive = JoystickButton.None,
        JoystickButton negative = JoystickButton.None, float deadZone = DEAD_ZONE_DEFAULT)
    {
        if (axis != JoystickAxis.None && FindAxis(axis) != null)
        {
            EngineConsole.Warning($"Already registered button. {axisRaw} {axis}");
            return false;
        }
        if (FindAxisMapping(axisRaw, axis) != null) return false;
        axisInfos.Add(new AxisInfo(axisRaw, axis, positive, negative, deadZone));
        return true;
    }

    public bool UnregisterAxis(JoystickAxis axis) => FindAxis(axis) is { } info && axisInfos.Remove(info);

    public bool IsDowned(JoystickButton button) => buttonInfos.Exists(info => info.Button == button && info.IsDown);

    public AxisInfo? FindAxis(JoystickAxis axis) => axisInfos.Find(info => info.Axis == axis);
    public AxisInfo? FindAxisMapping(JoystickAxisRaw axisRaw, JoystickAxis axis) => axisInfos.Find(info => info.AxisRaw == axisRaw && info.Axis == axis);
    public ButtonInfo? FindButtonMapping(KeyCode code, JoystickButton button) => buttonInfos.Find(info => info.Code == code && info.Button == button);

    public override void OnRegistered() => connectedCheckTracker = TimeTracker.Create(1, ClockType.EngineRealtime);

    public override void Update()
    {
        if (AutoCheckController && connectedCheckTracker.IsIntervalOver)
        {
            CheckController();
            connectedCheckTracker.Reset();
        }
        if (!IsConnected) return;
        ReadAxes();
        ReadButtons();
    }

    void CheckController()
    {
        var isConnected = Input.JoystickNames.Any(name => name.Length > 0);
        if (isConnected == IsConnected) return;
        IsConnected = isConnected;
        EngineConsole.Info(isConnected ? "Joystick Connected" : "Joystick Disconnected");
        GameSystem.Dispatch(isConnected ? new Connected() : new Disconnected());
    }

    // Loops by index, here and below, because message handlers may change the mappings meanwhile.
    void ReadAxes()
    {
        redirectButtons.Clear();
        for (var i = 0; i < axisInfos.Count; i++)
        {
            var info = axisInfos[i];
            var raw = info.ReadRaw();
            info.Value = Math.Abs(raw) <= info.DeadZone ? 0 : Math.Sign(raw) * (Math.Abs(raw) - info.DeadZone) / (1 - info.DeadZone);
            if (info.Value == 0) continue;
            axisInputtedMsg.Value = info.Value;
            GameSystem.Dispatch(axisInputtedMsg, info.Filter);
            if (info.PositiveButton != JoystickButton.None) redirectButtons.Add(raw > 0 ? info.PositiveButton : info.NegativeButton);
        }
    }

    /// <summary>Reports pressed and released buttons. A button with several keys is reported only once.</summary>
    void ReadButtons()
    {
        processedButtons.Clear();
        for (var i = 0; i < buttonInfos.Count; i++)
            if (buttonInfos[i] is { IsDown: false } info && IsPressed(info))
                Report(info, true, buttonDownedMsg);
        for (var i = 0; i < buttonInfos.Count; i++)
            if (buttonInfos[i] is { IsDown: true } info && !IsPressed(info))
                Report(info, false, buttonUppedMsg);
    }

    bool IsPressed(ButtonInfo info) => (info.Code != KeyCode.None && Input.GetKey(info.Code)) || redirectButtons.Contains(info.Button);

    void Report(ButtonInfo info, bool isDown, MessageBase msg)
    {
        info.IsDown = isDown;
        if (processedButtons.Contains(info.Button)) return;
        processedButtons.Add(info.Button);
        GameSystem.Dispatch(msg, info.Filter);
    }

    public sealed class ButtonInfo(KeyCode code, JoystickButton button)
    {
        public KeyCode Code => code;
        public JoystickButton Button => button;
        public bool IsDown { get; internal set; }
        internal object Filter { get; } = button;
    }

    public sealed class AxisInfo(JoystickAxisRaw axisRaw, JoystickAxis axis, JoystickButton positive, JoystickButton negative, float deadZone)
    {
        readonly string name = axisRaw.ToString();

        public JoystickAxisRaw AxisRaw => axisRaw;
        public JoystickAxis Axis => axis;
        public JoystickButton PositiveButton => positive;
        public JoystickButton NegativeButton => negative;
        public float DeadZone => deadZone;

        /// <summary>How far the axis is pushed, from -1 to 1; 0 within the dead zone.</summary>
        public float Value { get; internal set; }
        internal object Filter { get; } = axis;

        internal float ReadRaw() => axisRaw == JoystickAxisRaw.None ? 0 : Input.GetAxis(name);
    }
}
