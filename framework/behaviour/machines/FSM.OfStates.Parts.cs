using System.Reflection;

namespace Quorin;

public sealed partial class FSM<TState>
{
    /// <summary>The context's part fields, with the parts that they held when the handlers were bound.</summary>
    (FieldInfo Field, FSMPartBase? Part)[] parts = [];

    static List<FieldInfo> ExtractParts(Type type) =>
    [
        .. type.GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: true)
            .SelectMany(declaring => declaring.GetFields(DECLARED).OrderBy(field => field.MetadataToken))
            .Where(field => field.IsDefined(typeof(FSMPartAttribute), inherit: false) && IsPartField(field))
    ];

    static bool IsPartField(FieldInfo field)
    {
        var problem = !field.FieldType.IsSubclassOf(typeof(FSMPartBase)) ? "[FSMPart] field should be inherited from FSMPart: "
            : FormalContextTypeOf(field.FieldType)?.IsAssignableFrom(field.DeclaringType) == false ? "Can't cast to TContext of FormalFSMPart: "
            : null;
        if (problem != null) EngineConsole.Error("FSM.ExtractParts(): " + problem + field.DumpString());
        return problem == null;
    }

    static Type? FormalContextTypeOf(Type? part) =>
        part == null ? null
        : part.IsGenericType && part.GetGenericTypeDefinition() == typeof(FormalFSMPart<>) ? part.GenericTypeArguments[0]
        : FormalContextTypeOf(part.BaseType);

    bool HasOtherParts(object contextObj)
    {
        foreach (var (field, part) in parts)
            if (field.GetValue(contextObj) != part)
                return true;
        return false;
    }

    void BindParts(object contextObj, List<FieldInfo> fields)
    {
        parts = fields.Count == 0 ? [] : new (FieldInfo, FSMPartBase?)[fields.Count];
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i] = (fields[i], (FSMPartBase?)fields[i].GetValue(contextObj));
            if (parts[i].Part is { } part) BindMethods(part, GetClassInfo(part.GetType()));
            else EngineConsole.Error("FSM.ParseFSMEventHandlers(): FSMPart is NULL: " + fields[i].DumpString());
        }
    }

    void AssembleParts(object contextObj)
    {
        foreach (var (_, part) in parts)
        {
            part?.Fsm = this;
            if (part is not FormalFSMPartBase formal) continue;
            formal.SetContext(contextObj);
            formal.Setup();
        }
    }

    void CleanupParts()
    {
        foreach (var (_, part) in parts) part?.Cleanup();
    }
}
