using System.Collections;

namespace Varnok;

// The part of the sound that loads and unloads sets of sounds, which only some screens need.
public partial class SoundModule
{
    const string SOUND_PARENT = "Data";

    public static IEnumerator LoadBundleSounds(string name)
    {
        if (GameSystem.IsConfigOn("DLCDownload")) yield return LoadBundleTemplate("sounds", name);
        else
        {
            yield return WaitFor.Update();
            if (Resources.Load<SceneNode>("DLC/" + name) is { } template) Place(template, name);
            else EngineConsole.Error("SoundModule.LoadBundleSounds(): Can't find the Template: DLC/" + name);
        }
        SceneNodeEx.MoveTo(name, SOUND_PARENT, false);
        // The new sounds may belong to a bus that doesn't know the player's mute setting yet.
        if (isInitialized) UpdateMuteFXStatus();
    }

    public static void UnloadBundleSounds(string name)
    {
        if (SceneNodeEx.Find($"{SOUND_PARENT}/{name}") is { } sounds) SceneNodeEx.Destroy(sounds);
    }

    public static IEnumerator LoadBundleTemplate(string bundle, string templateName)
    {
        yield return WaitFor.Update();
        var request = new BundleModule.LoadRequest { BundleName = bundle, AssetName = templateName + ".prefab", Type = typeof(SceneNode), IsAsync = true };
        yield return WaitFor.Reply(request);
        if (request is { Success: true, Object: SceneNode template }) Place(template, templateName);
        else EngineConsole.Error($"LoadingController.LoadBundleTemplate(): Can't find the Template: {bundle} / {templateName}");
    }

    static void Place(SceneNode template, string name)
    {
        var sounds = EngineObject.Instantiate(template);
        sounds.Name = name;
        sounds.SetActive(true);
    }
}
