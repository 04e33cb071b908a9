using System.Collections;
using System.Reflection;

namespace Quorin;

public sealed partial class FSM<TState>
{
    const BindingFlags DECLARED = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<Type, ClassInfo> classInfoes = [];

    /// <summary>The state handlers and part fields of a class. They are found by reflection, once for each class.</summary>
    sealed record ClassInfo(List<(HandlerMethod Method, TState[] States)> Methods, List<FieldInfo> Parts);

    static ClassInfo GetClassInfo(Type type)
    {
        if (!classInfoes.TryGetValue(type, out var info)) classInfoes[type] = info = new ClassInfo(ExtractMethods(type), ExtractParts(type));
        return info;
    }

    /// <summary>Finds the handlers of a class and its bases, the class's own first: they may override those of a base.</summary>
    static List<(HandlerMethod Method, TState[] States)> ExtractMethods(Type type)
    {
        var found = new List<(HandlerMethod Method, TState[] States)>();
        for (var declaring = type; declaring != null && declaring != typeof(object); declaring = declaring.BaseType)
            // Reflection guarantees no order, but handlers of equal priority run in the order of registration.
            foreach (var method in declaring.GetMethods(DECLARED).OrderBy(method => method.MetadataToken))
            {
                var attributes = method.GetCustomAttributes<FSMAttribute>(inherit: false).ToList();
                if (attributes.Count == 0) attributes.AddRange(method.GetCustomAttributes<FSMAttribute>(inherit: true));
                if (attributes.Count == 0 || !IsHandler(type, method, attributes)) continue;
                if (found.Exists(known => known.Method.Overrides(method))) continue;
                found.Add((new HandlerMethod(method), ParseStates(method, attributes)));
            }
        return found;
    }

    static bool IsHandler(Type type, MethodInfo method, List<FSMAttribute> attributes)
    {
        if (type.IsSubclassOf(typeof(FSMPartBase)) && attributes.Exists(attribute => attribute.State != null))
            return Refuse("FSM.ExtractMethods(): FSMPart should not contain [FSM('SpecificState')]: ", method);
        var isRoutine = method.ReturnType == typeof(IEnumerator);
        if (!isRoutine && method.ReturnType != typeof(void)) return Refuse("FSM.ExtractMethods(): Return Type Invalid: ", method);
        if (method.GetParameters() is not [var evt]) return Refuse("FSM.ExtractMethods(): ParameterCount Invalid: ", method);
        if (isRoutine && evt.ParameterType != typeof(Updating) && !evt.ParameterType.IsSubclassOf(typeof(MessageCore)))
            return Refuse("FSM.ExtractMethods(): FSM Chore Handler is only for Updating event.", method);
        return true;
    }

    static bool Refuse(string reason, MethodInfo method)
    {
        EngineConsole.Error(reason + method.DumpString());
        return false;
    }

    static TState[] ParseStates(MethodInfo method, List<FSMAttribute> attributes)
    {
        if (attributes.Exists(attribute => attribute.ForAllState)) return [.. Enum.GetValues<TState>().Distinct()];
        var states = new List<TState>();
        foreach (var attribute in attributes)
        {
            if (attribute.State != null) states.Add((TState)Enum.ToObject(typeof(TState), attribute.State));
            else if (GuessState(method.Name) is { } state) states.Add(state);
            else EngineConsole.Error($"FSM.ParseAttributeToStates(): Can't guess State from MethodName: {method.DumpString()} / {typeof(TState).FullName}");
        }
        return [.. states];
    }

    /// <summary>Finds the state that a method name stands for: both "Falling" and "StateFalling" mean the state Falling.</summary>
    static TState? GuessState(string methodName)
    {
        const string PREFIX = "State";
        if (Enum.TryParse(methodName, ignoreCase: true, out TState state)) return state;
        var hasPrefix = methodName.StartsWith(PREFIX, StringComparison.Ordinal);
        return hasPrefix && Enum.TryParse(methodName[PREFIX.Length..], ignoreCase: true, out state) ? state : null;
    }
}
