using System.Collections;

namespace Varnok;

/// <summary>The partner comments on the play, one line at a time.</summary>
public partial class StageDirectorModule
{
    static readonly PlayVoiceCall playVoiceCall = new();

    // They outlive a play: a voice may still speak when the next one begins.
    static string lastVoice = "";
    static float quietUntil;

    public class PlayVoiceCall : MessageBase
    {
        public string VoiceName = "";
        public float Delay;
        public bool Force, Stoppable;
        public float MuteStoppable;
    }

    /// <summary>While set, the partner speaks forced lines only.</summary>
    public bool VoiceMute { get; set; }

    /// <summary>Lets the partner speak a line, such as "Wow".</summary>
    /// <param name="force">Also when the play is over.</param>
    /// <param name="stoppable">Gives way to the next line, and is left out while a more important one speaks.</param>
    /// <param name="muteStoppable">For how many seconds this is a more important one.</param>
    public static void PlayVoice(string voiceName, float delay = 0, bool force = false, bool stoppable = true, float muteStoppable = 0)
    {
        playVoiceCall.VoiceName = voiceName;
        playVoiceCall.Delay = delay;
        playVoiceCall.Force = force;
        playVoiceCall.Stoppable = stoppable;
        playVoiceCall.MuteStoppable = muteStoppable;
        playVoiceCall.Dispatch();
    }

    [Handler]
    IEnumerator Handler(PlayVoiceCall msg)
    {
        var (voice, isStoppable, mute) = ($"Vox_{stageData.PlayInfo.Partner}_{msg.VoiceName}", msg.Stoppable, msg.MuteStoppable);
        if (Scouter.IsActive()) yield break;
        if (VoiceMute && !msg.Force)
        {
            EngineConsole.Info("Skip " + voice);
            yield break;
        }
        if (isStoppable && Time.Now < quietUntil) yield break;
        if (msg.Delay > 0) yield return WaitFor.GameSeconds(msg.Delay);
        if (lastVoice.Length > 0) SoundModule.StopSound(lastVoice);
        lastVoice = isStoppable ? voice : "";
        if (mute > 0) quietUntil = Time.Now + mute;
        SoundModule.PlaySound(voice);
    }
}
