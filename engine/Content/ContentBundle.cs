namespace Engine;

/// <summary>A file with assets and scenes that can be opened and closed during play.</summary>
public sealed class ContentBundle : EngineObject
{
    public IReadOnlyList<string> AssetNames => throw new NotImplementedException();
    public IReadOnlyList<string> SceneNames => throw new NotImplementedException();

    /// <summary>Its bundle is null when the file is damaged.</summary>
    public static BundleRequest OpenAsync(string file) => throw new NotImplementedException();
    public object? Load(string name, Type type) => throw new NotImplementedException();
    public void Close(bool dropLoaded) => throw new NotImplementedException();
}

public sealed class BundleRequest : AsyncOperation
{
    public ContentBundle? Bundle { get; internal set; }
}
