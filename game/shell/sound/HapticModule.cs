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

/// <summary>Lets the phone tremble.</summary>
public class HapticModule : Module
{
    /// <summary>Desktops do not tremble.</summary>
    public static void TriggerHaptic(HapticType hapticType, float delay) { }
}
