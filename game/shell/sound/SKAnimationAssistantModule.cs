namespace Varnok;

/// <summary>Plays the sounds and the music that the events of clips name, for every <see cref="AnimationAssistant"/> that starts after it.</summary>
public class SKAnimationAssistantModule : Module, AnimationAssistant.ISoundProcessor
{
    readonly SoundQuery soundQuery = new();

    /// <summary>An empty answer silences the sound.</summary>
    public class SoundQuery : AnimationAssistant.NameQuery;

    /// <summary>Asks <see cref="SoundQuery"/> for each sound instead of testing its filters.</summary>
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
