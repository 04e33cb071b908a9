namespace Varnok;

/// <summary>Lets a part of an effect fly off by itself each time the effect is shown.</summary>
public class EffectFlight : ScriptComponent
{
    /// <summary>Units a second, as the effect is made.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Seconds before it starts.</summary>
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
