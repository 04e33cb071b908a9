using System.Reflection;

namespace Quorin;

/// <summary>
/// Finds, reads, writes and calls members by their name, whether public or not. With an object, its own class is searched, where private
/// members of base classes are not visible: to reach those, pass the base class and the object. With only a type, the member must be
/// static. Slow: for setup and files, not for every frame.
/// </summary>
public static class Reflection
{
    public const BindingFlags ALL_BIND = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The first type with this full name in all loaded assemblies.</summary>
    public static Type? FindType(string name) =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type != null);

    public static Type? FindType(Assembly assembly, string name) => assembly.GetType(name);

    /// <summary>The field with this name or, if there is none, the property.</summary>
    public static MemberInfo? FindMember(Type type, string name) => type.GetField(name, ALL_BIND) ?? (MemberInfo?)type.GetProperty(name, ALL_BIND);
    public static MemberInfo? FindMember(object target, string name) => FindMember(target.GetType(), name);
    public static MemberInfo? FindMember<T>(string name) => FindMember(typeof(T), name);

    public static object? Get(object target, string name) => Get(target.GetType(), target, name);
    public static object? Get(Type type, string name) => Get(type, null, name);
    public static object? Get(Type type, object? target, string name) => DemandMember(type, name).GetValue(target);
    public static T? Get<T>(object target, string name) => (T?)Get(target, name);
    public static T? Get<T>(Type type, string name) => (T?)Get(type, name);
    public static T? Get<T>(Type type, object? target, string name) => (T?)Get(type, target, name);

    public static void Set<T>(object target, string name, T value) => Set(target.GetType(), target, name, value);
    public static void Set<T>(Type type, string name, T value) => Set(type, null, name, value);
    public static void Set<T>(Type type, object? target, string name, T value) => Set(type, target, name, (object?)value);
    public static void Set(object target, string name, object? value) => Set(target.GetType(), target, name, value);
    public static void Set(Type type, string name, object? value) => Set(type, null, name, value);
    public static void Set(Type type, object? target, string name, object? value) => DemandMember(type, name).SetValue(target, value);

    /// <summary>The method with this name. Throws if there are several; see <see cref="FindOverloadedMethod(Type, string)"/>.</summary>
    public static MethodInfo? FindMethod(Type type, string name) => type.GetMethod(name, ALL_BIND);
    public static MethodInfo? FindMethod(object target, string name) => FindMethod(target.GetType(), name);
    public static MethodInfo? FindMethod<T>(string name) => FindMethod(typeof(T), name);

    /// <param name="designation">Name and parameter types as in source code, such as "Add(int, string)".</param>
    public static MethodInfo? FindOverloadedMethod(Type type, string designation)
    {
        var (begin, end) = (designation.IndexOf('('), designation.IndexOf(')'));
        if (begin < 0 || end < begin) return null;
        var name = designation[..begin];
        var typeNames = designation[(begin + 1)..end].Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        return Array.Find(type.GetMethods(ALL_BIND), method => method.Name == name && CompareParameter(method, typeNames));
    }

    public static MethodInfo? FindOverloadedMethod(Type type, string name, IReadOnlyList<Type> types) =>
        Array.Find(type.GetMethods(ALL_BIND), method => method.Name == name && CompareParameter(method, types));

    public static bool CompareParameter(MethodInfo method, IReadOnlyList<Type> types) => method.GetParameterTypes().SequenceEqual(types);

    /// <summary>Whether the parameters have these types. Both "int" and "Int32" are accepted.</summary>
    public static bool CompareParameter(MethodInfo method, IReadOnlyList<string> typeNames)
    {
        var types = method.GetParameterTypes();
        return types.Length == typeNames.Count && types.Zip(typeNames, (type, name) => type.Name == name || type.GetCodableName() == name).All(fits => fits);
    }

    /// <param name="name">The name alone, or with the parameter types, such as "Add(int, string)".</param>
    public static object? Invoke(object target, string name, params object?[] args) => DemandMethod(target.GetType(), name).Call(target, args);
    public static object? Invoke(Type type, string name, params object?[] args) => DemandMethod(type, name).Call(null, args);
    public static T? Invoke<T>(object target, string name, params object?[] args) => (T?)Invoke(target, name, args);
    public static T? Invoke<T>(Type type, string name, params object?[] args) => (T?)Invoke(type, name, args);

    public static object? GenericInvoke(object target, string name, Type typeArgument, params object?[] args) =>
        DemandMethod(target.GetType(), name).MakeGenericMethod(typeArgument).Call(target, args);

    public static object? GenericInvoke(Type type, string name, Type typeArgument, params object?[] args) =>
        DemandMethod(type, name).MakeGenericMethod(typeArgument).Call(null, args);

    public static T? GenericInvoke<T>(object target, string name, Type typeArgument, params object?[] args) => (T?)GenericInvoke(target, name, typeArgument, args);
    public static T? GenericInvoke<T>(Type type, string name, Type typeArgument, params object?[] args) => (T?)GenericInvoke(type, name, typeArgument, args);

    /// <summary>The method as an Action or Func; null when a delegate can't be created for it.</summary>
    public static Delegate? GetMethodDelegate(object target, string name) => Bind(DemandMethod(target.GetType(), name), target);
    public static Delegate? GetMethodDelegate(Type type, string name) => Bind(DemandMethod(type, name), null);
    public static T? GetMethodDelegate<T>(object target, string name) where T : Delegate => (T?)GetMethodDelegate(target, name);
    public static T? GetMethodDelegate<T>(Type type, string name) where T : Delegate => (T?)GetMethodDelegate(type, name);

    /// <summary>Adds a callback to a member that holds a delegate, even of another type. Returns the member's new value.</summary>
    public static Delegate? AddDelegate(Type type, object? target, string name, Delegate callback) => Change(type, target, name, callback, Delegate.Combine);
    public static Delegate? AddDelegate(object target, string name, Delegate callback) => AddDelegate(target.GetType(), target, name, callback);
    public static Delegate? AddDelegate(Type type, string name, Delegate callback) => AddDelegate(type, null, name, callback);
    public static T? AddDelegate<T>(object target, string name, Delegate callback) where T : Delegate => AddDelegate(target, name, callback) as T;
    public static T? AddDelegate<T>(Type type, string name, Delegate callback) where T : Delegate => AddDelegate(type, name, callback) as T;

    public static Delegate? RemoveDelegate(Type type, object? target, string name, Delegate callback) => Change(type, target, name, callback, Delegate.Remove);
    public static Delegate? RemoveDelegate(object target, string name, Delegate callback) => RemoveDelegate(target.GetType(), target, name, callback);
    public static Delegate? RemoveDelegate(Type type, string name, Delegate callback) => RemoveDelegate(type, null, name, callback);
    public static T? RemoveDelegate<T>(object target, string name, Delegate callback) where T : Delegate => RemoveDelegate(target, name, callback) as T;
    public static T? RemoveDelegate<T>(Type type, string name, Delegate callback) where T : Delegate => RemoveDelegate(type, name, callback) as T;

    /// <summary>Creates an object; null when no public constructor has exactly the types of these arguments.</summary>
    public static object? New(Type type, params object[] args) =>
        type.GetConstructor(Type.GetTypeArray(args))?.Invoke(BindingFlags.DoNotWrapExceptions, null, args, null);

    public static T? New<T>(params object[] args) => (T?)New(typeof(T), args);

    internal static MemberInfo DemandMember(Type type, string name) =>
        FindMember(type, name) ?? throw new MissingMemberException($"No such member: {type.FullName}.{name}");

    internal static MethodInfo DemandMethod(Type type, string name) => name.Contains('(')
        ? FindOverloadedMethod(type, name) ?? throw new MissingMethodException($"No such method: {type.FullName}.{name}")
        : FindMethod(type, name) ?? throw new MissingMethodException($"No such method: {type.FullName}.{name}()");

    static Delegate? Bind(MethodInfo method, object? target) =>
        method.IsStatic == (target == null) ? Delegate.CreateDelegate(GeneralDelegate.GetGeneralType(method), target, method, throwOnBindFailure: false) : null;

    static Delegate? Change(Type type, object? target, string name, Delegate callback, Func<Delegate?, Delegate?, Delegate?> change)
    {
        var member = DemandMember(type, name);
        var changed = change((Delegate?)member.GetValue(target), (Delegate?)DelegateEx.Convert(member.GetFieldOrPropertyType()!, callback));
        member.SetValue(target, changed);
        return changed;
    }
}
