namespace Engine;

/// <summary>Everything under content/, by its path without extension. Loading never throws and never logs.</summary>
public static class Resources
{
    /// <summary>What was asked for and is not there.</summary>
    public static IReadOnlyCollection<MissedResource> Missed => throw new NotImplementedException();

    /// <summary>Called once by the host before anything is loaded; forgets what an earlier host had loaded.</summary>
    internal static void Open(HostOptions options) => throw new NotImplementedException();

    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));
    public static object? Load(string path, Type type) => throw new NotImplementedException();

    /// <summary>Cheap, and records nothing.</summary>
    public static bool Exists(string path, Type type) => throw new NotImplementedException();
    public static ResourceRequest LoadAsync(string path, Type type) => throw new NotImplementedException();
    public static void Unload(EngineObject asset) => throw new NotImplementedException();

    /// <summary>Frees what nobody refers to.</summary>
    public static AsyncOperation UnloadUnused() => throw new NotImplementedException();
}

public readonly record struct MissedResource(string Path, string Kind);

public sealed class ResourceRequest : AsyncOperation
{
    public object? Asset { get; internal set; }
}
