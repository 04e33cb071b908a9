using System.Collections.Concurrent;
using System.Reflection;

namespace Quorin;

/// <summary>Finds the parameters and the result of a delegate, and the Action or Func with the same signature.</summary>
public static class GeneralDelegate
{
    // The index is the number of arguments.
    static readonly Type[] actions = [typeof(Action), typeof(Action<>), typeof(Action<,>), typeof(Action<,,>), typeof(Action<,,,>)];
    static readonly Type[] funcs = [typeof(Func<>), typeof(Func<,>), typeof(Func<,,>), typeof(Func<,,,>), typeof(Func<,,,,>)];

    static readonly ConcurrentDictionary<Type, Info> typeToInfo = [];
    static readonly ConcurrentDictionary<MethodInfo, Type> methodToGeneralType = [];

    public static Info GetInfo(Delegate handler) => GetInfo(handler.GetType());
    public static Info GetInfo(MethodInfo method) => GetInfo(GetGeneralType(method));
    public static Info GetInfo(Type delegateType) => typeToInfo.GetOrAdd(delegateType, Describe);

    public static Type GetGeneralType(MethodInfo method) => methodToGeneralType.GetOrAdd(method, DecideGeneralDgType);

    public static Type GetGenericDefType(bool hasResult, int argCount) =>
        (hasResult ? funcs : actions).ElementAtOrDefault(argCount) ?? throw new ArgumentException("Unsupported parameter count");

    public static Type DecideGeneralDgType(MethodInfo method)
    {
        var types = method.GetParameterTypes();
        if (types.Length >= actions.Length) throw new ArgumentException("5 or more parameters unsupported");
        if (Array.Exists(types, type => type.IsByRef)) throw new ArgumentException("out/ref modifier not unsupported");
        return DecideGeneralDgType(types, method.ReturnType);
    }

    public static Type DecideGeneralDgType(IReadOnlyList<Type> argTypes, Type retType)
    {
        var hasResult = retType != typeof(void);
        var definition = GetGenericDefType(hasResult, argTypes.Count);
        return definition.IsGenericType ? definition.MakeGenericType(hasResult ? [.. argTypes, retType] : [.. argTypes]) : definition;
    }

    static Info Describe(Type type)
    {
        if (!type.IsSubclassOf(typeof(Delegate))) throw new ArgumentException("Type should be delegate");
        var invoke = type.GetMethod(nameof(Action.Invoke))!;
        return new Info(type, DecideGeneralDgType(invoke), invoke.GetParameterTypes(), invoke.ReturnType);
    }

    public sealed record Info(Type RawType, Type GeneralDgType, IReadOnlyList<Type> ArgTypes, Type RetType)
    {
        public bool IsGeneralType => RawType == GeneralDgType;
        public int ArgCount => ArgTypes.Count;
        public bool IsAction => RetType == typeof(void);
        public bool IsFunc => !IsAction;
    }
}
