using System.Collections;

namespace Varnok;

/// <summary>Lets a bomb that is about to go off swell and turn red, twice a second.</summary>
public class BeforeExplosionAnimation : LoopAnimation
{
    static readonly Vector3 red = new(1, 0, 0);

    protected override IEnumerator OnStart()
    {
        UseScale = UseColor = true;
        for (var start = Time.Now; IsLooping;)
        {
            var heat = EngineMath.PingPong(4 * (Time.Now - start), 1);
            Scale = Uniform(1, 1.2f, Easing.QuartIn(heat));
            Color = Between(Vector3.One, red, Easing.SineIn(heat));
            yield return WaitFor.Update();
        }
    }
}
