using System.Reflection;

namespace Quorin;

/// <summary>Marks a method with one or two parameters that <see cref="DynDispatcher"/> may call.</summary>
[AttributeUsage(AttributeTargets.Method, Inherited = false)]
public class DynDispatchAttribute : Attribute;

/// <summary>
/// Calls the method that fits the run-time types of the arguments best. For each argument, its own class is tried first, then its
/// interfaces, then its base classes from the nearest up; the second argument is varied before the first. Results are remembered. Only for
/// one thread.
/// </summary>
public class DynDispatcher
{
    readonly List<Handler> handlers = [];
    readonly Dictionary<(string Name, Type Arg1, Type? Arg2), Handler?> found = [];

    public DynDispatcher() { }

    public DynDispatcher(object context) => Setup(context);

    public Type? ContextType { get; private set; }

    /// <summary>The object whose methods are called; null for static methods.</summary>
    public object? Context { get; private set; }

    public bool IsInitialized => ContextType != null;

    /// <param name="context">An object to call its methods, or a type to call its static methods.</param>
    public void Setup(object context)
    {
        handlers.Clear();
        found.Clear();
        (ContextType, Context) = context is Type type ? (type, null) : (context.GetType(), context);
        foreach (var method in ContextType.GetMethods(Reflection.ALL_BIND))
        {
            if (!method.HasAttribute<DynDispatchAttribute>(false) || method.IsStatic != (Context == null)) continue;
            if (method.GetParameters().Length is 1 or 2) handlers.Add(new Handler(method, Context));
            else LogSystem.Error("[DynDispatch] method have more than 3 parameter: " + method.DumpString());
        }
    }

    public bool IsHandlerExist(string methodName, object arg1, bool exactMatch = false) => IsHandlerExist(methodName, arg1.GetType(), exactMatch);
    public bool IsHandlerExist(string methodName, object arg1, object arg2, bool exactMatch = false) => IsHandlerExist(methodName, arg1.GetType(), arg2.GetType(), exactMatch);
    public bool IsHandlerExist(string methodName, Type arg1Type, bool exactMatch = false) => IsExist(methodName, arg1Type, null, typeof(void), exactMatch);
    public bool IsHandlerExist(string methodName, Type arg1Type, Type arg2Type, bool exactMatch = false) => IsExist(methodName, arg1Type, arg2Type, typeof(void), exactMatch);
    public bool IsHandlerExist<TRet>(string methodName, object arg1, bool exactMatch = false) => IsHandlerExist<TRet>(methodName, arg1.GetType(), exactMatch);
    public bool IsHandlerExist<TRet>(string methodName, object arg1, object arg2, bool exactMatch = false) => IsHandlerExist<TRet>(methodName, arg1.GetType(), arg2.GetType(), exactMatch);
    public bool IsHandlerExist<TRet>(string methodName, Type arg1Type, bool exactMatch = false) => IsExist(methodName, arg1Type, null, typeof(TRet), exactMatch);
    public bool IsHandlerExist<TRet>(string methodName, Type arg1Type, Type arg2Type, bool exactMatch = false) => IsExist(methodName, arg1Type, arg2Type, typeof(TRet), exactMatch);

    /// <summary>Calls the method that fits best. If there is none, does nothing or throws.</summary>
    public void Dispatch(string methodName, object arg1, bool throwOnNotFound = false) =>
        (Find(methodName, arg1.GetType(), null, typeof(void), throwOnNotFound) as Action<object?>)?.Invoke(arg1);

    public void Dispatch(string methodName, object arg1, object arg2, bool throwOnNotFound = false) =>
        (Find(methodName, arg1.GetType(), arg2.GetType(), typeof(void), throwOnNotFound) as Action<object?, object?>)?.Invoke(arg1, arg2);

    /// <summary>Calls the method that fits best. If none returns exactly this type, gives the default value or throws.</summary>
    public TRet? Dispatch<TRet>(string methodName, object arg1, bool throwOnNotFound = false) =>
        Find(methodName, arg1.GetType(), null, typeof(TRet), throwOnNotFound) is Func<object?, TRet> handler ? handler(arg1) : default;

    public TRet? Dispatch<TRet>(string methodName, object arg1, object arg2, bool throwOnNotFound = false) =>
        Find(methodName, arg1.GetType(), arg2.GetType(), typeof(TRet), throwOnNotFound) is Func<object?, object?, TRet> handler ? handler(arg1, arg2) : default;

    bool IsExist(string methodName, Type arg1, Type? arg2, Type retType, bool exactMatch) =>
        (exactMatch ? FindExact(methodName, arg1, arg2) : FindBest(methodName, arg1, arg2))?.RetType == retType;

    Delegate? Find(string methodName, Type arg1, Type? arg2, Type retType, bool throwOnNotFound)
    {
        if (FindBest(methodName, arg1, arg2) is { } handler && handler.RetType == retType) return handler.Call;
        return throwOnNotFound ? throw GenericDispatcherBase.NoProperMethod(retType, methodName, arg2 == null ? [arg1] : [arg1, arg2]) : null;
    }

    Handler? FindBest(string methodName, Type arg1, Type? arg2)
    {
        if (!found.TryGetValue((methodName, arg1, arg2), out var best)) found[(methodName, arg1, arg2)] = best = Search(methodName, arg1, arg2);
        return best;
    }

    Handler? Search(string methodName, Type arg1, Type? arg2)
    {
        var candidates = arg2 == null ? new Type?[1] : Candidates(arg2);
        foreach (var type1 in Candidates(arg1))
            foreach (var type2 in candidates)
                if (FindExact(methodName, type1, type2) is { } handler)
                    return handler;
        return null;
    }

    Handler? FindExact(string methodName, Type arg1, Type? arg2) =>
        handlers.Find(handler => handler.Name == methodName && handler.Arg1 == arg1 && handler.Arg2 == arg2);

    /// <summary>The types to try for an argument, best first. For a value type, only itself and its interfaces.</summary>
    static Type[] Candidates(Type type) =>
        [type, .. type.GetInterfaces(), .. type.IsValueType ? [] : type.GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: false).Skip(1)];

    sealed class Handler(MethodInfo method, object? target)
    {
        public string Name => method.Name;
        public Type RetType => method.ReturnType;
        public Type Arg1 { get; } = method.GetParameters()[0].ParameterType;
        public Type? Arg2 { get; } = method.GetParameters().ElementAtOrDefault(1)?.ParameterType;

        /// <summary>The method as a delegate that takes plain objects.</summary>
        public Delegate Call { get; } = Bind(method.CreateDelegate(GeneralDelegate.GetGeneralType(method), target), method);

        static Delegate Bind(Delegate typed, MethodInfo method) => (method.ReturnType == typeof(void), method.GetParameters().Length) switch
        {
            (true, 1) => ArgCasterMaker.MakeArg1BindAction(typed),
            (true, _) => ArgCasterMaker.MakeArg2BindAction(typed),
            (false, 1) => ArgCasterMaker.MakeArg1BindFunc(typed),
            _ => ArgCasterMaker.MakeArg2BindFunc(typed),
        };
    }
}
