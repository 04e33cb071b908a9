namespace Varnok;

/// <summary>Methods to play sounds and music that several screens use.</summary>
public static class SoundKitEx
{
    /// <summary>Restarts a sound that is played in quick succession, as while coins are counted.</summary>
    public static void PlayLoopedChainSound(string groupName, float volume)
    {
        Sound.Stop(groupName);
        Sound.SetGroupVolume(groupName, volume);
        Sound.Play(groupName);
    }

    /// <summary>Starts a playlist, unless it is playing already.</summary>
    public static void StartPlaylistIfNotPlaying(string playlistName)
    {
        var controller = SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME);
        var plays = controller is { CurrentClip: not null, Current: { } playlist } && playlist.Name.Equals(playlistName, StringComparison.OrdinalIgnoreCase);
        if (!plays) controller?.Start(playlistName);
    }
}
