namespace Engine;

/// <summary>Plays the songs of one playlist at a time.</summary>
public sealed class PlaylistController : ScriptComponent
{
    readonly record struct Fade(float Before, float Goal, float SecondsLeft, Action? Done);

    readonly List<PlayingSong> songs = [];
    PlayingSong? playing;
    Fade? fade;
    int index = -1;

    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }

    /// <summary>Whether songs and fades stand still; they go on where they were.</summary>
    [RunTimeOnly] public bool Paused { get; set; }

    /// <summary>Whether the next song follows when one ends.</summary>
    public bool AutoAdvance { get; set; } = true;
    public Playlist? Current { get; private set; }
    public AudioClip? CurrentClip => playing?.Song.Clip;

    /// <summary>Raised when a song begins, with the name of its clip and the song.</summary>
    public event Action<string, Song>? SongChanged;
    public event Action<string>? SongEnded;

    /// <summary>Plays a playlist from its first song.</summary>
    public void Start([Names(NameKind.Playlist)] string playlist)
    {
        if (Sound.Playlists.Get(playlist) is not { } found) return;
        Current = found;
        StartSong(0);
    }

    /// <summary>Makes a playlist the current one without starting it.</summary>
    public void Choose([Names(NameKind.Playlist)] string playlist)
    {
        if (Sound.Playlists.Get(playlist) is { } found) Current = found;
    }

    /// <summary>Plays a song of the current playlist.</summary>
    public void PlayClip(string clipOrSong)
    {
        var found = Current ? Current!.Songs.FindIndex(song => IsNamed(song.Name) || IsNamed(song.Clip.OrNull()?.Name)) : -1;
        if (found >= 0) StartSong(found);
        else EngineConsole.Warning($"The current playlist has no song {clipOrSong}");

        bool IsNamed(string? name) => clipOrSong.Equals(name, StringComparison.OrdinalIgnoreCase);
    }

    public void Next()
    {
        if (Current && Current!.Songs.Count > 0) StartSong(Following);
    }

    /// <summary>Ends the music. Only the playing song fades, so music started meanwhile has its full volume.</summary>
    public void Stop(float fadeTime = 0)
    {
        playing?.Leave(fadeTime);
        playing = null;
    }

    /// <summary>Fades the volume. Starting music breaks the fade off without calling back, and restores the volume.</summary>
    public void FadeTo(float volume, float seconds, Action? done = null) => fade = new(fade?.Before ?? Volume, volume, seconds, done);

    protected internal override void OnEnable() => Sound.Controllers.Add(this);

    protected internal override void OnDisable()
    {
        Sound.Controllers.Remove(this);
        foreach (var song in songs) song.End();
        songs.Clear();
        playing = null;
    }

    internal void Advance(float seconds)
    {
        foreach (var each in songs) each.SetPaused(Paused);
        if (Paused) return;
        if (fade is { } running) Advance(running, seconds);
        for (var i = songs.Count - 1; i >= 0; i--)
        {
            songs[i].Advance(seconds, Muted ? 0 : Volume);
            if (songs[i].IsGone) songs.RemoveAt(i);
        }
        if (playing is not { } song) return;
        var follows = AutoAdvance && Current && (Current!.Loop || index + 1 < Current.Songs.Count);
        if (song.Remaining > (follows ? Current!.CrossFade : 0)) return;
        if (!follows) Stop();
        SongEnded?.Invoke(song.Song.Name);
        if (follows && playing == song && Current!.Songs.Count > 0) PlaySong(Following);
    }

    int Following => (index + 1) % Current!.Songs.Count;

    void Advance(Fade running, float seconds)
    {
        if (seconds < running.SecondsLeft)
        {
            Volume += (running.Goal - Volume) * seconds / running.SecondsLeft;
            fade = running with { SecondsLeft = running.SecondsLeft - seconds };
            return;
        }
        (Volume, fade) = (running.Goal, null);
        running.Done?.Invoke();
    }

    void StartSong(int next)
    {
        if (fade is { } pending) (Volume, fade) = (pending.Before, null);
        PlaySong(next);
    }

    void PlaySong(int next)
    {
        if (next >= Current!.Songs.Count || !Current.Songs[next].Clip)
        {
            EngineConsole.Warning($"The playlist {Current.Name} has no song to play");
            return;
        }
        index = next;
        var song = Current.Songs[next];
        // A song that is alone in its list loops without a gap.
        var loops = Current is { Loop: true, Songs.Count: 1 } && AutoAdvance;
        var sound = new MixedSound(song.Clip!.Samples, Sound.MusicBus) { Volume = 0, Loops = loops, IsSong = true };
        var fadeIn = playing == null ? PlayingSong.Softly : Current.CrossFade;
        playing?.Leave(fadeIn);
        playing = new(song, sound, fadeIn);
        songs.Add(playing);
        Mixer.Add(sound);
        SongChanged?.Invoke(song.Clip.Name, song);
    }
}
