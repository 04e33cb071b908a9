namespace Quorin;

/// <summary>
/// Changes developer variables by their full names, such as "UIOptions.ShowFps", and sends messages about that. If code changes such a
/// field directly, nobody is told. Nothing is saved.
/// </summary>
public partial class Watcher
{
    /// <summary>Whether changed report variables are sent once a frame.</summary>
    public bool EnableReporting { get; set; }

    public List<DevVariable> DevVariables { get; } = [];
    public List<ReportVariable> ReportVariables { get; } = [];

    public void Initialize() => GameSystem.Dispatcher.RegisterMethods(this);

    public void Cleanup()
    {
        GameSystem.Dispatcher.UnregisterMethods(this);
        EnableReporting = false;
        Groups.Clear();
        DevVariables.Clear();
        ReportVariables.Clear();
    }

    public DevVariable? FindVariable(string fullName) => DevVariables.Find(variable => variable.FullName == fullName);

    public DevVariable? FindVariable(string groupName, string variableName) =>
        FindGroup(groupName)?.DevVariables.Find(variable => variable.Name == variableName);

    /// <summary>Changes a variable; the value is converted to its type. False when there is no such variable.</summary>
    public bool EditVariable(string fullName, bool value) => Edit(fullName, reference => reference.BoolValue = value);
    public bool EditVariable(string fullName, int value) => Edit(fullName, reference => reference.IntValue = value);
    public bool EditVariable(string fullName, float value) => Edit(fullName, reference => reference.FloatValue = value);
    public bool EditVariable(string fullName, string value) => Edit(fullName, reference => reference.StringValue = value);
    public bool EditVariable(string fullName, Enum value) => Edit(fullName, reference => reference.EnumValue = value);

    /// <summary>Sends the messages of a change without changing the variable. False when there is no such variable.</summary>
    public bool TouchVariable(string fullName) => Edit(fullName, write: null, nameof(TouchVariable));

    public bool TouchGroup(string groupName)
    {
        if (FindGroup(groupName) is not { } group) return false;
        group.DevVariables.ForEach(Touch);
        return true;
    }

    /// <summary>Sets many variables at once. Only the new list is sent, no messages for single variables.</summary>
    public void Load(ConfigVariableAsset config)
    {
        foreach (var entry in config.KeyValues)
        {
            if (FindVariable(entry.Key) is { } variable) variable.Reference.StringValue = entry.Value;
            else EngineConsole.Warning("DevVariableManager.Load(): No such variable: " + entry.Key);
        }
        DispatchList();
    }

    public void Update()
    {
        // Loop by index, because a handler may register more variables.
        for (var i = 0; i < DevVariables.Count; i++)
        {
            if (DevVariables[i] is not { Dirty: true } variable) continue;
            variable.Dirty = false;
            editedMsg.SerializedVariable = variable.Serialize();
            GameSystem.Dispatch(editedMsg);
        }
        if (EnableReporting) Report();
    }

    bool Edit(string fullName, Action<VariableReferencer>? write, string caller = nameof(EditVariable))
    {
        if (FindVariable(fullName) is not { } variable)
        {
            EngineConsole.Error($"Watcher.{caller}(): Can't find such variable: {fullName}");
            return false;
        }
        write?.Invoke(variable.Reference);
        Touch(variable);
        return true;
    }

    void Touch(DevVariable variable)
    {
        variable.Dirty = true;
        NotifyChanged(variable);
    }

    void NotifyChanged(DevVariable variable)
    {
        var reference = variable.Reference;
        if (reference.IsBool) Send(boolChangedMsg, reference.BoolValue);
        else if (reference.IsInt) Send(intChangedMsg, reference.IntValue);
        else if (reference.IsFloat) Send(floatChangedMsg, reference.FloatValue);
        else if (reference.IsString) Send(stringChangedMsg, reference.StringValue);
        else if (reference.IsEnum) Send(enumChangedMsg, reference.EnumValue);
        else EngineConsole.Warning("Watcher.NotifyChanged(): UnknownType: " + reference.Type);

        void Send<T>(Changed<T> msg, T value)
        {
            msg.Value = value;
            GameSystem.Dispatch(msg, variable.FullName);
        }
    }

    void Report()
    {
        var records = reportingMsg.Variables;
        foreach (var record in records) GameSystem.Pool.Despawn(record);
        records.Clear();
        foreach (var variable in ReportVariables)
        {
            if (!variable.Dirty) continue;
            records.Add(GameSystem.Pool.Spawn<ReportVariable.Serialized>());
            variable.SerializeTo(records[^1]);
        }
        reportingMsg.FrameNumber = Time.FrameCount;
        if (records.Count > 0) GameSystem.Dispatch(reportingMsg);
    }

    [Handler]
    void Handler_ListCall(ListCall call) => DispatchList();

    /// <summary>Changes a variable by a command line. Viewers are not told, as the one who sent the line knows already.</summary>
    [Handler]
    void Handler_CommandCall(ExecuteCommandLine call)
    {
        if (call.Command.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var value])
            EngineConsole.Error("DevVariableManager.Handler_CommandCall(): Invalid Command: " + call.Command);
        else if (FindVariable(name) is not { } variable)
            EngineConsole.Warning("DevVariableManager.Handler_CommandCall(): No such variable: " + name);
        else
        {
            variable.Reference.StringValue = value;
            NotifyChanged(variable);
        }
    }
}
