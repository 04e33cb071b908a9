namespace Engine;

/// <summary>A file with assets and scenes that can be opened and closed during play.</summary>
public sealed class ContentBundle : EngineObject
{
    readonly AssetIndex index;
    readonly PackedFolder folder;

    ContentBundle(string name, AssetIndex index)
    {
        (Name, this.index, folder) = (name, index, new(index));
        AssetNames = [.. index.Entries.Where(entry => entry.RootElement != "Scene").Select(entry => entry.Path).Distinct()];
        SceneNames = [.. index.Entries.Where(entry => entry.RootElement == "Scene").Select(entry => entry.Name)];
        Resources.Add(folder);
    }

    public IReadOnlyList<string> AssetNames { get; }

    /// <summary>The scenes of the bundle. While it is open, the scene manager loads them like all others.</summary>
    public IReadOnlyList<string> SceneNames { get; }

    /// <summary>Opens a bundle on another thread; the request's bundle is null when the file is missing or damaged.</summary>
    public static BundleRequest OpenAsync(string file)
    {
        var request = new BundleRequest();
        var pace = Time.RealPace();
        Task.Run(() =>
        {
            var index = BundleFile.Read(file);
            Application.Post(() =>
            {
                pace.Dispose();
                if (index != null) request.Bundle = new(Path.GetFileName(file), index);
                request.Complete();
            });
        });
        return request;
    }

    /// <summary>
    /// Loads an asset by its path or its file name, with or without an extension; null when there is no such asset of that type.
    /// The asset and whatever it names come from the bundle, even where the program has resources of the same names.
    /// </summary>
    public object? Load(string name, Type type)
    {
        if (IsDestroyed) return null;
        var wanted = name.Replace('\\', '/');
        foreach (var candidate in (ReadOnlySpan<string>)[wanted, Path.ChangeExtension(wanted, null)])
            foreach (var entry in index.Entries)
                if ((entry.Path == candidate || entry.Name == candidate) && Resources.LoadFrom(folder, entry.Path, type) is { } asset)
                    return asset;
        return null;
    }

    /// <summary>Loads an asset; the request is completed when the pictures that it shows are read, too.</summary>
    public ResourceRequest LoadAsync(string name, Type type)
    {
        var request = new ResourceRequest { Asset = Load(name, type) };
        PictureReading.Finish([request.Asset], request.Complete);
        return request;
    }

    /// <summary>Closes the bundle. Assets loaded from it are destroyed, or stay with whoever holds them.</summary>
    public void Close(bool dropLoaded)
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        Resources.Remove(folder, dropLoaded);
    }
}

public sealed class BundleRequest : AsyncOperation
{
    public ContentBundle? Bundle { get; internal set; }
}
