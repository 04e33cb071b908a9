using System.Collections;
using System.Reflection;

namespace Quorin;

/// <summary>Calls static methods of the loaded library or else of the program, such as "Varnok.Tutorial.ResetCleared".</summary>
public static class RuntimeScript
{
    const BindingFlags BIND_FLAGS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<string, MethodInfo> cachedMethods = [];
    static Assembly? lastAssembly;

    /// <summary>Calls a method. False when there is none whose parameters have exactly the types of the values.</summary>
    public static bool Invoke(string fullMethodName, params object?[] parameters)
    {
        var method = Find(nameof(Invoke), fullMethodName, parameters, returnType: null);
        method?.Invoke(null, parameters);
        return method != null;
    }

    public static bool InvokeWithReturn<T>(string fullMethodName, out T? result, params object?[] parameters)
    {
        var method = Find(nameof(InvokeWithReturn), fullMethodName, parameters, typeof(T));
        result = method == null ? default : (T?)method.Invoke(null, parameters);
        return method != null;
    }

    public static IEnumerator? InvokeEnumerator(string fullMethodName, params object?[] parameters) =>
        InvokeWithReturn(fullMethodName, out IEnumerator? routine, parameters) ? routine : null;

    public static Chore? CreateChore(string fullMethodName, params object?[] parameters) =>
        InvokeEnumerator(fullMethodName, parameters) is { } routine ? Chore.Create(routine) : null;

    public static Chore? ExecuteChore(string fullMethodName, params object?[] parameters) =>
        InvokeEnumerator(fullMethodName, parameters) is { } routine ? Chore.Execute(routine) : null;

    static MethodInfo? Find(string caller, string fullName, object?[] values, Type? returnType)
    {
        var catalog = GameSystem.RuntimeAssembly.Catalog;
        if (catalog.Assembly != lastAssembly) cachedMethods.Clear();
        lastAssembly = catalog.Assembly;
        if (cachedMethods.TryGetValue(fullName, out var method) && Fits(method, values) && Returns(method)) return method;

        var dot = fullName.LastIndexOf('.');
        if (dot < 0) return Refuse("Parse", "Method string should contain class part:");
        var type = dot == 0 ? null : catalog.Assemblies.Select(assembly => assembly.GetType(fullName[..dot])).FirstOrDefault(found => found != null);
        if (type == null) return Refuse(caller, "No such class found:");
        method = Array.Find(type.GetMethods(BIND_FLAGS), found => found.Name == fullName[(dot + 1)..] && Fits(found, values));
        if (method == null) return Refuse(caller, "No such method. Check method name, static, parameter type:");
        if (!Returns(method)) return Refuse(caller, $"Return type invalid. It should be {returnType!.Name} :");
        return cachedMethods[fullName] = method;

        bool Returns(MethodInfo found) => returnType == null || found.ReturnType == returnType;

        MethodInfo? Refuse(string step, string reason)
        {
            EngineConsole.Error($"RuntimeScript.{step}(): {reason} {fullName}");
            return null;
        }
    }

    static bool Fits(MethodInfo method, object?[] values)
    {
        var types = method.GetParameterTypes();
        return types.Length == values.Length && types.Zip(values, (type, value) => value == null ? !type.IsValueType : value.GetType() == type).All(fits => fits);
    }
}
