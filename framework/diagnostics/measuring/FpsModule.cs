namespace Quorin;

/// <summary>Frames per second, measured once a second.</summary>
public class FpsModule : Module
{
    const float INTERVAL = 1;

    float lastMeasureTime;

    public float ElapsedTime { get; private set; }
    public int Frames { get; private set; }
    public float Fps { get; private set; }

    /// <summary>Only in the update that measured anew.</summary>
    public bool FpsChanged { get; private set; }

    public override void Update()
    {
        Frames++;
        var elapsed = Time.SinceStartup - lastMeasureTime;
        FpsChanged = elapsed >= INTERVAL;
        if (!FpsChanged) return;
        (ElapsedTime, Fps) = (elapsed, Frames / elapsed);
        (lastMeasureTime, Frames) = (Time.SinceStartup, 0);
    }
}
