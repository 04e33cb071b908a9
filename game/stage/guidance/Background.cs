namespace Varnok;

/// <summary>What lies behind the pieces: cell plates, hints, and a flash where a bomb hits.</summary>
public class Background : ResettableEntity
{
    public void StartRecommend(IEnumerable<PointI> cells) { }
    public void StopRecommend() { }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
