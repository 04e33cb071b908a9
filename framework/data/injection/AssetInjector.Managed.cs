/*
 * Empties members marked as managed when their owner is released. Uninject hands the value and its
 * declared type to CleanupManaged, which either releases it directly or passes the entries of a
 * container to CleanupEntries, which calls back for each one. Nested containers are thus handled
 * from the inside out, guided by the declared types and not by those of the entries.
 */
using System.Collections;
using System.Reflection;

namespace Quorin;

// Releases the members that their owner fills.
public static partial class AssetInjector
{
    internal sealed class ManagedInfo(MemberInfo member) : MemberInfoBase(member)
    {
        public override Stage Stage => Stage.Managed;
        public override string? TypeProblem =>
            IsReleased(TargetType) || TargetType.IsGenericContainer() || TargetType.IsArray && !TargetType.GetElementType()!.IsValueType
                ? null
                : "ParseManaged(): Invalid target type";

        public override void Inject(object? obj, WorkingSet set) { }

        public override void Uninject(object? obj, WorkingSet set)
        {
            CleanupManaged(GetValue(obj), TargetType);
            // CleanupManaged only has its own copy of the reference, so the member itself is
            // cleared here.
            if (!TargetType.IsContainer()) SetValue(obj, null);
        }

        static bool IsReleased(Type type) => type == typeof(SceneNode) || type.IsSubclassOfInclusive<Chore>() || type.IsSubclassOfInclusive<EntityBase>();

        static void CleanupManaged(object? value, Type type)
        {
            if (!EngineObject.IsAlive(value) || value is ICollection { Count: 0 }) return;
            if (IsReleased(type)) Smart.Cleanup(ref value);
            else if (value is IDictionary dictionary)
            {
                // Keys and values are judged separately: for a Dictionary<int, SceneNode> the keys
                // are skipped as value types and the nodes are released.
                CleanupEntries(dictionary.Keys, type.GenericTypeArguments[0]);
                CleanupEntries(dictionary.Values, type.GenericTypeArguments[1]);
                dictionary.Clear();
            }
            else if (type.IsContainer())
            {
                CleanupEntries((IEnumerable)value, type.GetElementTypeEx()!);
                // An array keeps its length and gets null entries. Other containers are emptied
                // through reflection, because their element type is known only at run time.
                if (value is Array array) Array.Clear(array);
                else type.GetMethod("Clear")!.Invoke(value, null);
            }
        }

        static void CleanupEntries(IEnumerable entries, Type type)
        {
            if (type.IsValueType) return;
            // Copy the entries, because an entity may remove itself from the list while it is cleaned up.
            foreach (var entry in entries.Cast<object?>().ToArray()) CleanupManaged(entry, type);
        }
    }
}
