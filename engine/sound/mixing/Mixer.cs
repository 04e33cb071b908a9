namespace Engine;

/// <summary>Mixes all sounds into one stereo stream. The sound device asks for it on a thread of its own; tests ask by hand.</summary>
internal static class Mixer
{
    public const int Rate = 44100;

    /// <summary>How fast everything goes silent and comes back: over some 50 ms, as a sudden change would click.</summary>
    const float LevelStep = 1 / (0.05f * Rate * 2);

    static readonly Lock Guard = new();
    static readonly List<MixedSound> Sounds = [];
    static readonly List<MixBus> Buses = [];
    static SoundSnapshot? snapshot;
    static float level = 1;

    /// <summary>Whether somebody takes the stream, so that clips should be decoded before they are needed.</summary>
    public static bool IsHeard { get; set; }

    /// <summary>Whether everything is silent, although it plays on.</summary>
    public static bool IsSilenced { get; set; }

    /// <summary>Plays a sound. When nobody takes the stream, the sound is dropped, as it would stay in the list for ever.</summary>
    public static void Add(MixedSound sound)
    {
        if (!IsHeard) return;
        lock (Guard) Sounds.Add(sound);
    }

    /// <summary>Drops the effects of a time in which nobody took the stream, as they would all sound at once now.</summary>
    public static void DropMissed()
    {
        lock (Guard) Sounds.RemoveAll(static sound => sound.IsEffectToCome);
    }

    public static MixBus AddBus(SoundBus shown)
    {
        var bus = new MixBus(shown);
        lock (Guard)
        {
            bus.Follow(SettingFor(bus), 0);
            Buses.Add(bus);
        }
        return bus;
    }

    public static void Follow(SoundSnapshot next, float seconds)
    {
        lock (Guard)
        {
            snapshot = next;
            foreach (var bus in Buses) bus.Follow(SettingFor(bus), seconds);
        }
    }

    /// <param name="stereo">The samples to fill, for the left and right side in turn.</param>
    /// <param name="waits">Whether to wait for clips that are still being decoded; never on the sound device's thread.</param>
    public static void Mix(Span<float> stereo, bool waits = false)
    {
        stereo.Clear();
        lock (Guard)
        {
            foreach (var bus in Buses)
            {
                var sum = bus.Clear(stereo.Length);
                foreach (var sound in Sounds)
                    if (sound.Bus == bus)
                        sound.AddTo(sum, waits);
                bus.AddTo(stereo);
            }
            Sounds.RemoveAll(static sound => sound.IsOver);
        }
        var step = IsSilenced ? -LevelStep : LevelStep;
        foreach (ref var value in stereo)
        {
            level = Math.Clamp(level + step, 0, 1);
            value = Soften(value) * level;
        }
    }

    /// <summary>Rounds off very loud moments, which would crackle if they were cut.</summary>
    static float Soften(float value)
    {
        var size = MathF.Abs(value);
        return size <= 0.8f ? value : MathF.CopySign(0.8f + 0.2f * MathF.Tanh((size - 0.8f) / 0.2f), value);
    }

    static BusSetting? SettingFor(MixBus bus) =>
        snapshot?.Buses.Find(setting => setting.Name.Equals(bus.Shown.Name, StringComparison.OrdinalIgnoreCase));

    public static void Clear()
    {
        lock (Guard)
        {
            Sounds.Clear();
            Buses.Clear();
            snapshot = null;
            IsSilenced = false;
            level = 1;
        }
    }
}
