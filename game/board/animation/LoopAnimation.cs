using System.Collections;

namespace Varnok;

/// <summary>Goes on until it is stopped.</summary>
public abstract class LoopAnimation : TileAnimation
{
    public bool IsLooping { get; private set; }

    public void Stop() => IsLooping = false;

    protected sealed override IEnumerator Start()
    {
        IsLooping = true;
        yield return OnStart();
    }

    /// <summary>Asks in every step whether it still loops.</summary>
    protected abstract IEnumerator OnStart();
}
