namespace Engine;

public sealed class Song
{
    public string Name { get; set; } = "";
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
}

/// <summary>Songs that are played by the name of this component's node.</summary>
public sealed class Playlist : ScriptComponent
{
    public List<Song> Songs { get; set; } = [];
    public bool Loop { get; set; } = true;

    /// <summary>For how many seconds one song fades into the next.</summary>
    public float CrossFade { get; set; } = 1;

    protected internal override void OnEnable() => Sound.Playlists.Add(this);
    protected internal override void OnDisable() => Sound.Playlists.Remove(this);
}
