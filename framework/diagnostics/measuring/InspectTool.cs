using System.Reflection;

namespace Quorin;

/// <summary>Reaches the state machine that an object keeps to itself.</summary>
public static class InspectTool
{
    /// <summary>What the first field of a machine's type holds.</summary>
    public static FSM? ObtainFSM(object obj) => (FSM?)obj.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .FirstOrDefault(field => field.FieldType.IsSubclassOf(typeof(FSM)))?.GetValue(obj);

    /// <summary>Has the machine log each change of its state, or no longer.</summary>
    public static void SetFSMTrace(object obj, bool toggle)
    {
        if (ObtainFSM(obj) is { } fsm) fsm.TraceStateChange = toggle;
        else EngineConsole.Error("Inspect.SetFSMTrace(): No FSM found: " + obj.GetType());
    }
}
