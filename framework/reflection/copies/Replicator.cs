using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Quorin;

/// <summary>
/// Clones, copies and compares objects field by field. Any thread may use it. A deep copy shares texts and objects that are
/// <see cref="ImmutableAttribute">immutable</see>, and lets an <see cref="ICloneable"/> clone itself. An object that is referred to twice
/// is copied twice. Private fields of base classes are not copied deeply: a clone shares their content, and a copy keeps its own.
/// </summary>
public static partial class Replicator
{
    /// <summary>How deeply objects may be nested. Beyond that they probably refer to themselves, and the copy throws.</summary>
    public const int TRAVERSE_DEPTH_LIMIT = 300;

    internal const BindingFlags BIND_FLAGS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Func<object, object> memberwiseClone =
        typeof(object).GetMethod(nameof(MemberwiseClone), BIND_FLAGS)!.CreateDelegate<Func<object, object>>();

    public static object MemberwiseClone(object source) => memberwiseClone(source);

    /// <summary>Clones an object by its own method if it has one, or else makes a shallow clone.</summary>
    public static object Clone(object source) => source is ICloneable cloneable ? cloneable.Clone() : MemberwiseClone(source);

    public static T Clone<T>(T source) where T : notnull => (T)Clone((object)source);

    /// <summary>Clones an object; null when its own method returns another type.</summary>
    public static T? CloneClass<T>(T source) where T : class => Clone((object)source) as T;

    [return: NotNullIfNotNull(nameof(source))]
    public static T? DeepClone<T>(T? source) => (T?)DoDeepClone(source, depth: 0);

    /// <summary>Copies the fields from one object to another of the same type, but not deeply. Has no effect on containers.</summary>
    public static void Copy(object from, object to)
    {
        var info = GetCommonClassInfo(from, to);
        foreach (var field in info.FlattenFields.Concat(info.RegularFields)) field.SetValue(to, field.GetValue(from));
    }

    public static void DeepCopy(object from, object to)
    {
        var info = GetCommonClassInfo(from, to);
        // A container would be emptied before it is copied.
        if (ReferenceEquals(from, to)) return;
        info.Cloner?.Copy(from, to, depth: 1);
        foreach (var field in info.FlattenFields) field.SetValue(to, field.GetValue(from));
        CloneRegularFields(info, from, to, depth: 1);
    }

    /// <summary>Compares arrays, lists, sets and dictionaries element by element, other objects by their own <c>Equals</c>.</summary>
    public static bool DeepContainerEquals(object? lhs, object? rhs) =>
        lhs == null || rhs == null ? lhs == rhs : DoDeepContainerEquals(GetCommonClassInfo(lhs, rhs), lhs, rhs);

    static ClassInfo GetCommonClassInfo(object lhs, object rhs) => lhs.GetType() == rhs.GetType()
        ? GetClassInfo(lhs.GetType())
        : throw new InvalidOperationException($"Type is different: {lhs.GetType().FullName}/{rhs.GetType().FullName}");

    static object? DoDeepClone(object? source, int depth)
    {
        if (source == null) return null;
        var info = GetClassInfo(source.GetType());
        if (info.IsCloneable) return ((ICloneable)source).Clone();
        if (info.IsFlattenType) return source;
        if (depth >= TRAVERSE_DEPTH_LIMIT)
            throw new InvalidOperationException($"A {info.Type.Name} lies over {TRAVERSE_DEPTH_LIMIT} objects deep; does it refer to itself?");
        if (info.Cloner != null) return info.Cloner.Clone(source, depth + 1);
        var clone = MemberwiseClone(source);
        CloneRegularFields(info, source, clone, depth + 1);
        return clone;
    }

    static void CloneRegularFields(ClassInfo info, object from, object to, int depth)
    {
        foreach (var field in info.RegularFields) field.SetValue(to, DoDeepClone(field.GetValue(from), depth));
    }

    static bool DoDeepContainerEquals(ClassInfo info, object? lhs, object? rhs)
    {
        if (lhs == rhs) return true;
        if (lhs == null || rhs == null) return false;
        return info.Cloner?.ContentEquals(lhs, rhs) ?? lhs.Equals(rhs);
    }
}
