using System.Collections;

namespace Varnok;

/// <summary>Plays sounds and music by their names, and handles the two options with which players mute them.</summary>
public partial class SoundModule : Module
{
    public const string PLAYLIST_CONTROLLER_NAME = "PlaylistController";
    public const string ORIGINAL_SNAPSHOT_NAME = "Snapshot";

    /// <summary>The mix of sounds while the world map is open.</summary>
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

    /// <summary>Sent when a sound has ended, with the name of its group as the filter.</summary>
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

    /// <summary>True while the automatic tester runs, which plays without sound.</summary>
    static bool IsSilent => Scouter.IsActive();

    public static void PlaySound(string name, float volume = 1, float delay = 0)
    {
        if (IsSilent) return;
        InitializeSoundStatus();
        Sound.Play(name, volume, delay);
    }

    /// <summary>Plays a sound and waits until it has ended; ends at once when nothing is played.</summary>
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

    /// <summary>Mutes sounds and music in the player's options.</summary>
    public static void DisableAllSound()
    {
        if (!IsBGMMute) IsBGMMute = true;
        if (!IsSoundMute) IsSoundMute = true;
    }

    /// <summary>Switches sounds and music on in the player's options.</summary>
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

    /// <summary>Sets the mix and the player's mute options before the first sound or music.</summary>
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

    /// <summary>Mutes again when the game comes back to the front, as some devices forget it meanwhile.</summary>
    [Handler]
    void Handler(Execution.Focused msg)
    {
        if (!msg.Focus || !isInitialized) return;
        UpdateMuteBGMStatus();
        UpdateMuteFXStatus();
        EngineConsole.Info("SoundModule: Mute statuses are updated.");
    }
}
