namespace Engine;

/// <summary>Loads scenes and lists the loaded ones. New nodes go into the active scene.</summary>
public static class SceneManager
{
    static readonly List<Scene> scenes = [];
    static readonly List<Loading> loading = [];
    static Scene? active;
    static int lastHandle;

    public static Scene Active
    {
        get => active ??= Add("");
        set => active = scenes.Contains(value) ? value : throw new ArgumentException($"Scene {value.Name} is not loaded");
    }

    public static int Count => scenes.Count;
    internal static List<Scene> All => scenes;

    public static Scene At(int index) => scenes[index];

    /// <summary>Loads a scene over the next frames; null when there is no such scene.</summary>
    public static AsyncOperation? LoadAsync(string name, bool additive)
    {
        if (!SceneLoader.Exists(name)) return null;
        var load = new Loading(new() { Name = name, Handle = ++lastHandle }, additive);
        loading.Add(load);
        return load.Operation;
    }

    /// <summary>Builds the roots of a scene without waking them, for checks and tools; null when there is no such scene.</summary>
    public static List<SceneNode>? ReadAsleep(string name) => SceneLoader.Build(name);

    /// <summary>Moves all nodes of one scene into another and removes the empty scene.</summary>
    public static void Merge(Scene from, Scene into)
    {
        if (from == into) return;
        foreach (var root in from.Roots.ToArray()) root.ChangeScene(into);
        Remove(from);
    }

    internal static int IndexOf(Scene? scene) => scene is null ? -1 : scenes.IndexOf(scene);

    /// <summary>Loads a scene at once, in place of all others; false when there is no such scene.</summary>
    internal static bool LoadNow(string name)
    {
        if (SceneLoader.Build(name) is not { } roots) return false;
        Enter(new() { Name = name, Handle = ++lastHandle }, roots, additive: false);
        return true;
    }

    /// <summary>Builds one waiting scene a frame, and lets those enter that are ready and allowed to.</summary>
    internal static void RunLoads()
    {
        for (var i = 0; i < loading.Count; i++)
        {
            var load = loading[i];
            if (load.Roots is null)
            {
                load.Roots = SceneLoader.Build(load.Scene.Name) ?? [];
                PictureReading.Finish(load.Roots, () => load.Operation.Progress = 0.9f);
                return;
            }
            if (load.Operation.Progress < 0.9f || !load.Operation.AllowActivation) continue;
            loading.RemoveAt(i--);
            Enter(load.Scene, load.Roots, load.Additive);
            load.Operation.Complete();
        }
    }

    internal static void Clear()
    {
        scenes.Clear();
        loading.Clear();
        active = null;
    }

    sealed class Loading(Scene scene, bool additive)
    {
        public Scene Scene => scene;
        public bool Additive => additive;
        public AsyncOperation Operation { get; } = new();

        /// <summary>The roots; null until they are built. They sleep until their pictures are read and the scene may enter.</summary>
        public List<SceneNode>? Roots { get; set; }
    }

    static void Enter(Scene scene, List<SceneNode> roots, bool additive)
    {
        var before = scenes.ToArray();
        scenes.Add(scene);
        scene.IsLoaded = true;
        if (!additive)
        {
            active = scene;
            foreach (var old in before) Replace(old, scene);
        }
        SceneNode.EnterTogether(roots, scene);
    }

    static void Replace(Scene old, Scene scene)
    {
        foreach (var root in old.Roots.ToArray())
            if (root.IsKept) root.ChangeScene(scene);
            else Destruction.Perform(root);
        Remove(old);
    }

    static Scene Add(string name)
    {
        var scene = new Scene { Name = name, Handle = ++lastHandle, IsLoaded = true };
        scenes.Add(scene);
        return scene;
    }

    static void Remove(Scene scene)
    {
        scene.IsLoaded = false;
        scenes.Remove(scene);
        if (active == scene) active = scenes.Count > 0 ? scenes[0] : null;
    }
}
