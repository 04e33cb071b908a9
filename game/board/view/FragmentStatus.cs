namespace Varnok;

/// <summary>On the top node of a fragment template: how its pieces fly.</summary>
public class FragmentStatus : EngineComponent
{
    /// <summary>The blow lands up to this far from the middle.</summary>
    public float RandomHitRange { get; set; } = 0.2f;
    public float CrashPower { get; set; } = 5;
    public float PowerRandomize { get; set; } = 1.5f;

    /// <summary>How far the blow is felt.</summary>
    public float PowerApplyRadius { get; set; } = 1.5f;

    /// <summary>Speed that is lost each second.</summary>
    public float PowerResist { get; set; } = 1;

    /// <summary>Radians to either side.</summary>
    public float DirectionRandomize { get; set; } = 20;
    public float GravityAcceleration { get; set; } = 9.8f;
    public float MinRotatoryPower { get; set; } = 2;
    public float MaxRotatoryPower { get; set; } = 4;
    public float RotatoryPowerReduce { get; set; } = 10;

    /// <summary>Seconds in which a piece grows.</summary>
    public float MinScalingTime { get; set; } = 1;
    public float MaxScalingTime { get; set; } = 1.5f;
    public float MinTargetScale { get; set; } = 1;
    public float MaxTargetScale { get; set; } = 2;
    public Easing.Equation Easing { get; set; }

    /// <summary>Seconds until the pieces begin to fade.</summary>
    public float DisappearStart { get; set; } = 0.5f;
    public float MinLife { get; set; } = 1;
    public float MaxLife { get; set; } = 1.5f;

    /// <summary>An effect below FX/Template that plays with the burst.</summary>
    public string FXTemplateName { get; set; } = "";
    public float FXPositionX { get; set; }
    public float FXPositionY { get; set; }
    public float FXPositionZ { get; set; }
}
