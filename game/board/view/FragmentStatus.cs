namespace Varnok;

/// <summary>Sits on the top node of a debris template and says how its pieces fly apart.</summary>
public class FragmentStatus : EngineComponent
{
    /// <summary>How far from the middle the hit may be that pushes the pieces away.</summary>
    public float RandomHitRange { get; set; } = 0.2f;
    public float CrashPower { get; set; } = 5;
    public float PowerRandomize { get; set; } = 1.5f;

    /// <summary>How far away from the hit pieces are still pushed.</summary>
    public float PowerApplyRadius { get; set; } = 1.5f;

    /// <summary>The speed that a piece loses each second.</summary>
    public float PowerResist { get; set; } = 1;

    /// <summary>By how much the direction of a piece may differ to either side, in radians.</summary>
    public float DirectionRandomize { get; set; } = 20;
    public float GravityAcceleration { get; set; } = 9.8f;
    public float MinRotatoryPower { get; set; } = 2;
    public float MaxRotatoryPower { get; set; } = 4;
    public float RotatoryPowerReduce { get; set; } = 10;

    /// <summary>The shortest time in which a piece changes its size, in seconds.</summary>
    public float MinScalingTime { get; set; } = 1;
    public float MaxScalingTime { get; set; } = 1.5f;
    public float MinTargetScale { get; set; } = 1;
    public float MaxTargetScale { get; set; } = 2;
    public Easing.Equation Easing { get; set; }

    /// <summary>Seconds until the pieces begin to fade.</summary>
    public float DisappearStart { get; set; } = 0.5f;
    public float MinLife { get; set; } = 1;
    public float MaxLife { get; set; } = 1.5f;

    /// <summary>The name of an effect below FX/Template that is played with the debris; empty for none.</summary>
    public string FXTemplateName { get; set; } = "";
    public float FXPositionX { get; set; }
    public float FXPositionY { get; set; }
    public float FXPositionZ { get; set; }
}
