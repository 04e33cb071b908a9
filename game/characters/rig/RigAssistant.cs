namespace Varnok;

/// <summary>
/// Sits beside a skeleton in the world and handles the events of its animations. It plays their sounds and music, or passes them to a
/// receiver, together with effects and the ends of animations.
/// </summary>
public partial class RigAssistant : EngineAssistantBase
{
    public const string EVENT_SOUND = "Sound", EVENT_SOUNDSTOP = "SoundStop";
    public const string EVENT_BGM = "BGM", EVENT_BGMSTOP = "BGMStop", EVENT_BGMNEXT = "BGMNext";
    public const string EVENT_FX = "FX.";
    const string MUSIC = "PlaylistController";

    static readonly Dictionary<string, SoundEvent> soundEvents = [];
    static readonly Dictionary<string, FXEvent> fxEvents = [];

    /// <summary>The keys that a sound's event name may require: "Sound.Walk.Rain" plays only while both Walk and Rain are here.</summary>
    [RunTimeOnly] public readonly Dictionary<string, string> Conditions = [];

    /// <summary>Plays sounds and music here instead of sending messages about them.</summary>
    public bool ProcessSoundEvent;
    public bool QuerySoundEvent;
    public bool LogSoundEvent;
    public bool ProcessFXEvent;
    public bool DoNotDispatchProcessedFXEvent = true;
    public bool QueryFXEvent;
    public bool LogFXEvent;

    SkeletonAnimation? renderer;

    /// <summary>Sets who receives the messages of a node's assistant. Returns false when the node has none.</summary>
    public static bool SetReceiver(SceneNode obj, object? receiver) => SetReceiver<RigAssistant>(obj.Transform, receiver);

    protected override void OnStart()
    {
        base.OnStart();
        renderer = GetComponent<SkeletonAnimation>();
        if (renderer == null) return;
        renderer.Track.Completed += OnCompleted;
        renderer.Track.Happened += OnHappened;
    }

    protected override void OnDestroy()
    {
        if (renderer is not null)
        {
            renderer.Track.Completed -= OnCompleted;
            renderer.Track.Happened -= OnHappened;
        }
        base.OnDestroy();
    }

    void OnCompleted(TrackEntry entry)
    {
        completedMsg.AnimName = entry.Clip.Name;
        Deliver(completedMsg, entry);
    }

    void OnHappened(TrackEntry entry, ClipEvent data)
    {
        var name = data.Name;
        if (name == EVENT_SOUNDSTOP) OnSoundStop(entry, data);
        else if (name.StartsWith(EVENT_SOUND, StringComparison.Ordinal)) OnSound(entry, data);
        else if (name is EVENT_BGM or EVENT_BGMSTOP or EVENT_BGMNEXT) OnMusic(entry, data);
        else if (name.StartsWith(EVENT_FX, StringComparison.Ordinal)) OnFX(entry, data);
        else
        {
            eventMsg.EventName = name;
            Deliver(eventMsg, entry, data);
        }
    }

    void OnSound(TrackEntry entry, ClipEvent data)
    {
        if (LogSoundEvent) Log(entry, data);
        if (!soundEvents.TryGetValue(data.Name, out var sound))
            soundEvents.Add(data.Name, sound = new(data.Name, [.. Pieces(data.Name).Skip(1)]));

        if (!ProcessSoundEvent)
        {
            soundMsg.SoundEvent = sound;
            Deliver(soundMsg, entry, data);
        }
        else if (ChooseSound(sound, data.Text) is { Length: > 0 } name) Sound.PlayAt(name, Transform.Position);
    }

    /// <summary>Returns the sound to play; null or empty for none. Whoever answers the query decides, even for silence.</summary>
    string? ChooseSound(SoundEvent sound, string text)
    {
        if (!QuerySoundEvent) return sound.Filters.TrueForAll(Conditions.ContainsKey) ? text : null;
        (soundQuery.Input, soundQuery.Conditions, soundQuery.Output) = (text, Conditions, null);
        return GameSystem.Query(soundQuery) ? soundQuery.Output : text;
    }

    void OnSoundStop(TrackEntry entry, ClipEvent data)
    {
        if (LogSoundEvent) Log(entry, data);
        if (ProcessSoundEvent) Sound.Stop(data.Text);
        else Deliver(soundStopMsg, entry, data);
    }

    void OnMusic(TrackEntry entry, ClipEvent data)
    {
        if (LogSoundEvent) Log(entry, data);
        if (!ProcessSoundEvent)
        {
            Deliver(data.Name switch { EVENT_BGM => bgmMsg, EVENT_BGMSTOP => bgmStopMsg, _ => bgmNextMsg }, entry, data);
            return;
        }
        if (Sound.Controller(MUSIC) is not { } music) return;
        if (data.Name == EVENT_BGM) music.Start(data.Text);
        else if (data.Name == EVENT_BGMSTOP) music.Stop();
        else music.Next();
    }

    /// <summary>Passes on an effect; whoever gets the message or answers the query shows it.</summary>
    void OnFX(TrackEntry entry, ClipEvent data)
    {
        if (LogFXEvent) Log(entry, data);
        if (!fxEvents.TryGetValue(data.Name, out var fx))
        {
            var pieces = Pieces(data.Name);
            if (pieces.Length < 2)
            {
                EngineConsole.Error("RigAssistant.ParseFXEvent(): Bone parameter required: " + data.Name);
                return;
            }
            fxEvents.Add(data.Name, fx = new(data.Name, pieces[1], [.. pieces.Skip(2)]));
        }
        if (ProcessFXEvent && QueryFXEvent)
        {
            (fxQuery.Input, fxQuery.Conditions, fxQuery.Output) = (data.Text, Conditions, null);
            GameSystem.Query(fxQuery);
        }
        if (ProcessFXEvent && DoNotDispatchProcessedFXEvent) return;
        (fxMsg.FxEvent, fxMsg.IsProcessed) = (fx, ProcessFXEvent);
        Deliver(fxMsg, entry, data);
    }

    void Deliver(EntryMessage msg, TrackEntry entry, ClipEvent? data = null)
    {
        msg.Entry = entry;
        if (msg is EventMessage withEvent) withEvent.Event = data!;
        Deliver(msg);
        msg.Entry = null!;
    }

    void Log(TrackEntry entry, ClipEvent data) =>
        EngineConsole.Info($"RigAssistant({Node.Name}): {data.Name} / {data.Text} / {data.Value} / {entry.Clip.Name} / {entry.ClipTime}");

    static string[] Pieces(string eventName) => eventName.Split('.', StringSplitOptions.RemoveEmptyEntries);
}
