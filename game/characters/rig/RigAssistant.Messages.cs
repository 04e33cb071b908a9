namespace Varnok;

public partial class RigAssistant
{
    static readonly AnimationCompleted completedMsg = new();
    static readonly EventHappened eventMsg = new();
    static readonly SoundHappened soundMsg = new();
    static readonly SoundStopHappened soundStopMsg = new();
    static readonly BGMHappened bgmMsg = new();
    static readonly BGMStopHappened bgmStopMsg = new();
    static readonly BGMNextHappened bgmNextMsg = new();
    static readonly FXHappened fxMsg = new();
    static readonly SoundQuery soundQuery = new();
    static readonly FXQuery fxQuery = new();

    /// <summary>The name of an event, split into its parts.</summary>
    public sealed record SoundEvent(string FullName, List<string> Filters);

    /// <inheritdoc cref="SoundEvent"/>
    public sealed record FXEvent(string FullName, string Bone, List<string> Filters);

    /// <summary>The base of messages about an animation. Handlers must not keep them, as they are reused.</summary>
    public abstract class EntryMessage : MessageBase
    {
        public TrackEntry Entry = null!;
    }

    public abstract class EventMessage : EntryMessage
    {
        public ClipEvent Event = null!;
    }

    public class AnimationCompleted : EntryMessage
    {
        public string AnimName = "";
    }

    /// <summary>Sent for events other than sounds, music and effects.</summary>
    public class EventHappened : EventMessage
    {
        public string EventName = "";
    }

    public class SoundHappened : EventMessage
    {
        public SoundEvent SoundEvent = null!;
    }

    public class SoundStopHappened : EventMessage;
    public class BGMHappened : EventMessage;
    public class BGMStopHappened : EventMessage;
    public class BGMNextHappened : EventMessage;

    public class FXHappened : EventMessage
    {
        public FXEvent FxEvent = null!;
        public bool IsProcessed;
    }

    /// <summary>Asks which sound an event plays. An answer without a sound means silence.</summary>
    public class SoundQuery : QueryBase
    {
        public string Input = "";
        public Dictionary<string, string> Conditions = null!;
        public string? Output;
    }

    public class FXQuery : QueryBase
    {
        public string Input = "";
        public Dictionary<string, string> Conditions = null!;
        public string? Output;
    }
}
