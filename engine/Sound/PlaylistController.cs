/*
 * Holds the settings and listeners of a music player, which starts at full volume, unmuted and
 * advancing by itself. C# lets only the declaring type raise an event, so other engine code
 * reports song changes and endings through the internal Raise methods.
 */
namespace Engine;

/// <summary>Plays one playlist at a time. Starting music ends a pending fade and restores the volume.</summary>
public sealed class PlaylistController : ScriptComponent
{
    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }
    public bool AutoAdvance { get; set; } = true;
    public Playlist? Current => throw new NotImplementedException();
    public AudioClip? CurrentClip => throw new NotImplementedException();
    public event Action<string, Song>? SongChanged;
    public event Action<string>? SongEnded;

    public void Start(string playlist) => throw new NotImplementedException();

    /// <summary>Without starting it.</summary>
    public void Choose(string playlist) => throw new NotImplementedException();
    public void PlayClip(string clipOrSong) => throw new NotImplementedException();
    public void Next() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public void FadeTo(float volume, float seconds, Action? done = null) => throw new NotImplementedException();
    /// <summary>
    /// Handlers run one after the other before this returns, and without any nothing happens. An
    /// exception from one skips the rest and reaches the caller.
    /// </summary>
    internal void RaiseChanged(string playlist, Song song) => SongChanged?.Invoke(playlist, song);
    internal void RaiseEnded(string song) => SongEnded?.Invoke(song);
}
