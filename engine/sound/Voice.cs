namespace Engine;

/// <summary>One sound that plays. It ends by the engine's clock, even on a machine without sound.</summary>
public sealed class Voice
{
    readonly SoundGroup group;
    readonly MixedSound sound;
    readonly float ownVolume;
    double left;

    internal Voice(SoundGroup group, MixedSound sound, float length, float ownVolume)
    {
        (this.group, this.sound, this.ownVolume, IsPlaying) = (group, sound, ownVolume, true);
        left = sound.Loops ? double.PositiveInfinity : sound.Delay + length / sound.Pitch;
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Raised once when the sound ends, also by <see cref="Stop"/>.</summary>
    public event Action? Finished;

    public void Stop()
    {
        sound.End();
        Finish();
    }

    internal void FollowGroup(float volume) => sound.Volume = volume * ownVolume;

    internal void Advance(float seconds)
    {
        left -= seconds;
        if (left <= 0) Finish();
    }

    internal void Finish()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        group.Forget(this);
        Finished?.Invoke();
    }
}
