namespace Engine;

/// <summary>Loads whatever lies under content/, by its path without extension. Loading never throws, and absence is never logged.</summary>
public static class Resources
{
    /// <summary>The program's exit code when pages of pictures are missing, as there is nothing to draw even a notice with.</summary>
    public const int IncompleteExit = 5;

    /// <summary>All loaded resources, each once whatever type was asked for. Those loaded through a bundle stand apart.</summary>
    static readonly Dictionary<(string Path, ResourceKind Kind, PackedFolder? Bundle), object> loaded = [];
    static readonly HashSet<MissedResource> missed = [];
    static readonly HashSet<string> beingRead = [];
    static ContentSource[] sources = [];

    /// <summary>The bundle whose asset is being read, which is searched before all other sources; null when there is none.</summary>
    static PackedFolder? askedBundle;

    /// <summary>Resources that were asked for and don't exist.</summary>
    public static IReadOnlyCollection<MissedResource> Missed => missed;

    /// <summary>Empties <see cref="Missed"/>, which otherwise outlives its run, so that it can be read after the end.</summary>
    public static void ForgetMissed() => missed.Clear();

    /// <summary>Called once by the host before anything is loaded; forgets what an earlier host had loaded.</summary>
    internal static void Open(HostOptions options)
    {
        loaded.Clear();
        missed.Clear();
        ClassNames.Open(options.Assemblies);
        BroughtFonts.Open(options.AssetsFolder);
        sources = [.. options.ContentFolders.Select(folder => new LooseFolder(Path.GetFullPath(folder)))];
        if (options.AssetsFolder.Length == 0) return;
        foreach (var folder in options.MoreAssetsFolders.Prepend(options.AssetsFolder)) OpenPacked(folder);
    }

    static void OpenPacked(string folder)
    {
        if (AssetIndex.Open(Path.GetFullPath(folder)) is not { } index)
        {
            EngineConsole.Error($"There is no packed content in {folder}");
            return;
        }
        sources = [.. sources, new PackedFolder(index)];
        if (index.Pages.FirstOrDefault(page => !File.Exists(Path.Combine(folder, page.File))) is not { } lost) return;
        EngineConsole.Error($"The pictures are not complete: {lost.File} is missing in {folder}. Install or build the game again.");
        Application.Quit(IncompleteExit);
    }

    public static T? Load<T>([Names(NameKind.Resource)] string path) where T : class => (T?)Load(path, typeof(T));

    public static object? Load(string path, Type type)
    {
        if (Find(path, type) is { } found) return found;
        missed.Add(new(path ?? "", type.Name));
        return null;
    }

    /// <summary>Whether there is such a resource. The question is cheap and adds nothing to <see cref="Missed"/>.</summary>
    public static bool Exists([Names(NameKind.Optional)] string path, Type type)
    {
        if (string.IsNullOrEmpty(path)) return false;
        foreach (var kind in KindsOf(type))
            if (Exists(path, type, kind))
                return true;
        return false;
    }

    /// <summary>The paths of all XML resources of a type, such as templates, in alphabetical order. Slow: for checks and tools.</summary>
    public static List<string> PathsOf(Type type) =>
        [.. sources.SelectMany(source => source.XmlPaths).Distinct().Where(path => Exists(path, type, ResourceKind.Xml)).Order(StringComparer.Ordinal)];

    /// <summary>Reads the pictures of a sleeping node, so that its first frame is short; null when nothing is left to read.</summary>
    public static AsyncOperation? ReadPictures(SceneNode node) => PictureReading.Begin(node);

    /// <summary>Looks at all classes that templates can name, on another thread, so that the first template with one of them is read sooner.</summary>
    public static Task LearnClasses() => MemberPlan.MakeAhead(ClassNames.All());

    /// <summary>Frees the memory of an asset now. Packed pictures that are still drawn are read again; loading gives a new asset.</summary>
    public static void Unload(EngineObject asset)
    {
        foreach (var (key, value) in loaded)
            if (ReferenceEquals(value, asset))
                loaded.Remove(key);
        asset.Release();
    }

    /// <summary>Frees all loaded resources that nobody refers to.</summary>
    public static AsyncOperation UnloadUnused()
    {
        ForgetUnused();
        var operation = new AsyncOperation();
        Application.Post(operation.Complete);
        return operation;
    }

    /// <summary>Makes an opened bundle's content loadable like any other. The program's own content wins where both have a path.</summary>
    internal static void Add(PackedFolder bundle) => sources = [.. sources, bundle];

    /// <summary>Loads an asset, and whatever it names, from the bundle if that has it, else from the program's content.</summary>
    internal static object? LoadFrom(PackedFolder bundle, string path, Type type) => Within(bundle, path, type);

    internal static void Remove(PackedFolder bundle, bool dropLoaded)
    {
        sources = [.. sources.Where(source => source != bundle)];
        foreach (var (key, asset) in loaded.ToArray())
            if (key.Bundle == bundle || key.Bundle == null && bundle.HasAny(key.Path)
                && !sources.Any(source => source is PackedFolder other && other.HasAny(key.Path)))
            {
                loaded.Remove(key);
                if (dropLoaded) EngineObject.DestroyNow(asset as EngineObject);
            }
    }

    /// <summary>Whether a template is just being read; it cannot be placed inside of itself.</summary>
    internal static bool IsBeingRead(string path) => beingRead.Contains(path);

    internal static string? RootElementOf(string path) => First(source => source.RootElementOf(path));

    /// <summary>Reads a file from the first source that has it; null when none does.</summary>
    internal static LoadedFile? ReadFile(string path, AssetKind kind) => ReadFile(askedBundle, sources, path, kind);

    /// <summary>Reads a file in the same way on another thread.</summary>
    static Task<LoadedFile?> ReadFileAhead(string path, AssetKind kind)
    {
        var (bundle, others) = (askedBundle, sources);
        return Task.Run(() => ReadFile(bundle, others, path, kind));
    }

    static LoadedFile? ReadFile(PackedFolder? bundle, ContentSource[] others, string path, AssetKind kind)
    {
        if (bundle != null && TryRead(bundle, path, kind) is { } own) return own;
        foreach (var source in others)
            if (TryRead(source, path, kind) is { } file)
                return file;
        return null;
    }

    // Weak references let the collector decide what is in use; the survivors are held again.
    static void ForgetUnused()
    {
        var watched = new List<((string, ResourceKind, PackedFolder?) Key, WeakReference Value)>(loaded.Count);
        foreach (var (key, value) in loaded)
            if (value is not EngineObject { HideFlags: var flags } || (flags & HideFlags.KeepLoaded) == 0)
                watched.Add((key, new(value)));
        foreach (var (key, _) in watched) loaded.Remove(key);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (var (key, value) in watched)
            if (value.Target is { } alive)
                loaded[key] = alive;
    }

    static object? Within(PackedFolder? bundle, string path, Type type)
    {
        var before = askedBundle;
        askedBundle = bundle;
        try
        {
            return Find(path, type);
        }
        finally
        {
            askedBundle = before;
        }
    }

    static object? Find(string path, Type type)
    {
        // Tables may leave a name empty.
        if (string.IsNullOrEmpty(path)) return null;
        // What the bundle lacks is the program's and shared by all: it must not refer to things that only the bundle has.
        if (askedBundle != null && !askedBundle.HasAny(path)) return Within(null, path, type);
        foreach (var kind in KindsOf(type))
            if (Find(path, type, kind) is { } found)
                return found;
        return null;
    }

    static object? Find(string path, Type type, ResourceKind kind)
    {
        if (loaded.TryGetValue((path, kind, askedBundle), out var present) && EngineObject.IsAlive(present))
            return type.IsInstanceOfType(present) ? present : null;
        if (!Exists(path, type, kind)) return null;
        var read = Read(path, kind);
        if (read is null) return null;
        if (read is SceneNode template) TemplateList.Add(template);
        else if (read is EngineObject asset and not Shader) asset.Name = path[(path.LastIndexOf('/') + 1)..];
        loaded[(path, kind, askedBundle)] = read;
        return type.IsInstanceOfType(read) ? read : null;
    }

    static EngineObject? Read(string path, ResourceKind kind) => kind switch
    {
        ResourceKind.Xml => ReadXml(path),
        ResourceKind.Sprite => First(source => source.ReadSprite(path)),
        ResourceKind.Texture => First(source => source.ReadTexture(path)),
        ResourceKind.Atlas => ReadAtlas(path),
        ResourceKind.Sound => new AudioClip(ReadFileAhead(path, AssetKind.Sound)),
        ResourceKind.Text => (ReadFile(path, AssetKind.Text) ?? ReadFile(path, AssetKind.Xml)) is { } file ? new TextResource(file.Bytes) : null,
        ResourceKind.Shader => ReadFile(path, AssetKind.Shader) is { } file ? new Shader(path["Shaders/".Length..], new TextResource(file.Bytes).Text) : null,
        _ => null,
    };

    static EngineObject? ReadXml(string path)
    {
        if (!beingRead.Add(path)) return null;
        try
        {
            return ReadFile(path, AssetKind.Xml) is { } file && XmlFile.Parse(file.Name, file.Bytes) is { } xml ? XmlAssets.Build(xml) : null;
        }
        catch (Exception e)
        {
            // Callers are ready for a missing resource, but not for exceptions from the code that reads it.
            EngineConsole.Exception(e);
            return null;
        }
        finally
        {
            beingRead.Remove(path);
        }
    }

    static SpriteAtlas? ReadAtlas(string folder)
    {
        var sprites = new Dictionary<string, Sprite>();
        foreach (var source in sources)
            foreach (var path in source.PicturesIn(folder) ?? [])
                if (Load<Sprite>(path) is { } sprite)
                    sprites.TryAdd(path[(path.LastIndexOf('/') + 1)..], sprite);
        return sprites.Count == 0 ? null : new(sprites);
    }

    static bool Exists(string path, Type type, ResourceKind kind) => kind switch
    {
        ResourceKind.Xml => RootElementOf(path) is { } root && XmlAssets.TypeOf(root) is { } found && type.IsAssignableFrom(found),
        ResourceKind.Sprite or ResourceKind.Texture => Has(path, AssetKind.Picture),
        ResourceKind.Atlas => First(source => source.PicturesIn(path)) != null,
        ResourceKind.Sound => Has(path, AssetKind.Sound),
        ResourceKind.Text => Has(path, AssetKind.Text) || Has(path, AssetKind.Xml),
        ResourceKind.Shader => path.StartsWith("Shaders/", StringComparison.Ordinal) && Has(path, AssetKind.Shader),
        _ => false,
    };

    static bool Has(string path, AssetKind kind)
    {
        foreach (var source in sources)
            if (source.Has(path, kind))
                return true;
        return false;
    }

    static T? First<T>(Func<ContentSource, T?> ask) where T : class
    {
        if (askedBundle != null && ask(askedBundle) is { } own) return own;
        foreach (var source in sources)
            if (ask(source) is { } answer)
                return answer;
        return null;
    }

    static LoadedFile? TryRead(ContentSource source, string path, AssetKind kind)
    {
        try
        {
            return source.Read(path, kind);
        }
        catch (Exception e) when (e is IOException or ContentException or UnauthorizedAccessException)
        {
            EngineConsole.Error(e.Message);
            return null;
        }
    }

    static readonly ResourceKind[] Anything = [ResourceKind.Xml, ResourceKind.Sprite, ResourceKind.Sound, ResourceKind.Text];

    static ReadOnlySpan<ResourceKind> KindsOf(Type type)
    {
        if (type == typeof(EngineObject)) return Anything;
        if (type == typeof(Sprite)) return [ResourceKind.Sprite];
        if (type == typeof(TextResource)) return [ResourceKind.Text];
        if (type == typeof(AudioClip)) return [ResourceKind.Sound];
        if (type == typeof(Texture) || type == typeof(Texture2D)) return [ResourceKind.Texture];
        if (type == typeof(SpriteAtlas)) return [ResourceKind.Atlas];
        if (type == typeof(Shader)) return [ResourceKind.Shader];
        return [ResourceKind.Xml];
    }

    enum ResourceKind : byte { Xml, Sprite, Texture, Atlas, Sound, Text, Shader }
}

public readonly record struct MissedResource(string Path, string Kind);

public sealed class ResourceRequest : AsyncOperation
{
    public object? Asset { get; internal set; }
}
