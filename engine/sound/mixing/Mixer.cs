namespace Engine;

/// <summary>Makes one stereo stream of all that sounds. The device pulls it on a thread of its own; tests pull it by hand.</summary>
internal static class Mixer
{
    public const int Rate = 44100;

    /// <summary>Silence comes and goes over some 50 ms: a sudden cut would click.</summary>
    const float LevelStep = 1 / (0.05f * Rate * 2);

    static readonly Lock Guard = new();
    static readonly List<MixedSound> Sounds = [];
    static readonly List<MixBus> Buses = [];
    static SoundSnapshot? snapshot;
    static float level = 1;

    /// <summary>Somebody pulls the stream: clips are decoded before they are needed.</summary>
    public static bool IsHeard { get; set; }

    /// <summary>Everything plays on, but nothing is heard.</summary>
    public static bool IsSilenced { get; set; }

    /// <summary>Lets a sound play. Where nobody hears, it is dropped: nothing would ever take it out again.</summary>
    public static void Add(MixedSound sound)
    {
        if (!IsHeard) return;
        lock (Guard) Sounds.Add(sound);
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

    /// <param name="stereo">Left and right in turn; overwritten.</param>
    /// <param name="waits">For clips that are still being decoded. Never on the device's thread.</param>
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

    /// <summary>Loud moments are rounded instead of cut.</summary>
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
