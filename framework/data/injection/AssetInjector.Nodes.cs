/*
 * Fills members with nodes that are created for the owner, or with nodes found in the scene.
 * Created nodes are shared through WorkingSet.SceneNodes, keyed by path: the first member creates
 * the node while filling, and during release the first one records it for destruction after the
 * loop. Found nodes are not recorded, so releasing them only clears the member.
 */
using System.Reflection;

namespace Quorin;

// Fills the members that get a new node or one of the scene.
public static partial class AssetInjector
{
    internal sealed class SceneNodeInfo(MemberInfo member, SceneNodeAttribute attr) : MemberInfoBase(member)
    {
        /// <summary>
        /// Parent "UI" and name "Bar" give "UI/Bar"; without a parent the key is "/Bar".
        /// </summary>
        readonly string rawPath = attr.ParentPath + "/" + attr.Name;

        public SceneNodeAttribute Attr => attr;
        public override Stage Stage => Stage.SceneNode;
        public override string? TypeProblem => IsNodeOrComponent ? null : "ParseSceneNodeObj(): Invalid SceneNode type";

        public override void Inject(object? obj, WorkingSet set)
        {
            if (!set.SceneNodes.TryGetValue(rawPath, out var node))
                set.SceneNodes[rawPath] = node = SceneNodeEx.Create(attr.Name, attr.ParentPath);
            // A component that the node lacks is added, so members of different component types
            // can share one node.
            SetValue(obj, PartOf(node) ?? node.AddComponent(TargetType));
        }

        public override void Uninject(object? obj, WorkingSet set)
        {
            // Once one member has recorded the node, the others with this path are only cleared,
            // whatever they hold. The first must still hold a live node, or there is nothing to
            // record.
            if (!set.SceneNodes.ContainsKey(rawPath))
            {
                if (GetNode(obj) is not { } node)
                {
                    EngineConsole.Error("AssetInjector.UninjectSceneNodeObj(): Do not modify injected value: " + Member.DumpString());
                    return;
                }
                set.SceneNodes[rawPath] = node;
            }
            SetValue(obj, null);
        }
    }

    internal sealed class SceneObjectInfo(MemberInfo member, SceneObjectAttribute attr) : MemberInfoBase(member)
    {
        public SceneObjectAttribute Attr => attr;
        public override Stage Stage => Stage.SceneObject;
        public override string? TypeProblem => IsNodeOrComponent ? null : "ParseSceneObj(): Invalid SceneObject type";

        public override void Inject(object? obj, WorkingSet set)
        {
            // This check must come before Find, which uses the owner without a null check for
            // local paths. Static members pass null as their owner.
            if (attr.IsLocalPath && obj is not Component)
                Report(obj == null ? "InjectSceneObj(): Static field can't use LocalPath" : "InjectSceneObj(): Only component type can use LocalPath", attr.Path);
            else if (Find(obj as Component) is not { } node)
                Report("InjectSceneObj(): Can't find the SceneObject", attr.Path);
            else if (PartOf(node) is not { } part)
                Report("InjectSceneObj(): Can't find the Component", attr.Path);
            else
                SetValue(obj, part);
        }

        /// <summary>Only clears the member, because the node belongs to the scene.</summary>
        public override void Uninject(object? obj, WorkingSet set) => SetValue(obj, null);

        /// <summary>Finds the node. A local path starts at the owner.</summary>
        public SceneNode? Find(Component? owner) =>
            !attr.IsLocalPath ? SceneNodeEx.Find(attr.Path)
            : attr.Path == "." ? owner!.Node
            : owner!.Node.FindChild(attr.Path);
    }
}
