/*
 * Pairs a playing flag with an event; Finish raises the event without touching IsPlaying.
 */
namespace Engine;

/// <summary>One sound that plays.</summary>
public sealed class Voice
{
    public bool IsPlaying { get; internal set; }
    public event Action? Finished;

    public void Stop() => throw new NotImplementedException();
    internal void Finish() => Finished?.Invoke();
}
