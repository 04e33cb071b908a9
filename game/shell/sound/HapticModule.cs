using System.Collections;

namespace Varnok;

public enum HapticType
{
    None,
    Selection,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    Success,
    Failure,
    Warning,
    UI,
    StageDefault,
    DeployBomb,
    ExplodeBomb,
}

/// <summary>Makes the device vibrate, at most once per frame. The settings hide the option on devices that can't.</summary>
public class HapticModule : Module
{
    static bool isInitialized, isAvailable;

    public static bool HapticSupportStatus { get; private set; }

    /// <summary>Whether the player has switched vibration off.</summary>
    public static bool HapticMuteStatus
    {
        get => BasicStorage.HapticMute;
        set
        {
            BasicStorage.HapticMute = value;
            StorageModule.Save<BasicStorage>();
        }
    }

    public static bool IsHapticSupported() => Device.SupportsVibration;

    public static void TriggerHaptic(HapticType hapticType, float delay)
    {
        if (!isInitialized || !isAvailable || !HapticSupportStatus || HapticMuteStatus) return;
        if (delay > 0) Chore.Execute(ExecuteLater, hapticType, delay);
        else ExecuteHaptic(hapticType);
    }

    /// <summary>Vibrates once. No platform supports it so far, so this only notes that the frame's vibration is used up.</summary>
    public static void ExecuteHaptic(HapticType hapticType)
    {
        if (!Enum.IsDefined(hapticType)) LogSystem.Warning("동작이 정의되지 않은 햅틱입니다. HapticType=" + hapticType);
        else if (hapticType != HapticType.None) isAvailable = false;
    }

    public override void OnRegistered()
    {
        HapticSupportStatus = IsHapticSupported();
        isInitialized = true;
    }

    public override void Update() => isAvailable = true;

    static IEnumerator ExecuteLater(HapticType hapticType, float delay)
    {
        yield return WaitFor.GameSeconds(delay);
        ExecuteHaptic(hapticType);
    }

    [Handler]
    void Handler(InputAssistant.Clicked msg)
    {
        // The developers' page that tries out kinds of vibration must not add one of its own.
        var isCommand = msg.SceneNode && msg.SceneNode.Name.Contains(DebugMenuCanvasController.COMMAND_BUTTON);
        if (isCommand && GameSystem.FindModule<DebugMenuCanvasController>()?.GetSelectedTabName() == "Varnok Haptic") return;
        TriggerHaptic(HapticType.UI, 0);
    }
}
