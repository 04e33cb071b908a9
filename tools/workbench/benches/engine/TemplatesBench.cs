/*
 * Writes XML templates to a temporary folder, starts a headless host on it, and times how long a
 * dialog takes to be loaded, placed under a canvas, stepped once and destroyed. Dialog builds the
 * text of the templates, and Count reads the same text to tell the number of nodes in the printed
 * line. The canvas node must be called UIRoot, because Place looks it up by that name.
 */
using System.Text;

namespace Workbench;

/// <summary>Measures a large dialog: reading and placing it for the first time, and placing it again.</summary>
[Bench("templates", "reading and placing a large dialog")]
public static class TemplatesBench
{
    const int Rows = 33;

    public static int Run(Arguments arguments)
    {
        var folder = Directory.CreateTempSubdirectory("templates").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "Button.xml"), """
                <Node name="Button" size="200 80">
                  <Image color="#ffcc66"/><Button target="."/>
                  <Node name="Text" stretch="true"><Text text="Button" fontSize="32"/><TextOutline color="#8c2a4b" width="6"/></Node>
                </Node>
                """);
            // A small dialog comes first: in the game, too, the code has already run for the title screen.
            File.WriteAllText(Path.Combine(folder, "Title.xml"), Dialog(1));
            File.WriteAllText(Path.Combine(folder, "Dialog.xml"), Dialog(Rows));

            var options = new HostOptions { Headless = true };
            options.ContentFolders.Add(folder);
            using var host = new EngineHost(options);
            new SceneNode("UIRoot").AddComponent<Canvas>();
            Place(host, "Title");

            BenchLine.Print($"a dialog of {Count("Dialog")} nodes, first time", BenchLine.Milliseconds(1, () => Place(host, "Dialog")), "ms", 10);
            for (var i = 0; i < BenchLine.Times(200); i++) Place(host, "Dialog");
            BenchLine.Print("placed again, with its destruction", BenchLine.Milliseconds(501, () => Place(host, "Dialog")), "ms", 1);
            return 0;
        }
        finally
        {
            // Runs after the host is disposed, since its using scope ends with the try block, and
            // also when the bench throws.
            Directory.Delete(folder, recursive: true);
        }
    }

    static void Place(EngineHost host, string name)
    {
        var dialog = EngineObject.Instantiate(Resources.Load<SceneNode>(name)!, SceneNode.Find("UIRoot")!.Transform);
        // The step lets the new dialog live through one frame, so that the work of that frame is
        // part of the time.
        host.Step();
        EngineObject.DestroyNow(dialog);
    }

    static int Count(string name)
    {
        var nodes = 1;
        // Works line by line, so a second node on a line would be missed. A Use counts as two, the
        // button and the text inside it. A row thus makes 6, and 33 rows with the dialog and its
        // title make 33 * 6 + 2 = 200.
        foreach (var line in Dialog(Rows).Split('\n'))
            nodes += line.Contains("<Use") ? 2 : line.Contains("<Node") ? 1 : 0;
        return nodes - 1;
    }

    static string Dialog(int rows)
    {
        // The empty last line of the literal ends the text with a line break, so the first row
        // starts on a line of its own, as Count needs.
        var text = new StringBuilder("""
            <Node name="Dialog" size="720 480">
              <CanvasGroup/><Image color="#ffffff"/>
              <Node name="Title" anchor="0.5 1" pos="0 -60" size="600 60"><Text text="Title" fontSize="40"/><TextOutline width="6"/></Node>

            """);
        for (var i = 0; i < rows; i++)
            text.Append($"""
                  <Node name="Row{i}" pos="0 {i * 90}" size="600 80">
                    <Image color="#eeeeee"/><LayoutElement/>
                    <Node name="Icon" pos="-250 0" size="64 64"><Image type="Sliced"/></Node>
                    <Node name="Name" size="300 60"><Text text="Entry {i}" fontSize="28" align="MiddleLeft"/></Node>
                    <Node name="Count" pos="150 0"><Text text="{i}" fontSize="24"/></Node>
                    <Use template="Button" name="Buy" pos="220 0"><Node path="Text"><Text text="Buy"/></Node></Use>
                  </Node>

                """);
        return text.Append("</Node>").ToString();
    }
}
