namespace Quorin;

/// <summary>
/// Receives the events of the clips on its node; each event names one of these methods as its function. Sounds and music go to the
/// <see cref="ISoundProcessor"/>, everything else is sent as messages.
/// </summary>
public partial class AnimationAssistant : EngineAssistantBase
{
    static readonly Dictionary<string, SoundEvent> soundEvents = [];
    static readonly Dictionary<string, FXEvent> fxEvents = [];

    /// <summary>Whether the <see cref="ISoundProcessor"/> plays sounds and music; otherwise they are sent as messages, too.</summary>
    public bool ProcessSoundEvent = true;
    public bool LogSoundEvent;
    public bool ProcessFXEvent = true;
    public bool DoNotDispatchProcessedFXEvent = true;

    /// <summary>Whether an <see cref="FXQuery"/> decides about each effect, instead of its filters.</summary>
    public bool QueryFXEvent;
    public bool LogFXEvent;

    ISoundProcessor? soundProcessor;

    /// <summary>Set by game code. An effect with filters plays only when every filter is a key in here.</summary>
    public Dictionary<string, string> Conditions { get; } = [];

    ISoundProcessor? Processor => ProcessSoundEvent ? soundProcessor : null;

    public static bool SetReceiver(SceneNode node, object? receiver) => SetReceiver(node.Transform, receiver);
    public static bool SetReceiver(Component component, object? receiver) => SetReceiver<AnimationAssistant>(component, receiver);

    public static bool ContainAllFilters(Dictionary<string, string> conditions, IReadOnlyList<string> filters)
    {
        for (var i = 0; i < filters.Count; i++)
            if (!conditions.ContainsKey(filters[i]))
                return false;
        return true;
    }

    public void Event_General(AnimationEvent e) => Send(eventMsg, e);

    public void Event_Sound(AnimationEvent e)
    {
        if (LogSoundEvent) LogEvent(e);
        var soundEvent = ParseSoundEvent(e);
        if (Processor is { } processor)
        {
            processor.HandleSound(e, soundEvent, Transform, Conditions);
            return;
        }
        soundMsg.SoundEvent = soundEvent;
        Send(soundMsg, e);
    }

    public void Event_SoundStop(AnimationEvent e) => Process(e, soundStopMsg, static (processor, e) => processor.HandleSoundStop(e));
    public void Event_BGM(AnimationEvent e) => Process(e, bgmMsg, static (processor, e) => processor.HandleBGM(e));
    public void Event_BGMStop(AnimationEvent e) => Process(e, bgmStopMsg, static (processor, e) => processor.HandleBGMStop(e));
    public void Event_BGMNext(AnimationEvent e) => Process(e, bgmNextMsg, static (processor, e) => processor.HandleBGMNext(e));

    public void Event_FX(AnimationEvent e)
    {
        if (LogFXEvent) LogEvent(e);
        var fxEvent = ParseFXEvent(e);
        if (ProcessFXEvent) HandleFX(e, fxEvent);
        if (ProcessFXEvent && DoNotDispatchProcessedFXEvent) return;
        fxMsg.FxEvent = fxEvent;
        Send(fxMsg, e);
    }

    public void HandleFX(AnimationEvent e, FXEvent fxEvent)
    {
        if (!QueryFXEvent && !ContainAllFilters(Conditions, fxEvent.Filters)) return;
        var fxName = QueryFXEvent ? fxQuery.Ask(fxEvent.FxName, Conditions) : fxEvent.FxName;
        if (!fxName.IsNullOrEmpty()) PlayFX(fxName, fxEvent);
    }

    /// <summary>Shows an effect. The framework has none, so a subclass must do it.</summary>
    public virtual void PlayFX(string fxName, FXEvent fxEvent) { }

    /// <summary>Parses the event's text. Each text is parsed once for all assistants.</summary>
    public SoundEvent ParseSoundEvent(AnimationEvent e)
    {
        if (soundEvents.TryGetValue(e.Text, out var known)) return known;
        var pieces = Split(e.Text, nameof(ParseSoundEvent));
        return soundEvents[e.Text] = new SoundEvent(e.Text, SoundName: pieces[0], Filters: pieces[1..]);
    }

    /// <inheritdoc cref="ParseSoundEvent"/>
    public FXEvent ParseFXEvent(AnimationEvent e)
    {
        if (fxEvents.TryGetValue(e.Text, out var known)) return known;
        var pieces = Split(e.Text, nameof(ParseFXEvent));
        return fxEvents[e.Text] = new FXEvent(e.Text, FxName: pieces[0], Child: pieces.ElementAtOrDefault(1), Filters: [.. pieces.Skip(2)]);
    }

    public void LogEvent(AnimationEvent e)
    {
        var clipName = e.Clip?.Name;
        var state = e.State?.FullHash.ToString() ?? clipName;
        EngineConsole.Info($"AnimationAssistant({Name}): {state}{e.Text} / {e.Float} / {e.Int} / {clipName} / {e.Time}");
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!ProcessSoundEvent) return;
        soundProcessor = GameSystem.TypeCatalog.GetInstance<ISoundProcessor>();
        if (soundProcessor != null) return;
        EngineConsole.Warning("AnimationAssistant.Start(): No ISoundProcessor found.");
        ProcessSoundEvent = false;
    }

    void Process(AnimationEvent e, EventBase msg, Action<ISoundProcessor, AnimationEvent> handle)
    {
        if (LogSoundEvent) LogEvent(e);
        if (Processor is { } processor) handle(processor, e);
        else Send(msg, e);
    }

    void Send(EventBase msg, AnimationEvent e)
    {
        msg.Event = e;
        msg.SceneNode = Node;
        Deliver(msg);
        msg.Event = null!;
        msg.SceneNode = null!;
    }

    /// <summary>Splits a text at its dots; always returns at least one piece.</summary>
    string[] Split(string text, string parser)
    {
        var pieces = text.Split(Separator.DOT_SEPARATORS, StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length > 0) return pieces;
        EngineConsole.Error($"AnimationAssistant.{parser}(): Parse Error: {Name} / {text}");
        return ["ParseError: " + text];
    }
}
