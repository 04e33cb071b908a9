namespace Quorin;

/// <summary>Measures the frames per second, once a second.</summary>
public class FpsModule : Module
{
    const float INTERVAL = 1;

    float lastMeasureTime;

    public float ElapsedTime { get; private set; }
    public int Frames { get; private set; }
    public float Fps { get; private set; }

    /// <summary>True only in the update in which there is a new measurement.</summary>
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
