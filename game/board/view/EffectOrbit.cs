namespace Varnok;

/// <summary>Lets the children of a node circle around it, faster and faster; they first move apart and meet again at the end.</summary>
public class EffectOrbit : ScriptComponent
{
    const float WIDEST = 1.3f;

    public float Seconds { get; set; } = 1;
    public float Turns { get; set; } = 1;

    float time;

    protected override void OnEnable()
    {
        time = 0;
        Place();
    }

    protected override void OnUpdate()
    {
        time += Time.Delta;
        Place();
    }

    void Place()
    {
        var rate = Math.Min(time / Seconds, 1);
        var radius = WIDEST * MathF.Sin(MathF.Sqrt(rate) * MathF.PI);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var angle = MathF.Tau * (Turns * rate * rate + (float)i / Transform.ChildCount);
            Transform.GetChild(i).LocalPosition = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * radius;
        }
    }
}
