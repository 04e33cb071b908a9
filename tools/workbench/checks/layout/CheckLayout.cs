namespace Workbench;

/// <summary>Lays out every screen in every language, in windows of several shapes, and names whatever does not fit.</summary>
[Command("--check-layout", "names texts that do not fit and controls outside the window")]
public static class CheckLayout
{
    /// <summary>At 14:9, the canvas has the fewest units side by side: in a higher window, it keeps its usual width.</summary>
    static readonly (string Name, int Width, int Height)[] windows =
        [("4:3", 960, 720), ("14:9", 1120, 720), ("half a screen", 960, 1080), ("21:9", 1680, 720)];

    public static int Run(Arguments arguments) => CheckReport.Print(Problems(Launch.HeadlessOptions(arguments)), "All screens fit.");

    /// <summary>Lists one line for each fault, with the languages and windows in which it shows; empty when everything fits.</summary>
    public static List<string> Problems(HostOptions options)
    {
        List<(string Fault, LangCode Language, string Window)> found = [];
        foreach (var window in windows)
        {
            options.Width = window.Width;
            options.Height = window.Height;
            using var room = new Showroom(options);
            if (room.Screens.Count == 0) return ["There are no screens."];
            foreach (var screen in room.Screens)
                foreach (var language in Enum.GetValues<LangCode>())
                    foreach (var fault in Faults(room, room.Show(screen, language), screen.Name))
                        found.Add((fault, language, window.Name));
        }
        return
        [
            .. from finding in found
               group finding by finding.Fault into same
               orderby same.Key
               select $"{same.Key} ({Listed(same.Select(one => one.Language))} at {Listed(same.Select(one => one.Window))})"
        ];
    }

    /// <summary>Lists the faults of a node and all below it. Hidden nodes are shown one by one, as many share one place.</summary>
    static List<string> Faults(Showroom room, SceneNode node, string path)
    {
        var wasHidden = !node.ActiveSelf;
        if (wasHidden)
        {
            node.SetActive(true);
            room.Settle();
        }
        List<string> faults = [.. LayoutRules.Broken(node, room.Window).Select(rule => $"{path}: {rule}")];
        for (var i = 0; i < node.Transform.ChildCount; i++)
        {
            var child = node.Transform.GetChild(i).Node;
            faults.AddRange(Faults(room, child, $"{path}/{child.Name}"));
        }
        if (wasHidden)
        {
            node.SetActive(false);
            Canvas.RebuildNow();
        }
        return faults;
    }

    static string Listed<T>(IEnumerable<T> values) => string.Join(", ", values.Distinct());
}
