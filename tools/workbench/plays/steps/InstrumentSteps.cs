using System.Collections;

namespace Workbench;

/// <summary>The steps that try out the framework's tools for developers. Their results are in the log.</summary>
static class InstrumentSteps
{
    const int RING_LINES = 50;

    [PlayStep("log-overlay")]
    static PlayAction ShowLog(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() =>
    {
        StorageLogOutput.Register(RING_LINES);
        var view = new SceneNode(nameof(OverlayLogView)).AddComponent<OverlayLogView>();
        view.LogWindowWidth = Screen.Width / 3;
    }));

    /// <summary>"probe": lets a node with an <see cref="EventOrderTester"/> exist for some frames.</summary>
    [PlayStep("probe")]
    static PlayAction Probe(PlayLine line) => line.Bare(_ => RunProbe());

    /// <summary>"texture-diff": makes a texture, and logs the difference between the textures before and after.</summary>
    [PlayStep("texture-diff")]
    static PlayAction DiffTextures(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() =>
    {
        var before = new TextureUsage();
        var leak = new Texture2D(512, 512) { Name = "Leak" };
        new TextureUsage().Diff(before);
        EngineObject.Destroy(leak);
    }));

    [PlayValue("overlay-lines", IsFleeting = true)]
    static int OverlayLines() => SceneNode.Find(nameof(OverlayLogView))!.GetComponent<OverlayLogView>()!.ShownLines().Count();

    /// <summary>The callbacks in the probe's life, in their first order, without those that depend on window or clock.</summary>
    [PlayValue("callbacks", IsFleeting = true)]
    static string Callbacks() => string.Join(' ', Logged().Select(line => FilterHelper.ExtractPrefixed(line, "Probe.On")?.TrimEnd('(', ')'))
        .Where(name => name is not (null or "Overlay" or "FixedUpdate")).Distinct());

    /// <summary>The names of the textures that were new in the last "texture-diff".</summary>
    [PlayValue("new-textures", IsFleeting = true)]
    static string NewTextures() => string.Join(' ', Logged().Last(line => line.Contains("LHS: ")).Split('\n')
        .SkipWhile(line => line != "LHS: ").Skip(1).TakeWhile(line => line != "RHS: ").Select(line => line.Split(" / ")[1]));

    static IEnumerable<string> Logged() => GameSystem.Logger.FindOutput<StorageLogOutput>()!.Copy().Select(entry => entry.Message);

    static IEnumerator RunProbe()
    {
        var probe = new SceneNode("Probe");
        probe.AddComponent<EventOrderTester>();
        yield return null;
        yield return null;
        EngineObject.Destroy(probe);
    }
}
