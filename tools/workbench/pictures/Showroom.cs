namespace Workbench;

/// <summary>Opens the engine without the game, finds all screens of the content, and shows one at a time.</summary>
sealed class Showroom : IDisposable
{
    /// <summary>The beginning of the names of canvases that the main scene contains.</summary>
    public const string CANVASES = "Main/";

    /// <summary>Folders of templates that are no screens: parts of them, canvases of the main scene, and what no player sees.</summary>
    static readonly string[] noScreens = ["UI/Kit/", "Roots/", "Demo/"];

    readonly LangCode languageBefore = I18N.Code;
    SceneNode? shown;

    public Showroom(HostOptions options)
    {
        Host = new EngineHost(options);
        GameDB.Reload();
        Host.LoadFirstScene("Picture");
        Window = (RectTransform)SceneNode.Find("UIRoot")!.Transform;
        Screens = [.. Canvases().Concat(Templates()).Where(screen => HasTextOrControl(screen.Template))];
    }

    public EngineHost Host { get; }

    /// <summary>The root canvas, which covers the whole window.</summary>
    public RectTransform Window { get; }
    public IReadOnlyList<Exhibit> Screens { get; }

    /// <summary>Shows a new copy of a screen in place of the last one.</summary>
    public SceneNode Show(Exhibit screen, LangCode language)
    {
        EngineObject.DestroyNow(shown);
        I18N.Code = language;
        shown = EngineObject.Instantiate(screen.Template, Window);
        shown.SetActive(true);
        Settle();
        return shown;
    }

    /// <summary>Runs some frames, until everything that moves in has come to rest.</summary>
    public void Settle()
    {
        for (var i = 0; i < 4; i++) Host.Step(0.3f);
    }

    public void Dispose()
    {
        Host.Dispose();
        I18N.Code = languageBefore;
    }

    static IEnumerable<Exhibit> Canvases() =>
        from root in SceneManager.ReadAsleep("Main") ?? []
        where root.Name == "UIRoot"
        from index in Enumerable.Range(0, root.Transform.ChildCount)
        let canvas = root.Transform.GetChild(index).Node
        select new Exhibit(CANVASES + canvas.Name, canvas);

    static IEnumerable<Exhibit> Templates() =>
        from path in Resources.PathsOf(typeof(SceneNode))
        where !noScreens.Any(folder => path.StartsWith(folder, StringComparison.Ordinal))
        let template = Resources.Load<SceneNode>(path)
        where template?.Transform is RectTransform
        select new Exhibit(path, template);

    static bool HasTextOrControl(SceneNode template)
    {
        List<Component> components = [];
        template.GetComponentsInChildren(components, inactiveToo: true);
        return components.Any(component => component is Text or Selectable);
    }

    /// <summary>A screen: a template with its path as the name, or a canvas of the main scene.</summary>
    public readonly record struct Exhibit(string Name, SceneNode Template);
}
