/*
 * Base for tests that run characters in a headless host. The constructor loads the scene, steps
 * one frame and only then starts to collect problems; a test creates characters, lets time pass
 * with Seconds and looks at Shown or Problems. Dispose undoes the subscription and removes the
 * temporary folder.
 */
using Varnok;

namespace Tessaly.Tests;

/// <summary>The real characters with their modules, without a window. A frame takes 0.02 seconds.</summary>
public abstract class RunningCharacters : IDisposable
{
    const float FRAME = 0.02f;

    readonly string folder = Directory.CreateTempSubdirectory("characters").FullName;
    readonly EngineHost host;

    protected RunningCharacters()
    {
        var options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, PersistentFolder = folder };
        options.Assemblies.AddRange([typeof(Quorin.FrameworkAssembly).Assembly, typeof(GameAssembly).Assembly]);
        Application.GameAssembly = typeof(GameAssembly).Assembly;
        host = new(options);
        host.LoadFirstScene("Characters");
        host.Step(FRAME);
        EngineObject.DestroyNow(SceneNode.Find("Outfits"));
        // Subscribed last, so warnings written while the scene loads are not in Problems.
        EngineConsole.LineWritten += Keep;
    }

    /// <summary>Warnings and errors since the start.</summary>
    protected List<string> Problems { get; } = [];

    public void Dispose()
    {
        EngineConsole.LineWritten -= Keep;
        // The host has its persistent folder there, so it ends before the folder is deleted.
        host.Dispose();
        Directory.Delete(folder, true);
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
        // Half a frame as the bound absorbs rounding errors of the repeated subtraction: 0.1
        // seconds gives five steps, even if a tiny rest remains. Zero gives none.
        for (var left = seconds; left > FRAME / 2; left -= FRAME) host.Step(FRAME);
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        if (kind != LineKind.Log) Problems.Add(text);
    }
}
