/*
 * Static entry point to sound, where groups, snapshots and playlist controllers are addressed by
 * strings, so callers hold no reference to a SoundGroup.
 */
namespace Engine;

/// <summary>Sounds by the name of their group, in any case. A missing group is one warning, then silence.</summary>
public static class Sound
{
    public static IReadOnlyList<SoundBus> Buses => throw new NotImplementedException();
    public static IReadOnlyList<string> PlaylistNames => throw new NotImplementedException();

    /// <summary>
    /// The result can be null by its type, so check it before stopping the voice or subscribing to
    /// Finished.
    /// </summary>
    public static Voice? Play(string group, float volume = 1, float delay = 0) => throw new NotImplementedException();
    /// <summary>
    /// The third argument is the volume here but the delay in Play, so name it when changing one
    /// call into the other.
    /// </summary>
    public static Voice? PlayAt(string group, Vector3 world, float volume = 1) => throw new NotImplementedException();
    public static void Stop(string group) => throw new NotImplementedException();
    public static bool IsPlaying(string group) => throw new NotImplementedException();
    public static bool HasGroup(string group) => throw new NotImplementedException();
    public static void SetGroupVolume(string group, float volume) => throw new NotImplementedException();
    public static void Snapshot(string name, float seconds) => throw new NotImplementedException();
    public static bool HasSnapshot(string name) => throw new NotImplementedException();
    public static PlaylistController? Controller(string name) => throw new NotImplementedException();
}
