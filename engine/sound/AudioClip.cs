namespace Engine;

/// <summary>A recorded sound, decoded when it is first heard.</summary>
public sealed class AudioClip : EngineObject
{
    /// <summary>The length in seconds up to which decoded sounds are kept in memory; longer ones are songs.</summary>
    const float LongestHeld = 20;

    static readonly SoundFormat Nothing = new(1, Mixer.Rate, 0);

    SoundSamples? samples;
    WeakReference<SoundSamples>? longSamples;
    SoundFormat? format;

    /// <summary>The sound file, read on another thread, as each place loads dozens of sounds at once; null when it can't be read.</summary>
    readonly Task<LoadedFile?> reading;

    internal AudioClip(Task<LoadedFile?> reading) => this.reading = reading;

    /// <summary>The length of the sound in seconds.</summary>
    public float Length => (float)Format.Frames / Format.Rate;

    /// <summary>The decoded sound. Songs are held only while they play, as each takes some fifteen megabytes.</summary>
    internal SoundSamples Samples
    {
        get
        {
            if (samples != null) return samples;
            if (longSamples != null && longSamples.TryGetTarget(out var held)) return held;
            var fresh = new SoundSamples(File?.Name ?? Name, File?.Bytes ?? [], Format);
            if (Length > LongestHeld) longSamples = new(fresh);
            else samples = fresh;
            return fresh;
        }
    }

    LoadedFile? File => reading.GetAwaiter().GetResult();

    SoundFormat Format
    {
        get
        {
            if (format is { } known) return known;
            var read = SoundFormat.Read(File?.Bytes ?? []);
            if (read == null) EngineConsole.Error($"{File?.Name ?? Name} is no sound that can be played");
            return (format = read ?? Nothing).Value;
        }
    }
}
