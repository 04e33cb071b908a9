namespace Workbench;

/// <summary>What plays can expect of the music.</summary>
static class MusicValues
{
    static PlaylistController? Controller => SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME);

    /// <summary>The playlist of the song that is playing; "none" when there is no music.</summary>
    [PlayValue("playlist")]
    public static string Playlist() => Controller is { CurrentClip: not null, Paused: false } controller ? controller.Current!.Name : "none";
}
