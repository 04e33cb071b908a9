using System.Collections;

namespace Quorin;

/// <summary>The developer commands of the framework itself.</summary>
public class BuiltInDevCommandModule : Module
{
    /// <summary>How often to look for a new screenshot. If it is not there by then, it could not be written.</summary>
    const int MOST_TRIES = 50;

    [DevCommand("Built-in")]
    public void TakeScreenshot()
    {
        var folder = EnginePath.PlatformCombine(EnginePath.StoragePathBase, "Screenshots");
        PathEx.AssureDirectory(folder);
        var path = PathEx.AssureUniqueFilePath(folder, "Scr", ".png");
        if (path.Length == 0)
        {
            EngineConsole.Error("There is no name left for a screenshot in " + folder);
            return;
        }
        ScreenCapture.Save(path);
        EngineConsole.Info("Screenshot taken: " + path);
        Chore.Execute(TransferChore(path));
    }

    [DevCommand("Built-in")]
    public void PrintBuildInfo()
    {
        var config = GameSystem.Config;
        EngineConsole.Info($"BuildEnv: {config["BuildHost"]} / {config["BuildHostId"]} / {config["BuildTimestamp"]}");
    }

    /// <summary>Waits for the screenshot, which is written at the end of the frame, and sends it to viewers on other machines.</summary>
    static IEnumerator TransferChore(string path)
    {
        for (var tries = 0; !File.Exists(path); tries++)
        {
            if (tries == MOST_TRIES) yield break;
            yield return WaitFor.Seconds(0.1f);
        }
        var name = Path.GetFileName(path);
        new DevCommandManager.SaveFileCall { Category = "Screenshot", Filename = name, Data = File.ReadAllBytes(path) }.Dispatch();
        EngineConsole.Info("Screenshot transfered: " + name);
    }
}
