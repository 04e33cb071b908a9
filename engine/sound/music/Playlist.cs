namespace Engine;

public sealed class Song
{
    public string Name { get; set; } = "";
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
}

/// <summary>Music that plays under the name of its node.</summary>
public sealed class Playlist : ScriptComponent
{
    public List<Song> Songs { get; set; } = [];
    public bool Loop { get; set; } = true;

    /// <summary>In seconds.</summary>
    public float CrossFade { get; set; } = 1;

    protected internal override void OnEnable() => Sound.Playlists.Add(this);
    protected internal override void OnDisable() => Sound.Playlists.Remove(this);
}
