namespace Engine;

/// <summary>Moves a number in game time and ends exactly on its target.</summary>
public sealed class Tween : IAnimated
{
    readonly float from, to, seconds, delay;
    readonly Func<float, float>? ease;
    readonly Action<float> apply;
    double elapsed;
    bool started;

    Tween(float from, float to, float seconds, Func<float, float>? ease, Action<float> apply, float delay) =>
        (this.from, this.to, this.seconds, this.ease, this.apply, this.delay) = (from, to, seconds, ease, apply, delay);

    public Action? Completed { get; set; }
    public bool IsDone { get; private set; }

    /// <summary>Starts to move a number, with the next animation step or after the delay. Without an easing it moves evenly.</summary>
    public static Tween Run(float from, float to, float seconds, Func<float, float>? ease, Action<float> apply, float delay = 0)
    {
        var tween = new Tween(from, to, seconds, ease, apply, delay);
        AnimationUpdates.Add(tween);
        return tween;
    }

    /// <summary>Ends the tween without <see cref="Completed"/>.</summary>
    public void Kill()
    {
        if (IsDone) return;
        IsDone = true;
        AnimationUpdates.Remove(this);
    }

    void IAnimated.Advance()
    {
        // The first step shows the starting value, so the frame before it doesn't count.
        if (started) elapsed += Time.Delta;
        started = true;
        var passed = elapsed - delay;
        if (passed < 0) return;
        if (passed < seconds)
        {
            var progress = (float)(passed / seconds);
            apply(EngineMath.LerpUnclamped(from, to, ease?.Invoke(progress) ?? progress));
            return;
        }
        Kill();
        apply(to);
        Completed?.Invoke();
    }
}
