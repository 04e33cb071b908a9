using System.Collections;

namespace Varnok;

/// <summary>Moves the cutscene to another map without its characters, over the world map or behind a curtain. Never skipped.</summary>
public class TownCutsceneMapAction : TownCutsceneAction
{
    /// <summary>The id of the region.</summary>
    public string EpisodeId = "";

    /// <summary>The name of the map; empty for the region's first.</summary>
    public string Map = "";

    /// <summary>Whether this is only a visit, after which the region stays locked.</summary>
    public bool PreventUnlock;

    public bool UseCameraSetting;
    public float InitialCameraSize;
    public Vector3 InitialCameraPosition;

    // The curtain, with the text and the sound that come while it is closed.
    public bool UseTransition;
    public TransitionType TransitionType = TransitionType.Focus;
    public float DarkDuration;
    public string NoticeTextKey = "", SoundName = "";

    public TownCutsceneMapAction() : base(ActionType.Map) => Timing = ActionTiming.Exclusive;

    public override IEnumerator DoAction(bool instantApply)
    {
        if (GameSystem.FindModule<WorldMapModule>() is not { } worldMap) yield break;
        yield return WaitDelay();
        var regionId = StoryStorage.GetCorrectedRegionId(EpisodeId);
        if (!PreventUnlock) GameSystem.FindModule<StoryQuest>()?.UnlockRegion(regionId);
        var size = UseCameraSetting ? InitialCameraSize : 0;
        var position = UseCameraSetting ? InitialCameraPosition : Vector3.Zero;
        if (!UseTransition)
        {
            yield return worldMap.ChangeTo(regionId, Map, silentUpdate: true, exceptCharacter: true, focusDefaultCharacter: false, size, position);
            yield break;
        }
        if (SoundName.Length > 0) Chore.Execute(TownCutsceneSoundAction.PlaySoundAction(SoundName, repeat: 1, delay: 0));
        yield return worldMap.ChangeWithTransitionTo(
            regionId, Map, silentUpdate: true, exceptCharacter: true, TransitionType, DarkDuration, NoticeTextKey, size, position);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("EpisodeId", ref EpisodeId);
        EpisodeId = StoryStorage.GetCorrectedRegionId(EpisodeId);
        file.Value("UseCameraSetting", ref UseCameraSetting);
        file.Value("InitialCameraSize", ref InitialCameraSize);
        file.Value("InitialCameraPosition", ref InitialCameraPosition);
        TimingMembers(file);
        file.OptionalText("Map", ref Map);
        file.Value("PreventUnlock", ref PreventUnlock);
        file.Value("UseTransition", ref UseTransition);
        file.OptionalEnumName("TransitionType", ref TransitionType);
        file.Value("DarkDuration", ref DarkDuration);
        file.OptionalText("NoticeTextKey", ref NoticeTextKey);
        file.OptionalText("SoundName", ref SoundName);
    }
}
