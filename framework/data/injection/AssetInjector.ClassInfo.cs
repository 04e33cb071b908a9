using System.Reflection;

namespace Quorin;

// Finds the marked members of a class. This is done once for each class.
public static partial class AssetInjector
{
    internal sealed class ClassInfo
    {
        public ClassInfo(Type type, ClassInfo? parent)
        {
            Members = new(parent?.Members);
            StaticMembers = new(parent?.StaticMembers);
            foreach (var member in type.GetDeclaredMembers(isStaticToo: true))
                foreach (var marker in member.GetCustomAttributes(false))
                    if (Describe(member, marker) is { } info)
                        (member.IsStatic() ? StaticMembers : Members).Add(info);
        }

        public MemberList Members { get; }
        public MemberList StaticMembers { get; }

        /// <summary>What is wrong with attributes that stand in this class itself.</summary>
        public List<string> Problems { get; } = [];

        MemberInfoBase? Describe(MemberInfo member, object marker)
        {
            MemberInfoBase? info = marker switch
            {
                SceneNodeAttribute attr => new SceneNodeInfo(member, attr),
                SceneObjectAttribute attr => new SceneObjectInfo(member, attr),
                AssetAttribute attr => new AssetInfo(member, attr),
                TemplateAttribute attr => new TemplateInfo(member, attr),
                ManagedAttribute => new ManagedInfo(member),
                _ => null,
            };
            if (info == null) return null;
            var problem = member is PropertyInfo { CanRead: false } or PropertyInfo { CanWrite: false } ? "ComposeInfo(): Property should be able to read and write" : info.TypeProblem;
            if (problem == null) return info;
            Problems.Add($"AssetInjector.{problem}: {member.DumpString()}");
            EngineConsole.Error(Problems[^1]);
            return null;
        }
    }

    /// <summary>
    /// Marked members: first those of base classes, and of each class its properties before its fields. The order matters, because the
    /// first of several members decides where an instance goes that they share.
    /// </summary>
    internal sealed class MemberList(MemberList? inherited)
    {
        readonly List<MemberInfoBase> members = [.. inherited?.members ?? []];
        MemberInfoBase[]? toInject, toUninject;

        /// <summary>The members in the order in which they are filled: new nodes, nodes of the scene, resources, templates.</summary>
        public MemberInfoBase[] ToInject => toInject ??= [.. members.OrderBy(member => member.Stage)];
        public MemberInfoBase[] ToUninject => toUninject ??= [.. members.OrderByDescending(member => member.Stage)];

        public void Add(MemberInfoBase info)
        {
            // A property that is overridden is filled only once, as the override says.
            if (members.Find(other => other.Stage == info.Stage && info.Overrides(other)) is { } overridden) members.Remove(overridden);
            members.Add(info);
        }
    }

    internal enum Stage { SceneNode, SceneObject, Asset, Template, Managed }

    /// <summary>A member that is marked to be filled or released.</summary>
    internal abstract class MemberInfoBase(MemberInfo member)
    {
        // These delegates of the runtime's own accessors are fast enough: a call takes some ten nanoseconds.
        readonly Func<object?, object?> get = member is FieldInfo field ? field.GetValue : ((PropertyInfo)member).GetValue;
        readonly Action<object?, object?> set = member is FieldInfo field ? field.SetValue : ((PropertyInfo)member).SetValue;

        public MemberInfo Member => member;
        public Type TargetType { get; } = member.GetFieldOrPropertyType()!;
        public abstract Stage Stage { get; }

        /// <summary>The reason why the attribute can't stand on a member of this type; null when it can.</summary>
        public virtual string? TypeProblem => null;

        public abstract void Inject(object? obj, WorkingSet set);
        public abstract void Uninject(object? obj, WorkingSet set);

        public bool Overrides(MemberInfoBase other) =>
            member is PropertyInfo { GetMethod: { IsVirtual: true } own } && other.Member is PropertyInfo { GetMethod: { IsVirtual: true } its }
            && own.GetBaseDefinition() == its.GetBaseDefinition();

        protected bool IsNodeOrComponent => TargetType == typeof(SceneNode) || TargetType.IsSubclassOf(typeof(Component));

        protected object? GetValue(object? obj) => get(obj);
        protected void SetValue(object? obj, object? value) => set(obj, value);

        /// <summary>The node that the member holds, or on which the component is that it holds.</summary>
        protected SceneNode? GetNode(object? obj) => GetValue(obj) switch
        {
            SceneNode node => node.OrNull(),
            Component component => component ? component.Node : null,
            _ => null,
        };

        /// <summary>The node itself or its component, whichever fits the member's type.</summary>
        public object? PartOf(SceneNode node) => TargetType.IsInstanceOfType(node) ? node : node.GetComponent(TargetType);

        protected void Report(string problem, string name) => EngineConsole.Error($"AssetInjector.{problem}: {member.DumpString()} / {name}");
    }
}
