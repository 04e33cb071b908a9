using System.Reflection;

namespace Quorin;

// Registers fields as variables.
public partial class Watcher
{
    const string COMMON_PREFIX = "DevVar_";

    bool isListHeld;

    public class Group(string name)
    {
        public string Name => name;
        public List<DevVariable> DevVariables { get; } = [];
        public List<ReportVariable> ReportVariables { get; } = [];
    }

    public List<Group> Groups { get; } = [];

    /// <summary>Registers all classes that are marked with <see cref="DevVariableGroupAttribute"/>.</summary>
    public void RegisterDevVariableGroups()
    {
        isListHeld = true;
        if (GameSystem.AssemblyCatalog.AttributedTypes.TryGetValue(typeof(DevVariableGroupAttribute), out var marked))
            foreach (var type in marked.Values)
                RegisterStaticClass(type);
        isListHeld = false;
        DispatchList();
    }

    public bool RegisterStaticClass(Type classType)
    {
        if (classType is not { IsAbstract: true, IsSealed: true }) return Refuse(nameof(RegisterStaticClass), "Should be static class: " + classType.Name);
        var name = classType.Name.StartsWith(COMMON_PREFIX, StringComparison.Ordinal) ? classType.Name[COMMON_PREFIX.Length..] : classType.Name;
        if (FindGroup(name) != null) return Refuse(nameof(RegisterStaticClass), "Alreay Same Group Exist: " + name);

        var group = CreateGroup(name);
        var fields = classType.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => !field.IsLiteral);
        foreach (var field in fields.OrderBy(field => field.MetadataToken))
        {
            if (ReportVariable.IsReportableType(field)) Add(group, new ReportVariable(field, name));
            else if (IsEditable(field, nameof(RegisterStaticClass))) Add(group, new DevVariable(target: null, field, name));
        }
        DispatchList();
        return true;
    }

    /// <summary>Registers a field of an object. Its name gets the object's hash code, so that several objects can be registered.</summary>
    /// <param name="groupName">The name of the group; when empty, that of the object's class.</param>
    public bool Register(object obj, string fieldName, string? groupName = null)
    {
        if (groupName.IsNullOrEmpty()) groupName = obj.GetType().Name;
        var group = FindGroup(groupName) ?? CreateGroup(groupName);
        var field = obj.GetType().GetField(fieldName, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        if (field == null) return Refuse(nameof(Register), "No such field: " + fieldName);
        if (!IsEditable(field, nameof(Register))) return false;

        Add(group, new DevVariable(obj, field, groupName, $"{fieldName}_{obj.GetHashCode():X}"));
        DispatchList();
        return true;
    }

    public Group? FindGroup(string name) => Groups.Find(group => group.Name == name);

    public Group CreateGroup(string groupName)
    {
        Groups.Add(new(groupName));
        return Groups[^1];
    }

    static bool IsEditable(FieldInfo field, string caller) => field.FieldType == typeof(string)
        ? Refuse(caller, "string type not supported: " + field.DumpString())
        : VariableReferencer.IsSupportedType(field) || Refuse(caller, "UnsupportedType: " + field.DumpString());

    static bool Refuse(string caller, string reason)
    {
        EngineConsole.Error($"DevVariableManager.{caller}(): {reason}");
        return false;
    }

    void Add(Group group, DevVariable variable)
    {
        group.DevVariables.Add(variable);
        DevVariables.Add(variable);
    }

    void Add(Group group, ReportVariable variable)
    {
        group.ReportVariables.Add(variable);
        ReportVariables.Add(variable);
    }

    void DispatchList()
    {
        if (isListHeld) return;
        listedMsg.VarList.Clear();
        listedMsg.VarList.AddRange(DevVariables.Select(variable => variable.Serialize()));
        GameSystem.Dispatch(listedMsg);
    }
}
