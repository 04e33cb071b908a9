using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Quorin;

/// <summary>What a delegate takes and gives, and the Action or Func of the same signature.</summary>
public static class GeneralDelegate
{
    const int MAX_ARG_COUNT = 4;

    static readonly ConcurrentDictionary<Type, Info> typeToInfo = [];
    static readonly ConcurrentDictionary<MethodInfo, Type> methodToGeneralType = [];

    public static Info GetInfo(Delegate handler) => GetInfo(handler.GetType());
    public static Info GetInfo(MethodInfo method) => GetInfo(GetGeneralType(method));
    public static Info GetInfo(Type delegateType) => typeToInfo.GetOrAdd(delegateType, Describe);

    public static Type GetGeneralType(MethodInfo method) => methodToGeneralType.GetOrAdd(method, DecideGeneralDgType);

    static Info Describe(Type type)
    {
        if (!type.IsSubclassOf(typeof(Delegate))) throw new ArgumentException("Type should be delegate");
        var invoke = type.GetMethod("Invoke")!;
        return new Info(type, DecideGeneralDgType(invoke), [.. invoke.GetParameters().Select(parameter => parameter.ParameterType)], invoke.ReturnType);
    }

    static Type DecideGeneralDgType(MethodInfo method)
    {
        var parameters = method.GetParameters();
        if (parameters.Length > MAX_ARG_COUNT) throw new ArgumentException("5 or more parameters unsupported");
        if (Array.Exists(parameters, parameter => parameter.ParameterType.IsByRef)) throw new ArgumentException("out/ref modifier not unsupported");
        var types = parameters.Select(parameter => parameter.ParameterType);
        return method.ReturnType == typeof(void) ? Expression.GetActionType([.. types]) : Expression.GetFuncType([.. types, method.ReturnType]);
    }

    public sealed record Info(Type RawType, Type GeneralDgType, IReadOnlyList<Type> ArgTypes, Type RetType)
    {
        public bool IsGeneralType => RawType == GeneralDgType;
        public int ArgCount => ArgTypes.Count;
        public bool IsAction => RetType == typeof(void);
        public bool IsFunc => !IsAction;
    }
}
