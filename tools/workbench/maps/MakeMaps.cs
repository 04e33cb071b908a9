/*
 * Turns each JSON layout of a folder into a map file of the same name by running the town editor
 * in an engine host. Run opens the editor scene once, and Convert uses that one editor for layout
 * after layout, so it initializes the scene objects before it fills in the next world. A layout
 * with a JSON mistake is reported and skipped, and the exit code becomes 1.
 */
using Newtonsoft.Json;

namespace Workbench;

/// <summary>Turns the layouts beside this file into the game's map files, with the help of the map editor.</summary>
[Command("--make-maps [--from DIR] [--out DIR]", "writes the town's map files from their layouts")]
public static class MakeMaps
{
    public const string Layouts = "tools/workbench/maps/layouts", Maps = "content/Town/Data";

    public static int Run(Arguments arguments)
    {
        var layouts = Directory.GetFiles(arguments.Value("--from") ?? Layouts, "*.json");
        var folder = Directory.CreateDirectory(arguments.Folder("--out") ?? Maps).FullName;
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        var editor = OpenEditor(host);
        var failures = layouts.Count(layout => !Convert(editor, layout, Path.Combine(folder, Path.GetFileName(layout))));
        editor.InitializeSceneObjects();
        return failures == 0 ? 0 : 1;
    }

    public static TownEditorManager OpenEditor(EngineHost host)
    {
        host.LoadFirstScene("MapEditor");
        host.Step();
        return SceneNodeEx.Find<TownEditorManager>("Root")!;
    }

    public static bool Convert(TownEditorManager editor, string layoutFile, string mapFile)
    {
        try
        {
            editor.InitializeSceneObjects();
            editor.ApplyTownWorld(MapLayout.Read(layoutFile).Fill(editor.CreateTownWorld()));
        }
        catch (JsonException mistake)
        {
            // Only JSON mistakes, such as an unknown key, are caught; any other exception ends the
            // whole run.
            Console.Error.WriteLine($"{layoutFile}: {mistake.Message}");
            return false;
        }
        editor.UpdateTownView();
        editor.UpdateSortingOrder();
        return editor.SaveToJson(mapFile);
    }
}
