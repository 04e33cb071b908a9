/*
 * Compares what the marked members and handlers of the given types ask for with the scenes and
 * templates, and lists what these cannot supply. FindMissing loads both into a new instance and
 * runs three checks on it. CheckMembers has to go first: it puts the nodes and instances that
 * members make into the shared world, where CheckComponents and CheckHandlers then find them too.
 * Faults pass through Miss into one set, which is returned in ordinal order.
 */
using System.Reflection;
using static Quorin.AssetInjector;

namespace Workbench;

/// <summary>
/// Looks up in the content everything that code asks for by markers: nodes, components, templates, resources, and controls for handlers.
/// Names that are passed in calls are left to <see cref="NamesInCalls"/>.
/// </summary>
public sealed class ContentNeeds
{
    /// <summary>
    /// With DeclaredOnly an inherited handler is examined just at the type that declares it, so
    /// that type has to be among the given ones. Static methods are not looked at.
    /// </summary>
    const BindingFlags DECLARED = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Type[] types;
    readonly Dictionary<string, SceneNode> templates = [];
    readonly SleepingWorld world;
    /// <summary>
    /// A set, so that a fault met again with the same wording, as when two siblings of one name
    /// hold the same component, is listed once.
    /// </summary>
    readonly HashSet<string> missing = [];

    ContentNeeds(IEnumerable<Type> types, IEnumerable<string> scenes)
    {
        this.types = [.. types.Where(type => type.IsClass && !type.ContainsGenericParameters)];
        foreach (var path in Resources.PathsOf(typeof(SceneNode)))
            if (Resources.Load<SceneNode>(path) is { } template)
                templates[path] = template;
        world = new(scenes);
    }

    /// <summary>Lists what is missing, each with the member that asks for it. Needs an open engine; nothing in it wakes.</summary>
    /// <param name="scenes">The scenes that are open while the game runs.</param>
    public static List<string> FindMissing(IEnumerable<Type> types, IEnumerable<string> scenes)
    {
        var needs = new ContentNeeds(types, scenes);
        needs.CheckMembers();
        needs.CheckComponents();
        needs.CheckHandlers();
        return [.. needs.missing.Order(StringComparer.Ordinal)];
    }

    void CheckMembers()
    {
        ClassInfo[] classes = [.. types.Select(GetOrCreateClassInfo)];
        var members = classes.SelectMany(info => info.Members.ToInject.Concat(info.StaticMembers.ToInject)).Distinct().ToArray();
        var makers = classes.SelectMany(info => MakersOf(info.Members).Concat(MakersOf(info.StaticMembers))).Distinct().ToArray();
        // Everything is placed before any path is looked up, since one member may ask for a node
        // that another makes. Makers of an unknown template are left out, as TryPlace would take
        // the null for a plain new node and add an empty one; CheckTemplate reports them.
        world.Place([.. members.OfType<SceneNodeInfo>().Select(ToPlacement), .. makers.Select(ToPlacement).Where(placement => placement.Template != null)]);

        foreach (var problem in classes.SelectMany(info => info.Problems)) missing.Add(problem);
        foreach (var maker in makers) CheckParent(maker, maker.Attr.ParentPath);
        foreach (var member in members)
            if (member is SceneNodeInfo made) CheckParent(made, made.Attr.ParentPath);
            else if (member is SceneObjectInfo found) CheckSceneObject(found);
            else if (member is AssetInfo asset) CheckAsset(asset);
            else if (member is TemplateInfo instance) CheckTemplate(instance);
    }

    /// <summary>The members that make an instance of a template. When several share one, that is the first of them.</summary>
    static IEnumerable<TemplateInfo> MakersOf(MemberList members) =>
        members.ToInject.OfType<TemplateInfo>().DistinctBy(info => (info.Attr.UsePool, info.Attr.TemplateName));

    static SleepingWorld.Placement ToPlacement(SceneNodeInfo made) =>
        new(made.Attr.ParentPath, made.Attr.Name, null, made.TargetType.IsSubclassOf(typeof(Component)) ? made.TargetType : null);

    SleepingWorld.Placement ToPlacement(TemplateInfo maker) =>
        new(maker.Attr.ParentPath, maker.Attr.InstanceName, templates.GetValueOrDefault(maker.TemplateName));

    void CheckSceneObject(SceneObjectInfo member)
    {
        // A local path starts at the component that holds the member, so it has no single answer
        // here; CheckComponents follows it from each place. This only makes sure that the
        // declaring type can have a place.
        if (!member.Attr.IsLocalPath) CheckNode(member, member.Attr.Path, [.. world.FindAll(member.Attr.Path)]);
        else if (!member.Member.DeclaringType!.IsSubclassOf(typeof(Component))) Miss(member.Member, $"only a component has something at \"{member.Attr.Path}\"");
    }

    void CheckParent(MemberInfoBase member, string? path)
    {
        // An empty path is no fault, as TryPlace then puts the node below the top of the world.
        if (!path.IsNullOrEmpty() && !world.FindAll(path).Any()) Miss(member.Member, $"there is no active node \"{path}\" to stand below");
    }

    void CheckNode(MemberInfoBase member, string path, List<SceneNode> nodes)
    {
        // One fitting node is enough. If a path leads to two nodes and only the second has the
        // wanted part, nothing is reported, as either may be the one that exists in the game.
        if (nodes.Count == 0) Miss(member.Member, $"there is no active node \"{path}\"");
        else if (!nodes.Exists(node => member.PartOf(node) != null)) Miss(member.Member, $"\"{path}\" has no {member.TargetType.Name}");
    }

    void CheckAsset(AssetInfo member)
    {
        // A template that is asked for as an asset must also have the part that the member wants.
        // The list holds just that template, so CheckNode can only report a missing part here.
        if (!Resources.Exists(member.Attr.Path, member.AssetType)) Miss(member.Member, $"there is no {member.AssetType.Name} {member.Attr.Path}");
        else if (templates.TryGetValue(member.Attr.Path, out var template) && member.AssetType == typeof(SceneNode)) CheckNode(member, member.Attr.Path, [template]);
    }

    void CheckTemplate(TemplateInfo member)
    {
        if (!templates.TryGetValue(member.TemplateName, out var template))
        {
            Miss(member.Member, "there is no template " + member.TemplateName);
            return;
        }
        if (member.Attr.RegisterDispatcher && template.GetComponent<DispatcherNodeComponent>() == null)
            Miss(member.Member, $"{member.TemplateName} has no DispatcherNodeComponent at its top");
        if (member.Attr.ChildPath == null) CheckNode(member, member.TemplateName, [template]);
        else if (template.FindChild(member.Attr.ChildPath) is { } child) CheckNode(member, $"{member.TemplateName}/{member.Attr.ChildPath}", [child]);
        else Miss(member.Member, $"{member.TemplateName} has no node \"{member.Attr.ChildPath}\"");
    }

    /// <summary>Checks the components in the content that look for others from their own place.</summary>
    void CheckComponents()
    {
        var components = new List<Component>();
        foreach (var (place, root) in templates.Select(template => (template.Key, template.Value)).Append(("Scenes", world.Top)))
        {
            root.GetComponentsInChildren(components, inactiveToo: true);
            // Instances that CheckMembers placed are met in their template and again below the
            // world, so a local path that fails in both gives two lines with different places.
            foreach (var component in components)
                foreach (var member in GetOrCreateClassInfo(component.GetType()).Members.ToInject.OfType<SceneObjectInfo>())
                    if (member.Attr.IsLocalPath && (member.Find(component) is not { } node || member.PartOf(node) == null))
                        Miss(member.Member, $"{place}{component.Transform.GetFullName()[root.Name.Length..]} has no {member.TargetType.Name} at \"{member.Attr.Path}\"");
        }
    }

    void CheckHandlers()
    {
        // Built only now, so that controls in the nodes and instances that CheckMembers placed
        // count with the filter they have there, besides the one from their template.
        var filters = new ControlFilters(world.Top, templates.Values);
        foreach (var method in types.SelectMany(type => type.GetMethods(DECLARED)))
            if (method.GetAttribute<HandlerAttribute>(false) is { Filter: string filter, IsOptional: false } && IsInterfaceMessage(method) && !filters.Contains(filter))
                Miss(method, $"no control sends as \"{filter}\"");
    }

    static bool IsInterfaceMessage(MethodInfo method) =>
        method.GetParameters() is [var message] && message.ParameterType.IsSubclassOfInclusive<EngineAssistantBase.UIMessageBase>();

    void Miss(MemberInfo member, string what) => missing.Add($"{member.DeclaringType!.GetCodableName()}.{member.Name}: {what}");
}
