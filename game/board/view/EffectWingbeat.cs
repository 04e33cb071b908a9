namespace Varnok;

/// <summary>Lets a pair of wings beat by making the node narrow and wide again.</summary>
public class EffectWingbeat : ScriptComponent
{
    const float BEATS_A_SECOND = 6, NARROWEST = 0.35f;

    float time;

    protected override void OnEnable() => time = 0;

    protected override void OnUpdate()
    {
        time += Time.Delta;
        var spread = Math.Abs(MathF.Cos(time * BEATS_A_SECOND * MathF.PI));
        Transform.LocalScale = new(EngineMath.Lerp(NARROWEST, 1, spread), 1, 1);
    }
}
