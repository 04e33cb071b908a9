/*
 * Starts a host and goes through the entries of all packed indexes, treating each by its kind and
 * root element. Problems are collected mainly by listening to the console: Note puts error lines
 * into the list, with the entry being checked as their context. Names that were asked for but not
 * found are added after the last entry.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Reads every packed resource, builds every scene, places and destroys every template, and lists what went wrong.</summary>
public static class ContentCheck
{
    /// <summary>Runs the check and lists what went wrong; the list is empty when all is well.</summary>
    public static List<string> Problems(HostOptions options)
    {
        var problems = new List<string>();
        if (AssetIndex.Open(options.AssetsFolder) is not { } index) return [$"There is no packed content in {options.AssetsFolder}"];
        var current = "Start";
        EngineConsole.LineWritten += Note;
        try
        {
            // The host is disposed when the try block ends, before Note is removed, so errors
            // written while it shuts down are listed too.
            using var host = new EngineHost(options);
            host.LoadFirstScene("Picture");
            // Folders without an index are dropped by OfType.
            foreach (var packed in options.MoreAssetsFolders.Select(AssetIndex.Open).OfType<AssetIndex>().Prepend(index))
                foreach (var entry in packed.Entries)
                {
                    current = entry.Path;
                    Check(host, packed, entry);
                }
            foreach (var missed in Resources.Missed) problems.Add($"{missed.Path}: asked for as {missed.Kind}, but there is none");
            current = "End";
        }
        finally
        {
            EngineConsole.LineWritten -= Note;
        }
        return problems;

        void Note(string text, string stackTrace, LineKind kind)
        {
            if (kind is LineKind.Log or LineKind.Warning) return;
            // The entry is put in front only if the text doesn't name it: "Data/a.json:3: ..."
            // already contains "Data/a".
            problems.Add(text.Contains(current) ? text : $"{current}: {text}");
        }
    }

    static void Check(EngineHost host, AssetIndex index, AssetEntry entry)
    {
        // The order matters: scenes are built, other known root elements are loaded as their type,
        // and the remaining XML is only parsed.
        switch (entry.Kind)
        {
            case AssetKind.Xml when entry.RootElement == "Scene":
                // Cuts the folder off, so "Scenes/Shop" becomes "Shop"; a scene's path must start
                // with that folder.
                SceneLoader.Build(entry.Path["Scenes/".Length..]);
                break;
            case AssetKind.Xml when XmlAssets.TypeOf(entry.RootElement) is { } type:
                if (Resources.Load(entry.Path, type) is SceneNode template) Place(host, template);
                break;
            case AssetKind.Xml:
                XmlFile.Parse(entry.Path + entry.Extension, index.ReadBytes(entry));
                break;
            case AssetKind.Text when entry.Extension == ".json":
                ReadJson(entry, index.ReadBytes(entry));
                break;
        }
    }

    static void Place(EngineHost host, SceneNode template)
    {
        var root = SceneNode.Find(template.Transform is RectTransform ? "UIRoot" : "2DRoot")!;
        var copy = EngineObject.Instantiate(template, root.Transform);
        copy.SetActive(true);
        // Errors from these steps, and from the one after Destroy, are listed under this template,
        // because the current entry changes only after Place returns.
        host.Step();
        host.Step();
        EngineObject.Destroy(copy);
        host.Step();
    }

    static void ReadJson(AssetEntry entry, byte[] bytes)
    {
        try
        {
            JToken.Parse(new TextResource(bytes).Text);
        }
        catch (JsonReaderException e)
        {
            // Writing the mistake as an error line brings it to Note, and the check goes on with
            // the next entry.
            EngineConsole.Error($"{entry.Path}{entry.Extension}:{e.LineNumber}: {e.Message}");
        }
    }
}
