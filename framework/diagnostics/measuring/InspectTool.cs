using System.Reflection;

namespace Quorin;

/// <summary>Finds the state machine of any object, for debugging.</summary>
public static class InspectTool
{
    /// <summary>The state machine in the first field of such a type; null when there is none.</summary>
    public static FSM? ObtainFSM(object obj) => (FSM?)obj.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .FirstOrDefault(field => field.FieldType.IsSubclassOf(typeof(FSM)))?.GetValue(obj);

    /// <summary>Switches on or off that the object's state machine logs every change of its state.</summary>
    public static void SetFSMTrace(object obj, bool toggle)
    {
        if (ObtainFSM(obj) is { } fsm) fsm.TraceStateChange = toggle;
        else EngineConsole.Error("Inspect.SetFSMTrace(): No FSM found: " + obj.GetType());
    }
}
