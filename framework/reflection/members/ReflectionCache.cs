using System.Reflection;

namespace Quorin;

/// <summary>Like <see cref="Reflection"/>, but remembers what it has found, to be faster the next time. Only for one thread.</summary>
public class ReflectionCache
{
    readonly Dictionary<(Assembly?, string), Type> types = [];
    readonly Dictionary<(Type, string), MemberInfo> members = [];
    readonly Dictionary<(Type, string), MethodInfo> methods = [];

    public Type? FindType(string name) => Remember(types, null, name, static (_, name) => Reflection.FindType(name));
    public Type? FindType(Assembly assembly, string name) => Remember(types, assembly, name, static (assembly, name) => assembly!.GetType(name));

    public MemberInfo? FindMember(Type type, string name) => Remember(members, type, name, Reflection.FindMember);
    public MemberInfo? FindMember(object target, string name) => FindMember(target.GetType(), name);
    public MemberInfo? FindMember<T>(string name) => FindMember(typeof(T), name);

    public object? Get(object target, string name) => Get(target.GetType(), target, name);
    public object? Get(Type type, string name) => Get(type, null, name);
    public object? Get(Type type, object? target, string name) => DemandMember(type, name).GetValue(target);
    public T? Get<T>(object target, string name) => (T?)Get(target, name);
    public T? Get<T>(Type type, string name) => (T?)Get(type, name);
    public T? Get<T>(Type type, object? target, string name) => (T?)Get(type, target, name);

    public void Set<T>(object target, string name, T value) => Set(target.GetType(), target, name, value);
    public void Set<T>(Type type, string name, T value) => Set(type, null, name, value);
    public void Set<T>(Type type, object? target, string name, T value) => DemandMember(type, name).SetValue(target, value);

    public MethodInfo? FindMethod(Type type, string name) => Remember(methods, type, name, Reflection.FindMethod);
    public MethodInfo? FindMethod(object target, string name) => FindMethod(target.GetType(), name);
    public MethodInfo? FindMethod<T>(string name) => FindMethod(typeof(T), name);

    public MethodInfo? FindOverloadedMethod(Type type, string designation) =>
        designation.Contains('(') ? Remember(methods, type, designation, Reflection.FindOverloadedMethod) : null;

    public MethodInfo? FindOverloadedMethod(Type type, string name, IReadOnlyList<Type> parameters) =>
        Remember(methods, type, $"{name}[{string.Join(",", parameters)}]", (_, _) => Reflection.FindOverloadedMethod(type, name, parameters));

    public object? Invoke(Type type, object? target, string name, object?[] args) => Remember(methods, type, name, Reflection.DemandMethod)!.Call(target, args);
    public object? Invoke(object target, string name, params object?[] args) => Invoke(target.GetType(), target, name, args);
    public object? Invoke(Type type, string name, params object?[] args) => Invoke(type, target: null, name, args);
    public T? Invoke<T>(object target, string name, params object?[] args) => (T?)Invoke(target, name, args);
    public T? Invoke<T>(Type type, string name, params object?[] args) => (T?)Invoke(type, name, args);

    MemberInfo DemandMember(Type type, string name) => Remember(members, type, name, Reflection.DemandMember)!;

    static T? Remember<TOwner, T>(Dictionary<(TOwner, string), T> known, TOwner owner, string name, Func<TOwner, string, T?> find) where T : class
    {
        if (known.TryGetValue((owner, name), out var found)) return found;
        found = find(owner, name);
        if (found != null) known.Add((owner, name), found);
        return found;
    }
}
