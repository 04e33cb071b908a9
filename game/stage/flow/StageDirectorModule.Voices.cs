using System.Collections;

namespace Varnok;

// The part of the director that lets the partner comment on the game, one line at a time.
public partial class StageDirectorModule
{
    static readonly PlayVoiceCall playVoiceCall = new();

    // These are kept between stages, because a line may still be heard when the next stage begins.
    static string lastVoice = "";
    static float quietUntil;

    public class PlayVoiceCall : MessageBase
    {
        public string VoiceName = "";
        public float Delay;
        public bool Force, Stoppable;
        public float MuteStoppable;
    }

    /// <summary>Whether the partner speaks only forced lines.</summary>
    public bool VoiceMute { get; set; }

    /// <summary>Lets the partner speak a line, such as "Wow".</summary>
    /// <param name="force">Speaks the line even when the stage is over.</param>
    /// <param name="stoppable">Whether the next line may interrupt this one. It is left out while a more important line is spoken.</param>
    /// <param name="muteStoppable">The seconds for which this line counts as a more important one.</param>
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
