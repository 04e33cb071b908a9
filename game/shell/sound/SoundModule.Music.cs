namespace Varnok;

// The part of the sound that plays music, by the names of playlists; one plays at a time.
public partial class SoundModule
{
    public static PlaylistController? GetPlaylistController(string name) => Sound.Controller(name);

    public static void PlayBGM(string playListName)
    {
        if (IsSilent) return;
        InitializeSoundStatus();
        GetPlaylistController(PLAYLIST_CONTROLLER_NAME)?.Start(playListName);
    }

    public static void PlayBGM(string playListName, string clipName)
    {
        if (IsSilent) return;
        InitializeSoundStatus();
        GetPlaylistController(PLAYLIST_CONTROLLER_NAME)?.Choose(playListName);
        PlayBGMClip(clipName);
    }

    /// <summary>Plays a song of the current playlist, given by the name of the song or its file.</summary>
    public static void PlayBGMClip(string clipName)
    {
        if (!IsSilent) GetPlaylistController(PLAYLIST_CONTROLLER_NAME)?.PlayClip(clipName);
    }

    /// <summary>Plays a random playlist whose name starts with the prefix.</summary>
    public static void PlayPrefixedBGM(string bgmPrefix)
    {
        var candidates = Sound.PlaylistNames.Where(name => name.StartsWith(bgmPrefix, StringComparison.Ordinal)).ToList();
        if (RandomEx.Range(candidates) is { } chosen) PlayBGM(chosen);
        else EngineConsole.Error("SoundModule.PlayPrefixedBGM(): No such BGM: " + bgmPrefix);
    }

    public static void StopBGM(float fadeTime)
    {
        if (!IsSilent) FindController(nameof(StopBGM))?.Stop(fadeTime);
    }

    public static bool GetCurrentPlaylistAutoAdvance() => FindController(nameof(GetCurrentPlaylistAutoAdvance)) is { AutoAdvance: true };

    public static void SetCurrentPlaylistAutoAdvance(bool value)
    {
        if (FindController(nameof(SetCurrentPlaylistAutoAdvance)) is { } controller) controller.AutoAdvance = value;
    }

    public static Playlist? GetCurrentPlaylist()
    {
        if (FindController(nameof(GetCurrentPlaylist)) is not { } controller) return null;
        if (!controller.Current) EngineConsole.Warning("SoundModule.GetCurrentPlaylist(): No current playlist: " + PLAYLIST_CONTROLLER_NAME);
        return controller.Current.OrNull();
    }

    public static AudioClip? GetCurrentPlaylistClip()
    {
        if (FindController(nameof(GetCurrentPlaylistClip)) is not { } controller) return null;
        if (controller.CurrentClip == null) EngineConsole.Warning("SoundModule.GetCurrentPlaylistClip(): No current clip: " + PLAYLIST_CONTROLLER_NAME);
        return controller.CurrentClip;
    }

    /// <summary>Adds a handler that is called with the file's name and the song when another song starts.</summary>
    public static void AddSongChangeEventHandler(Action<string, Song> handler)
    {
        if (FindController(nameof(AddSongChangeEventHandler)) is { } controller) controller.SongChanged += handler;
    }

    public static void RemoveSongChangeEventHandler(Action<string, Song> handler)
    {
        if (FindController(nameof(RemoveSongChangeEventHandler)) is { } controller) controller.SongChanged -= handler;
    }

    static PlaylistController? FindController(string operation)
    {
        var controller = GetPlaylistController(PLAYLIST_CONTROLLER_NAME);
        if (controller == null) EngineConsole.Warning($"SoundModule.{operation}(): No current controller: {PLAYLIST_CONTROLLER_NAME}");
        return controller;
    }
}
