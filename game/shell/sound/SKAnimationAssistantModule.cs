namespace Varnok;

/// <summary>Plays the sounds and music that animation events name, for every <see cref="AnimationAssistant"/> started after it.</summary>
public class SKAnimationAssistantModule : Module, AnimationAssistant.ISoundProcessor
{
    readonly SoundQuery soundQuery = new();

    /// <summary>Asks which sound to play; an empty answer means silence.</summary>
    public class SoundQuery : AnimationAssistant.NameQuery;

    /// <summary>Whether to ask with a <see cref="SoundQuery"/> for each sound, instead of testing the sound's conditions.</summary>
    public bool QuerySoundEvent { get; set; }

    static PlaylistController? Controller => SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME);

    public void HandleSound(AnimationEvent e, AnimationAssistant.SoundEvent soundEvent, Transform tr, Dictionary<string, string> conditions)
    {
        if (!QuerySoundEvent && !AnimationAssistant.ContainAllFilters(conditions, soundEvent.Filters)) return;
        var name = QuerySoundEvent ? soundQuery.Ask(soundEvent.SoundName, conditions) : soundEvent.SoundName;
        if (!name.IsNullOrEmpty()) Sound.PlayAt(name, tr.Position);
    }

    public void HandleSoundStop(AnimationEvent e) => Sound.Stop(e.Text);
    public void HandleBGM(AnimationEvent e) => Controller?.Start(e.Text);
    public void HandleBGMStop(AnimationEvent e) => Controller?.Stop();
    public void HandleBGMNext(AnimationEvent e) => Controller?.Next();
}
