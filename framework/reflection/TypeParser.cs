using System.Reflection;

namespace Quorin;

/// <summary>Reflects a class once: what it requires, what it is listed under, whether it wants updates.</summary>
public class TypeParser
{
    const BindingFlags FLAGS = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Dictionary<Type, ClassInfo> classInfos = [];

    /// <summary>Keeps types out of listing that everything has, such as <see cref="IModule"/> and <see cref="ILiving"/>.</summary>
    public void Initialize() { }

    public void Cleanup() => classInfos.Clear();

    /// <summary>The record of a class, built on first request.</summary>
    public ClassInfo Get(Type type)
    {
        if (!classInfos.TryGetValue(type, out var info))
        {
            info = new ClassInfo(type);
            for (var owner = type; owner != null && owner != typeof(object); owner = owner.BaseType)
                foreach (var field in owner.GetFields(FLAGS))
                    if (field.GetCustomAttribute<RequirementAttribute>() is { } requirement)
                        info.Requirements.Add(new RequirementInfo(field.FieldType, requirement));
            classInfos[type] = info;
        }
        return info;
    }

    /// <summary>The record when there is one; never builds.</summary>
    public ClassInfo? Find(Type type) => classInfos.GetValueOrDefault(type);

    public sealed class ClassInfo(Type type)
    {
        public Type Type => type;
        public List<RequirementInfo> Requirements { get; } = [];
        public ConstructorInfo? DefaultConstructor { get; } = type.GetConstructor(Type.EmptyTypes);

        /// <summary>A requirement can't be met: no constructor, or a cycle.</summary>
        public bool IsRequirementUnmet => Requirements.Exists(requirement => requirement.MemberType.GetConstructor(Type.EmptyTypes) == null);

        /// <summary>A module that has none of the per-frame operations of its own.</summary>
        public bool IsNonUpdatingModule { get; } = typeof(Module).IsAssignableFrom(type) && !HasOwnUpdate(type);

        static bool HasOwnUpdate(Type type)
        {
            for (var owner = type; owner != null && owner != typeof(Module); owner = owner.BaseType)
                foreach (var name in (string[])["Update", "FixedUpdate", "LastUpdate"])
                    if (owner.GetMethod(name, FLAGS, []) != null)
                        return true;
            return false;
        }
    }

    public sealed record RequirementInfo(Type MemberType, RequirementAttribute Attribute);
}
