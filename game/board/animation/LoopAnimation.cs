using System.Collections;

namespace Varnok;

/// <summary>An animation that repeats until it is stopped.</summary>
public abstract class LoopAnimation : TileAnimation
{
    public bool IsLooping { get; private set; }

    public void Stop() => IsLooping = false;

    protected sealed override IEnumerator Start()
    {
        IsLooping = true;
        yield return OnStart();
    }

    /// <summary>Runs the animation, and ends once <see cref="IsLooping"/> is false.</summary>
    protected abstract IEnumerator OnStart();
}
