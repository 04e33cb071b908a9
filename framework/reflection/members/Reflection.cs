using System.Reflection;

namespace Quorin;

/// <summary>
/// Members by their name, of any access. Given an object its own class is searched, which does not see what is private to a
/// base class: name that class and the object together. Slow; for set-up and files, not for frames.
/// </summary>
public static class Reflection
{
    public const BindingFlags ALL_BIND = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The first type of that full name in the loaded assemblies.</summary>
    public static Type? FindType(string name) =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type != null);

    /// <summary>The field of that name, or else the property.</summary>
    public static MemberInfo? FindMember(Type type, string name) => type.GetField(name, ALL_BIND) ?? (MemberInfo?)type.GetProperty(name, ALL_BIND);

    public static object? Get(object target, string name) => Get(target.GetType(), target, name);

    /// <summary>Of a static member.</summary>
    public static object? Get(Type type, string name) => Get(type, null, name);
    public static object? Get(Type type, object? target, string name) => DemandMember(type, name).GetValue(target);
    public static T? Get<T>(object target, string name) => (T?)Get(target, name);

    public static void Set(object target, string name, object? value) => Set(target.GetType(), target, name, value);

    /// <summary>Of a static member.</summary>
    public static void Set(Type type, string name, object? value) => Set(type, null, name, value);
    public static void Set(Type type, object? target, string name, object? value) => DemandMember(type, name).SetValue(target, value);

    /// <summary>A name with several overloads is an error; see <see cref="FindOverloadedMethod"/>.</summary>
    public static MethodInfo? FindMethod(Type type, string name) => type.GetMethod(name, ALL_BIND);

    /// <param name="designation">Name and parameter types as source code has them: "Add(int, string)".</param>
    public static MethodInfo? FindOverloadedMethod(Type type, string designation)
    {
        var (begin, end) = (designation.IndexOf('('), designation.IndexOf(')'));
        if (begin < 0 || end < begin) return null;
        var name = designation[..begin];
        var types = designation[(begin + 1)..end].Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        return Array.Find(type.GetMethods(ALL_BIND), method => method.Name == name && CompareParameter(method, types));
    }

    /// <param name="name">The name alone, or with parameter types.</param>
    public static object? Invoke(object target, string name, params object?[] args) => Call(target.GetType(), target, name, args);

    /// <summary>A static method.</summary>
    public static object? Invoke(Type type, string name, params object?[] args) => Call(type, null, name, args);

    static object? Call(Type type, object? target, string name, object?[] args)
    {
        var method = name.Contains('(') ? FindOverloadedMethod(type, name) : FindMethod(type, name);
        if (method == null) throw new MissingMethodException($"No such method: {type.FullName}.{name}{(name.Contains('(') ? "" : "()")}");
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, args, null);
    }

    static MemberInfo DemandMember(Type type, string name) =>
        FindMember(type, name) ?? throw new MissingMemberException($"No such member: {type.FullName}.{name}");

    static bool CompareParameter(MethodInfo method, string[] types)
    {
        var parameters = method.GetParameters();
        if (parameters.Length != types.Length) return false;
        for (var i = 0; i < types.Length; i++)
            if (parameters[i].ParameterType.Name != types[i] && parameters[i].ParameterType.GetCodableName() != types[i])
                return false;
        return true;
    }
}
