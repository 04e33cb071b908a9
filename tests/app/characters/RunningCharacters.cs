using Varnok;

namespace Tessaly.Tests;

/// <summary>The real characters with their modules, without a window. A frame takes 0.02 seconds.</summary>
public abstract class RunningCharacters : IDisposable
{
    const float FRAME = 0.02f;

    readonly EngineHost host;

    /// <param name="files">Beside the game's own content, or in its place.</param>
    protected RunningCharacters(params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
        {
            var path = Path.Combine(Folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        var options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = Folder, ContentFolders = { Folder } };
        options.Assemblies.AddRange(Launch.Assemblies);
        Application.GameAssembly = typeof(GameAssembly).Assembly;
        host = new(options);
        host.LoadFirstScene("Characters");
        host.Step(FRAME);
        EngineObject.DestroyNow(SceneNode.Find("Outfits"));
        EngineConsole.LineWritten += Keep;
    }

    /// <summary>Where the game saves.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory("characters").FullName;

    /// <summary>Warnings and errors since the start.</summary>
    protected List<string> Problems { get; } = [];

    public void Dispose()
    {
        EngineConsole.LineWritten -= Keep;
        host.Dispose();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    protected static CompositeRigCharacter Create(string rig, RigSkeletonType type = RigSkeletonType.Animation)
    {
        var character = new CompositeRigCharacter();
        character.Setup(null, type);
        character.ApplyRow(RigDB.GetRow(rig));
        return character;
    }

    /// <summary>What a slot shows now.</summary>
    protected static string? Shown(CompositeRigCharacter character, string slot) => character.GetRigCharacter().Skeleton.FindSlot(slot)!.Attachment?.Name;

    protected void Seconds(float seconds)
    {
        for (var left = seconds; left > FRAME / 2; left -= FRAME) host.Step(FRAME);
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        if (kind != LineKind.Log) Problems.Add(text);
    }
}
