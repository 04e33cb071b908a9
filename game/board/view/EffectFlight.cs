namespace Varnok;

/// <summary>Moves a part of an effect away in a straight line, from the start each time the effect is shown.</summary>
public class EffectFlight : ScriptComponent
{
    /// <summary>The speed in units per second, before the effect itself is scaled or turned.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Seconds before the part starts to move.</summary>
    public float Delay { get; set; }

    float time;

    protected override void OnEnable()
    {
        time = 0;
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnUpdate()
    {
        time += Time.Delta;
        Transform.LocalPosition = new(Velocity * Math.Max(0, time - Delay), 0);
    }
}
