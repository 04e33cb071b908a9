using System.Collections;

namespace Workbench;

/// <summary>Prints the names of the templates and canvases that a play has shown, as <see cref="Showroom"/> names them.</summary>
static class ScreenRecord
{
    public const string OPTION = "--screens";

    /// <summary>The beginning of each line that names a screen.</summary>
    public const string LINE = "screen ";

    const float SECONDS_BETWEEN_LOOKS = 0.1f;

    public static void Join(PlayRunner play)
    {
        if (Application.CommandLine.Contains(OPTION)) play.StartRoutine(Tell());
    }

    static IEnumerator Tell()
    {
        var told = new HashSet<string>();
        var templates = new List<TemplateTag>();
        var canvases = new List<Canvas>();
        while (true)
        {
            SceneNode.AllActive(templates);
            SceneNode.AllActive(canvases);
            string[] shown = [.. templates.Select(template => template.TemplateName), .. canvases.Select(canvas => Showroom.CANVASES + canvas.Node.Name)];
            foreach (var name in shown.Where(told.Add)) Console.WriteLine(LINE + name);
            for (var next = PlayClock.Now + SECONDS_BETWEEN_LOOKS; PlayClock.Now < next;) yield return null;
        }
    }
}
