using System.Collections;

namespace Varnok;

/// <summary>Sounds and music by their names, and the two switches of the player that silence them.</summary>
public partial class SoundModule : Module
{
    public const string PLAYLIST_CONTROLLER_NAME = "PlaylistController";
    public const string ORIGINAL_SNAPSHOT_NAME = "Snapshot";

    /// <summary>While the world map is open.</summary>
    public const string FILTERED_SNAPSHOT_NAME = "Snapshot_Filter";
    public const string RUNWAY_SNAPSHOT_NAME = "Snapshot_runway";

    const float SNAPSHOT_SECONDS = 0.01f;

    static bool isInitialized;

    public class MuteBGMCall : MessageBase
    {
        public bool Value;
    }

    public class MuteSoundCall : MessageBase
    {
        public bool Value;
    }

    /// <summary>The group's name is the filter.</summary>
    public class PlayCompleted : MessageBase;

    public static bool IsBGMMute
    {
        get => BasicStorage.BGMMute;
        set
        {
            BasicStorage.BGMMute = value;
            StorageModule.Save<BasicStorage>();
            UpdateMuteBGMStatus();
        }
    }

    public static bool IsSoundMute
    {
        get => BasicStorage.SoundMute;
        set
        {
            BasicStorage.SoundMute = value;
            StorageModule.Save<BasicStorage>();
            UpdateMuteFXStatus();
        }
    }

    /// <summary>Stages played by the machine stay silent.</summary>
    static bool IsSilent => Scouter.IsActive();

    public static void PlaySound(string name, float volume = 1, float delay = 0)
    {
        if (IsSilent) return;
        InitializeSoundStatus();
        Sound.Play(name, volume, delay);
    }

    /// <summary>Plays a sound and waits for its end; does not wait when nothing sounds.</summary>
    public static IEnumerator PlaySoundAndWaitUntilFinished(string name, float volume = 1, float delay = 0)
    {
        if (IsSilent) yield break;
        InitializeSoundStatus();
        if (Sound.Play(name, volume, delay) is not { } voice) yield break;
        var completed = WaitFor.Message<PlayCompleted>(name);
        voice.Finished += () => new PlayCompleted().Dispatch(name);
        yield return completed;
    }

    public static void StopSound(string name) => Sound.Stop(name);
    public static bool IsPlaying(string name) => Sound.IsPlaying(name);

    public static void MuteFX() => SetFXMuted(true);
    public static void UnmuteFX() => SetFXMuted(false);
    public static void MuteBGM() => SetBGMMuted(true);
    public static void UnmuteBGM() => SetBGMMuted(false);
    public static void UpdateMuteBGMStatus() => SetBGMMuted(IsBGMMute);
    public static void UpdateMuteFXStatus() => SetFXMuted(IsSoundMute);

    /// <summary>Changes the player's switches.</summary>
    public static void DisableAllSound()
    {
        if (!IsBGMMute) IsBGMMute = true;
        if (!IsSoundMute) IsSoundMute = true;
    }

    /// <inheritdoc cref="DisableAllSound"/>
    public static void EnableAllSound()
    {
        if (IsBGMMute) IsBGMMute = false;
        if (IsSoundMute) IsSoundMute = false;
    }

    public static void SwitchAudioSnapshot(string snapshotName)
    {
        if (GetPlaylistController(PLAYLIST_CONTROLLER_NAME) == null)
            EngineConsole.Warning("SoundModule.SwitchAudioSnapshot(): No such controller: " + PLAYLIST_CONTROLLER_NAME);
        else if (!Sound.HasSnapshot(snapshotName))
            EngineConsole.Warning("SoundModule.SwitchAudioSnapshot() No such snapshot: " + snapshotName);
        else
            Sound.Snapshot(snapshotName, SNAPSHOT_SECONDS);
    }

    /// <summary>The first sound or music sets the mix and the player's switches.</summary>
    public static void InitializeSoundStatus()
    {
        if (isInitialized) return;
        isInitialized = true;
        SwitchAudioSnapshot(ORIGINAL_SNAPSHOT_NAME);
        UpdateMuteBGMStatus();
        UpdateMuteFXStatus();
    }

    public override void OnUnregistering() => isInitialized = false;

    static void SetFXMuted(bool muted)
    {
        foreach (var bus in Sound.Buses) bus.Muted = muted;
    }

    static void SetBGMMuted(bool muted)
    {
        if (GetPlaylistController(PLAYLIST_CONTROLLER_NAME) is { } controller) controller.Muted = muted;
    }

    [Handler]
    void Handler(MuteBGMCall call)
    {
        if (call.Value != IsBGMMute) IsBGMMute = call.Value;
    }

    [Handler]
    void Handler(MuteSoundCall call)
    {
        if (call.Value != IsSoundMute) IsSoundMute = call.Value;
    }

    /// <summary>Some devices forget what was muted while another program was in front.</summary>
    [Handler]
    void Handler(Execution.Focused msg)
    {
        if (!msg.Focus || !isInitialized) return;
        UpdateMuteBGMStatus();
        UpdateMuteFXStatus();
        EngineConsole.Info("SoundModule: Mute statuses are updated.");
    }
}
