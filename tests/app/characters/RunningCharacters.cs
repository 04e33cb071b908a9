using Varnok;

namespace Tessaly.Tests;

/// <summary>Base class of tests with the real characters, without a window. A frame takes 0.02 seconds.</summary>
public abstract class RunningCharacters : GameFixture
{
    const float FRAME = 0.02f;

    readonly EngineHost host;

    /// <param name="files">Files that are added to the game's content, or replace some of it.</param>
    protected RunningCharacters(params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files) Write(name, text);
        var options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = Folder, ContentFolders = { Folder } };
        options.Assemblies.AddRange(Launch.Assemblies);
        Application.GameAssembly = typeof(GameAssembly).Assembly;
        host = new(options);
        host.LoadFirstScene("Characters");
        host.Step(FRAME);
        EngineObject.DestroyNow(SceneNode.Find("Outfits"));
    }

    protected override void Stop()
    {
        EntitySystem.Cleanup<CharacterAnimation>();
        EntitySystem.Cleanup<CompositeRigCharacter>();
        host.Dispose();
    }

    protected static CompositeRigCharacter Create(string rig, RigSkeletonType type = RigSkeletonType.Animation)
    {
        var character = new CompositeRigCharacter();
        character.Setup(null, type);
        character.ApplyRow(RigDB.GetRow(rig));
        return character;
    }

    /// <summary>Returns the name of the picture that a slot shows now; null when it is empty.</summary>
    protected static string? Shown(CompositeRigCharacter character, string slot) => character.GetRigCharacter().Skeleton.FindSlot(slot)!.Attachment?.Name;

    protected void Seconds(float seconds)
    {
        for (var left = seconds; left > FRAME / 2; left -= FRAME) host.Step(FRAME);
    }
}
