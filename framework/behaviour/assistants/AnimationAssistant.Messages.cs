namespace Quorin;

public partial class AnimationAssistant
{
    static readonly EventHappened eventMsg = new();
    static readonly SoundHappened soundMsg = new();
    static readonly SoundStopHappened soundStopMsg = new();
    static readonly BGMHappened bgmMsg = new();
    static readonly BGMStopHappened bgmStopMsg = new();
    static readonly BGMNextHappened bgmNextMsg = new();
    static readonly FXHappened fxMsg = new();
    static readonly FXQuery fxQuery = new();

    /// <summary>A sound that a clip asks for by the text "Name.filter.filter".</summary>
    public sealed record SoundEvent(string RawData, string SoundName, IReadOnlyList<string> Filters);

    /// <summary>An effect that a clip asks for by the text "Name.child.filter.filter".</summary>
    public sealed record FXEvent(string RawData, string FxName, string? Child, IReadOnlyList<string> Filters);

    /// <summary>Implemented by a registered module that plays the sounds and the music of clips.</summary>
    public interface ISoundProcessor
    {
        void HandleSound(AnimationEvent e, SoundEvent soundEvent, Transform tr, Dictionary<string, string> conditions);
        void HandleSoundStop(AnimationEvent e);
        void HandleBGM(AnimationEvent e);
        void HandleBGMStop(AnimationEvent e);
        void HandleBGMNext(AnimationEvent e);
    }

    public abstract class EventBase : MessageBase
    {
        public AnimationEvent Event = null!;
        public SceneNode SceneNode = null!;
    }

    public class EventHappened : EventBase;
    public class SoundStopHappened : EventBase;
    public class BGMHappened : EventBase;
    public class BGMStopHappened : EventBase;
    public class BGMNextHappened : EventBase;

    public class SoundHappened : EventBase
    {
        public SoundEvent SoundEvent = null!;
    }

    public class FXHappened : EventBase
    {
        public FXEvent FxEvent = null!;
    }

    /// <summary>Asks which name to use instead of the one in a clip, given the assistant's conditions.</summary>
    public abstract class NameQuery : QueryBase
    {
        public string Input = "";
        public Dictionary<string, string> Conditions = null!;
        public string? Output;

        /// <summary>Sends the query and returns the answer, which may be empty; the original name when nobody answers.</summary>
        public string? Ask(string name, Dictionary<string, string> conditions)
        {
            Input = name;
            Conditions = conditions;
            Output = null;
            return Query() ? Output : name;
        }
    }

    public class FXQuery : NameQuery;
}
