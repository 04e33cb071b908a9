/*
 * Fills members from resources and templates, and undoes that when their owner is released. Both
 * kinds run as stages of the loops in AssetInjector: resources come before templates when filling,
 * and after them when releasing. A resource member works alone, whereas template members cooperate
 * through the WorkingSet. During injection the set hands an instance made for one member to the
 * next that names it; during release it collects the instances by name, and they are destroyed or
 * returned to the pool only after the loop.
 */
using System.Reflection;

namespace Quorin;

// Fills the members that get a resource or an instance of a template.
public static partial class AssetInjector
{
    internal sealed class AssetInfo(MemberInfo member, AssetAttribute attr) : MemberInfoBase(member)
    {
        public AssetAttribute Attr => attr;
        public override Stage Stage => Stage.Asset;
        public override string? TypeProblem => IsText || TargetType.IsSubclassOf(typeof(EngineObject)) ? null : "ParseAsset(): Invalid asset type";

        /// <summary>The type of resource to load for this member.</summary>
        public Type AssetType => IsText ? typeof(TextResource) : IsComponent ? typeof(SceneNode) : TargetType;

        bool IsText => TargetType == typeof(string) || TargetType == typeof(byte[]);
        bool IsComponent => TargetType.IsSubclassOf(typeof(Component));

        public override void Inject(object? obj, WorkingSet set)
        {
            // The load asks for a node when the member is a component, because a component can
            // only be reached through the template that carries it.
            if (Resources.Load(attr.Path, AssetType) is not EngineObject asset)
                Report("InjectAsset(): " + WhyNotLoaded(), attr.Path);
            else if (asset is TextResource text && IsText)
                SetValue(obj, TargetType == typeof(string) ? text.Text : text.Bytes);
            else if (IsComponent && ((SceneNode)asset).GetComponent(TargetType) == null)
                Report("InjectAsset(): Can't find the Component", attr.Path);
            else
            {
                // For a component the whole template node is copied, and the member then gets the
                // component of the copy, not that of the shared resource.
                if (attr.Instancing) asset = EngineObject.Instantiate(asset);
                SetValue(obj, IsComponent ? ((SceneNode)asset).GetComponent(TargetType) : asset);
            }
        }

        public override void Uninject(object? obj, WorkingSet set)
        {
            // GetNode comes first so that a component member destroys its whole copied node. A
            // copy that is no node, such as a material, is destroyed through the value itself.
            if (attr.Instancing) EngineObject.Destroy(GetNode(obj) ?? GetValue(obj) as EngineObject);
            SetValue(obj, null);
        }

        string WhyNotLoaded() =>
            (IsText || IsComponent) && Resources.Exists(attr.Path, typeof(EngineObject)) ? "Asset is not a " + AssetType.Name : "No such asset";
    }

    internal sealed class TemplateInfo : MemberInfoBase
    {
        public TemplateInfo(MemberInfo member, TemplateAttribute attr) : base(member)
        {
            Attr = attr;
            // In "UI/Arrow#2" the last '#' is at index 8, so the template is "UI/Arrow". The full
            // name stays in Attr and serves as the key, which keeps this instance apart from that
            // of "UI/Arrow".
            var suffix = attr.TemplateName.LastIndexOf('#');
            TemplateName = suffix < 0 ? attr.TemplateName : attr.TemplateName[..suffix];
            if (attr.TemplateName.EndsWith('#')) EngineConsole.Warning("TemplatePool.ParseNamePart(): No Id Part: " + attr.TemplateName);
        }

        public TemplateAttribute Attr { get; }

        /// <summary>The template's name, without the suffix that asks for another instance.</summary>
        public string TemplateName { get; }
        public override Stage Stage => Stage.Template;

        public override void Inject(object? obj, WorkingSet set)
        {
            if (FindOrCreateInstance(set) is not { } instance)
            {
                EngineConsole.Error("AssetInjector.InjectTemplate(): Can't find the Template: " + Attr.TemplateName);
                return;
            }
            // Registers the root of the instance even if the member gets a child. Uninject has to
            // climb back to the same node to unregister it.
            if (Attr.RegisterDispatcher && obj != null) DispatcherNodeComponent.Register(instance, obj);
            if ((Attr.ChildPath == null ? instance : instance.FindChild(Attr.ChildPath)) is not { } node)
                EngineConsole.Error($"AssetInjector.InjectTemplate(): Can't find the Child: {Attr.TemplateName} / {Attr.ChildPath}");
            else if (PartOf(node) is not { } part)
                Report("InjectTemplate(): Can't find the Component", Attr.TemplateName);
            else
                SetValue(obj, part);
        }

        public override void Uninject(object? obj, WorkingSet set)
        {
            // Must be read before the member is cleared: the set used for injection was emptied
            // afterwards, so the member's value is what leads back to the instance.
            var instance = GetNode(obj);
            SetValue(obj, null);
            if (instance == null)
            {
                EngineConsole.Error("AssetInjector.UninjectTemplate(): Injected member should not be set to null: " + Member.DumpString());
                return;
            }
            // The member may hold a child, but the instance as a whole must be released, so this
            // climbs to the node with the tag.
            if (Attr.ChildPath != null && instance.GetComponentInParent<TemplateTag>() is { } tag) instance = tag.Node;
            if (Attr.RegisterDispatcher && obj != null) DispatcherNodeComponent.Unregister(instance, obj);
            // Members that share an instance have the same key, so only the first adds it and it
            // is released once.
            InstancesOf(set).TryAdd(Attr.TemplateName, instance);
        }

        Dictionary<string, SceneNode> InstancesOf(WorkingSet set) => Attr.UsePool ? set.SpawnedTemplates : set.InstantiatedTemplates;

        SceneNode? FindOrCreateInstance(WorkingSet set)
        {
            var instances = InstancesOf(set);
            // A later member gets the known instance as it is; its own parent path, instance name
            // and transform option have no effect.
            if (instances.TryGetValue(Attr.TemplateName, out var known)) return known;
            var created = Attr.UsePool
                ? TemplatePool.Spawn(TemplateName, Attr.ParentPath, Attr.InstanceName, Attr.DoNotInitializeTransform)
                : TemplatePool.Instantiate(TemplateName, Attr.ParentPath, Attr.InstanceName, Attr.DoNotInitializeTransform);
            if (created != null) instances[Attr.TemplateName] = created;
            return created;
        }
    }
}
