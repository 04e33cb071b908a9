namespace Engine;

/// <summary>How a group chooses its clips. Rising takes them in turn up to the last, and starts anew after 1.5 s of silence.</summary>
public enum ClipOrder { Random, Rising }

/// <summary>Clips that can be played by the name of their node while it is active.</summary>
public sealed class SoundGroup : ScriptComponent
{
    const float Silence = 1.5f;
    readonly List<Voice> voices = [];
    int last = -1, startedIn = -1;
    float soundedAt = float.NegativeInfinity, factor = 1;

    public List<AudioClip> Clips { get; set; } = [];
    public ClipOrder Order { get; set; }
    public bool Loop { get; set; }

    /// <summary>The volume of the group, to balance it against others.</summary>
    public float Volume { get; set; } = 1;
    public string Bus { get; set; } = "";

    /// <summary>How many sounds of the group may play at a time; a further one ends the oldest.</summary>
    public int Voices { get; set; } = 4;
    public FloatRange Pitch { get; set; } = 1;

    /// <summary>A volume set by code, which multiplies the group's own.</summary>
    internal float Factor
    {
        set
        {
            factor = value;
            foreach (var voice in voices) voice.FollowGroup(Volume * factor);
        }
    }

    internal bool IsPlaying => voices.Count > 0;

    internal Voice? Play(float volume, float delay, float pan)
    {
        if (Clips.Count == 0) return null;
        // Ten pieces that fall in the same frame make one sound, not a louder one.
        if (startedIn == Time.FrameCount && voices.Count > 0) return voices[^1];
        while (voices.Count >= Math.Max(1, Voices)) voices[0].Stop();

        var clip = Clips[last = NextClip()];
        var sound = new MixedSound(clip.Samples, Sound.BusFor(Bus))
        {
            Volume = Volume * factor * volume,
            Pan = pan,
            Delay = delay,
            Loops = Loop,
            Pitch = Math.Clamp(Pitch.At(EngineRandom.ForLooks.Value), 0.1f, 4),
        };
        var voice = new Voice(this, sound, clip.Length, volume);
        voices.Add(voice);
        startedIn = Time.FrameCount;
        Mixer.Add(sound);
        return voice;
    }

    internal void Forget(Voice voice) => voices.Remove(voice);

    internal void Stop()
    {
        while (voices.Count > 0) voices[^1].Stop();
    }

    protected internal override void OnEnable()
    {
        Sound.Groups.Add(this);
        // The bus must exist before its first sound, so that muting all buses reaches it.
        Sound.BusFor(Bus);
        if (!Mixer.IsHeard) return;
        foreach (var clip in Clips) SoundPreparation.Add(clip);
    }

    /// <summary>Ends loops at once. Other sounds may ring out after their group is gone, but count as finished for whoever waits.</summary>
    protected internal override void OnDisable()
    {
        Sound.Groups.Remove(this);
        if (Loop) Stop();
        while (voices.Count > 0) voices[^1].Finish();
    }

    internal void Advance(float seconds)
    {
        if (voices.Count == 0) return;
        soundedAt = Time.UnscaledNow;
        for (var i = voices.Count - 1; i >= 0; i--)
            if (i < voices.Count)
                voices[i].Advance(seconds);
    }

    int NextClip()
    {
        if (Order == ClipOrder.Rising) return Time.UnscaledNow - soundedAt > Silence ? 0 : Math.Min(last + 1, Clips.Count - 1);
        if (Clips.Count < 2 || last < 0) return EngineRandom.ForLooks.Range(0, Clips.Count);
        // The same clip never comes twice in a row.
        return (last + EngineRandom.ForLooks.Range(1, Clips.Count)) % Clips.Count;
    }
}
