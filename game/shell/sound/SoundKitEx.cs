namespace Varnok;

/// <summary>Ways to play that several screens share.</summary>
public static class SoundKitEx
{
    /// <summary>Begins a sound anew that repeats, such as counting coins.</summary>
    public static void PlayLoopedChainSound(string groupName, float volume)
    {
        Sound.Stop(groupName);
        Sound.SetGroupVolume(groupName, volume);
        Sound.Play(groupName);
    }

    /// <summary>Music that plays already goes on.</summary>
    public static void StartPlaylistIfNotPlaying(string playlistName)
    {
        var controller = SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME);
        var plays = controller is { CurrentClip: not null, Current: { } playlist } && playlist.Name.Equals(playlistName, StringComparison.OrdinalIgnoreCase);
        if (!plays) controller?.Start(playlistName);
    }
}
