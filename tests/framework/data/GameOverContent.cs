namespace Quorin.Tests;

/// <summary>Base class of tests that run the framework in a headless engine with a few files of content.</summary>
public class GameOverContent : RunningFramework
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public GameOverContent(params ReadOnlySpan<(string Path, string Text)> files)
    {
        foreach (var (path, text) in files)
        {
            var file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        var options = new HostOptions { Headless = true, PersistentFolder = Path.Combine(folder, "data") };
        options.ContentFolders.Add(folder);
        options.Assemblies.AddRange([typeof(GameSystem).Assembly, typeof(GameOverContent).Assembly]);
        Host = new EngineHost(options);
    }

    public EngineHost Host { get; }

    public override void Dispose()
    {
        base.Dispose();
        Host.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>Returns a node and all below it, one per line. A "-" marks those that are inactive.</summary>
    public static string Tree(SceneNode node, string indent = "")
    {
        var lines = indent + (node.ActiveSelf ? "" : "-") + node.Name;
        for (var i = 0; i < node.Transform.ChildCount; i++) lines += "\n" + Tree(node.Transform.GetChild(i).Node, indent + "  ");
        return lines;
    }
}
