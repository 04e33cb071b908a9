using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds the sleeping node tree of a template or scene: first all nodes and components, then their settings, so that these may refer
/// to whatever the file names. The tree is what gets copied when the template is placed; no text is read again.
/// </summary>
internal sealed class TemplateReader
{
    /// <summary>Templates whose nodes exist while their settings are being read, so that two of them can refer to each other.</summary>
    static readonly Dictionary<string, SceneNode> unfinished = [];

    readonly XmlFile file;
    readonly List<SceneNode> roots = [];
    readonly NodePaths paths;
    readonly SettingReader settings;
    readonly List<(SceneNode? Start, XElement Element)> waiting = [];
    readonly List<(Component Component, XElement Element)> components = [];
    readonly Dictionary<SceneNode, int> orders = [];

    TemplateReader(XmlFile file, bool isScene)
    {
        this.file = file;
        paths = new(roots, isScene);
        settings = new(file, paths);
    }

    /// <summary>Builds a template; null, with an error line, when its root uses a template that cannot be placed.</summary>
    public static SceneNode? ReadTemplate(XmlFile file)
    {
        var reader = new TemplateReader(file, isScene: false);
        if (reader.Place(file.Root, null) is not { } root) return null;
        unfinished[file.File] = root;
        try
        {
            reader.Finish();
        }
        finally
        {
            unfinished.Remove(file.File);
        }
        return root;
    }

    public static SceneNode? FindUnfinished(string path) => unfinished.GetValueOrDefault(path + ".xml");

    /// <summary>Builds the root nodes of a scene, in their order.</summary>
    public static List<SceneNode> ReadScene(XmlFile file)
    {
        var reader = new TemplateReader(file, isScene: true);
        foreach (var element in file.Root.Elements()) reader.Visit(element, null);
        reader.Finish();
        return reader.roots;
    }

    void Visit(XElement element, SceneNode? parent)
    {
        if (element.Name.LocalName == "Node" && element.Attribute("path") != null)
            waiting.Add((parent, element));
        else if (element.Name.LocalName is "Node" or "Use")
            Place(element, parent);
        else if (parent is null)
            file.Error(element, $"<{element.Name.LocalName}> cannot stand here");
    }

    SceneNode? Place(XElement element, SceneNode? parent)
    {
        var node = element.Name.LocalName == "Use" ? PlaceTemplate(element, parent) : new SceneNode("Node", NodePlacement.IsRect(element, parent), parent);
        if (node is null) return null;
        if (parent is null) roots.Add(node);
        Fill(node, element, element.Name.LocalName == "Use");
        return node;
    }

    SceneNode? PlaceTemplate(XElement element, SceneNode? parent)
    {
        var name = element.Attribute("template")?.Value ?? "";
        if (Resources.IsBeingRead(name))
            file.Error(element, $"{name} uses itself");
        else if (Resources.Load<SceneNode>(name) is { } template)
            return CopyAsleep(template, parent);
        else
            file.Error(element, $"there is no template {name}");
        return null;
    }

    // A copy without a parent would enter the active scene and wake, so a root gets one for the moment.
    static SceneNode CopyAsleep(SceneNode template, SceneNode? parent)
    {
        var copy = EngineObject.Instantiate(template, (parent ?? new SceneNode("", rect: false, null)).Transform);
        if (parent is null) copy.Leave();
        copy.Name = template.Name;
        return copy;
    }

    /// <param name="isPresent">Whether the node came with components, which the elements may then set instead of adding new ones.</param>
    void Fill(SceneNode node, XElement element, bool isPresent)
    {
        if (NodePlacement.Apply(node, element, file) is { } order) orders[node] = order;

        // Paths into a used template are resolved before new nodes can take over its names.
        if (isPresent)
            foreach (var child in element.Elements("Node").Where(child => child.Attribute("path") != null))
                if (NodePaths.Below(node, child.Attribute("path")!.Value) is { } found)
                {
                    child.AddAnnotation(found);
                    Fill(found, child, isPresent: true);
                }

        var met = new Dictionary<Type, int>();
        foreach (var child in element.Elements())
            if (child.Name.LocalName is "Node" or "Use")
            {
                if (child.Annotation<SceneNode>() is null) Visit(child, node);
            }
            else if (ClassNames.Component(child.Name.LocalName) is { } type)
            {
                var turn = met.GetValueOrDefault(type);
                met[type] = turn + 1;
                if (((isPresent ? Present(node, type, turn) : null) ?? Add(node, type, child)) is { } component) components.Add((component, child));
            }
            else
                file.Error(child, $"there is no component {child.Name.LocalName}");
    }

    Component? Add(SceneNode node, Type type, XElement element)
    {
        try
        {
            return node.AddComponent(type);
        }
        catch (Exception e)
        {
            file.Error(element, $"no {type.Name} could be made: {e.GetBaseException().Message}");
            return null;
        }
    }

    static Component? Present(SceneNode node, Type type, int turn)
    {
        foreach (var component in node.Components)
            if (component.GetType() == type && turn-- == 0)
                return component;
        return null;
    }

    void Finish()
    {
        ResolvePaths();
        foreach (var (component, element) in components) settings.Apply(component, element, component.Node);
        if (orders.Count > 0) SortSiblings();
    }

    // A path may lead to a node that stands below another path, in any order of the files.
    void ResolvePaths()
    {
        for (var resolved = true; resolved && waiting.Count > 0;)
        {
            resolved = false;
            var round = waiting.ToArray();
            waiting.Clear();
            foreach (var (start, element) in round)
            {
                var path = element.Attribute("path")!.Value;
                var node = start is null ? paths.FromRoots(path) : NodePaths.Below(start, path);
                if (node is null)
                {
                    waiting.Add((start, element));
                    continue;
                }
                resolved = true;
                Fill(node, element, isPresent: true);
            }
        }
        foreach (var (_, element) in waiting)
            file.Error(element, $"there is no node \"{element.Attribute("path")!.Value}\" here");
    }

    void SortSiblings()
    {
        var sorted = roots.OrderBy(root => orders.GetValueOrDefault(root)).ToArray();
        roots.Clear();
        roots.AddRange(sorted);
        foreach (var parent in orders.Keys.Select(node => node.Transform.Parent).Where(parent => parent is not null).Distinct().ToArray())
        {
            var children = Enumerable.Range(0, parent!.ChildCount).Select(parent.GetChild).OrderBy(child => orders.GetValueOrDefault(child.Node)).ToArray();
            for (var i = 0; i < children.Length; i++) children[i].SiblingIndex = i;
        }
    }
}
