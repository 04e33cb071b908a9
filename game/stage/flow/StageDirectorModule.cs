namespace Varnok;

/// <summary>Leads a play from its entrance to its end.</summary>
public class StageDirectorModule : Module
{
    static readonly PlayVoiceCall playVoiceCall = new();

    public class PlayVoiceCall : MessageBase
    {
        public string VoiceName = "";
        public float Delay;
        public bool Force, Stoppable;
        public float MuteStoppable;
    }

    /// <summary>The entrance is over.</summary>
    public class StageEntered : MessageBase;

    public class SceneIndexChanged : MessageBase
    {
        public int SceneIndex;
    }

    public class NextSceneCall : MessageBase;

    /// <summary>A line of the partner's, such as "Wow".</summary>
    public static void PlayVoice(string voiceName, float delay, bool force, bool stoppable, float muteStoppable)
    {
        (playVoiceCall.VoiceName, playVoiceCall.Delay, playVoiceCall.Force) = (voiceName, delay, force);
        (playVoiceCall.Stoppable, playVoiceCall.MuteStoppable) = (stoppable, muteStoppable);
        playVoiceCall.Dispatch();
    }
}
