using System.Reflection;

namespace Quorin;

/// <summary>What the watcher knows about a field with a <see cref="ReportVariable{T}"/>.</summary>
public class ReportVariable
{
    /// <summary>The possible types of such a field, in the order of <see cref="VarType"/>.</summary>
    static readonly Type[] holderTypes =
        [typeof(ReportVariable<bool>), typeof(ReportVariable<int>), typeof(ReportVariable<float>), typeof(ReportVariable<string>)];

    /// <summary>Describes a field. If it is still null, it gets a new object here.</summary>
    public ReportVariable(FieldInfo fieldInfo, string groupName)
    {
        Name = fieldInfo.Name;
        FullName = $"{groupName}.{Name}";
        Type = ToVarType(fieldInfo.FieldType);
        var holder = fieldInfo.GetValue(null);
        if (holder == null) fieldInfo.SetValue(null, holder = Activator.CreateInstance(fieldInfo.FieldType));
        BoolVar = holder as ReportVariable<bool>;
        IntVar = holder as ReportVariable<int>;
        FloatVar = holder as ReportVariable<float>;
        StringVar = holder as ReportVariable<string>;
    }

    public enum VarType { Bool, Int, Float, String }

    /// <summary>A value to be sent. Only the member for its <see cref="Type"/> counts.</summary>
    public class Serialized
    {
        public string FullName = "";
        public VarType Type;
        public bool BoolValue;
        public int IntValue;
        public float FloatValue;
        public string? StringValue;

        public object? Value => Type switch
        {
            VarType.Bool => BoolValue,
            VarType.Int => IntValue,
            VarType.Float => FloatValue,
            _ => StringValue,
        };
    }

    public string Name { get; }
    public string FullName { get; }
    public VarType Type { get; }

    /// <summary>The content of the field if it is of this type; else null. The same is true for the next three.</summary>
    public ReportVariable<bool>? BoolVar { get; }
    public ReportVariable<int>? IntVar { get; }
    public ReportVariable<float>? FloatVar { get; }
    public ReportVariable<string>? StringVar { get; }

    public bool Dirty
    {
        get => BoolVar?.Dirty ?? IntVar?.Dirty ?? FloatVar?.Dirty ?? StringVar!.Dirty;
        set
        {
            BoolVar?.Dirty = value;
            IntVar?.Dirty = value;
            FloatVar?.Dirty = value;
            StringVar?.Dirty = value;
        }
    }

    public static bool IsReportableType(FieldInfo field) => holderTypes.Contains(field.FieldType);

    public static VarType ToVarType(Type type) =>
        Array.IndexOf(holderTypes, type) is >= 0 and var index ? (VarType)index : throw new InvalidOperationException("Unreachable");

    /// <summary>Copies the value to be sent, and marks it as reported.</summary>
    public void SerializeTo(Serialized data)
    {
        data.FullName = FullName;
        data.Type = Type;
        if (BoolVar != null) data.BoolValue = BoolVar.RawValue;
        if (IntVar != null) data.IntValue = IntVar.RawValue;
        if (FloatVar != null) data.FloatValue = FloatVar.RawValue;
        if (StringVar != null) data.StringValue = StringVar.RawValue;
        Dirty = false;
    }
}
