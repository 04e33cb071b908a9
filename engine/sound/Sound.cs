namespace Engine;

/// <summary>Plays sounds by the name of their group, in any case. A missing group causes one warning and is silent.</summary>
public static class Sound
{
    const string SnapshotFolder = "Sounds/Snapshots/";
    static readonly List<SoundBus> buses = [];
    static readonly Dictionary<string, MixBus> mixed = new(StringComparer.OrdinalIgnoreCase);

    static MixBus? music;

    /// <summary>The buses of all sound groups; the music's own bus is not among them.</summary>
    public static IReadOnlyList<SoundBus> Buses => buses;
    public static IReadOnlyList<string> PlaylistNames => [.. Playlists.All.Select(playlist => playlist.Name)];

    internal static NamedSet<SoundGroup> Groups { get; } = new("sound group");
    internal static NamedSet<Playlist> Playlists { get; } = new("playlist");
    internal static NamedSet<PlaylistController> Controllers { get; } = new("playlist controller");

    /// <summary>Plays a sound of the group; null when there is none.</summary>
    public static Voice? Play([Names(NameKind.Sound)] string group, float volume = 1, float delay = 0) =>
        Groups.Get(group)?.Play(volume, delay, 0);

    /// <summary>Plays a sound from the side where its place in the world is seen, and more quietly from outside the picture.</summary>
    public static Voice? PlayAt([Names(NameKind.Sound)] string group, Vector3 world, float volume = 1)
    {
        if (Camera.Main is not { } camera) return Play(group, volume);
        var place = camera.WorldToViewport(world);
        var (x, y) = (place.X * 2 - 1, place.Y * 2 - 1);
        var outside = MathF.Max(0, MathF.Max(MathF.Abs(x), MathF.Abs(y)) - 1);
        return Groups.Get(group)?.Play(volume / (1 + outside * 2), 0, Math.Clamp(x, -1, 1) * 0.5f);
    }

    public static void Stop([Names(NameKind.Sound)] string group) => Groups.Find(group)?.Stop();
    public static bool IsPlaying([Names(NameKind.Sound)] string group) => Groups.Find(group) is { IsPlaying: true };

    public static void SetGroupVolume([Names(NameKind.Sound)] string group, float volume)
    {
        if (Groups.Get(group) is { } found) found.Factor = volume;
    }

    /// <summary>Changes over to another mix of the buses, in so many seconds. An unknown name only causes a warning.</summary>
    public static void Snapshot(string name, float seconds)
    {
        if (Resources.Load<SoundSnapshot>(SnapshotFolder + name) is { } found) Mixer.Follow(found, seconds);
        else EngineConsole.Warning($"There is no sound snapshot {name}");
    }

    public static bool HasSnapshot(string name) => Resources.Exists(SnapshotFolder + name, typeof(SoundSnapshot));
    public static PlaylistController? Controller(string name) => Controllers.Find(name);

    /// <summary>The bus of all music. Snapshots change it, too, but muting all effects leaves it as it is.</summary>
    internal static MixBus MusicBus => music ??= Mixer.AddBus(new("Music"));

    internal static MixBus BusFor(string name)
    {
        if (mixed.TryGetValue(name, out var known)) return known;
        var shown = new SoundBus(name);
        buses.Add(shown);
        return mixed[name] = Mixer.AddBus(shown);
    }

    internal static void Clear()
    {
        buses.Clear();
        mixed.Clear();
        music = null;
        Groups.Clear();
        Playlists.Clear();
        Controllers.Clear();
    }
}

/// <summary>Moves sounds and songs on by real time; called by the loop once a frame.</summary>
internal static class SoundUpdates
{
    public static void Run()
    {
        var seconds = Time.UnscaledDelta;
        for (var i = 0; i < Sound.Groups.All.Count; i++) Guard.Call(Sound.Groups.All[i], seconds, static (group, time) => group.Advance(time));
        for (var i = 0; i < Sound.Controllers.All.Count; i++) Guard.Call(Sound.Controllers.All[i], seconds, static (controller, time) => controller.Advance(time));
    }
}
