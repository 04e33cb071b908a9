using System.Globalization;
using System.Reflection;

namespace Quorin;

/// <summary>Reads and writes a field as any of the supported types. A value that can't be converted counts as zero.</summary>
/// <param name="target">The object that has the field; null for a static field.</param>
public class VariableReferencer(object? target, FieldInfo fieldInfo)
{
    public Type Type => fieldInfo.FieldType;

    public bool IsBool => Type == typeof(bool);
    public bool IsInt => Type == typeof(int);
    public bool IsFloat => Type == typeof(float);
    public bool IsString => Type == typeof(string);
    public bool IsEnum => Type.IsEnum;

    public bool BoolValue
    {
        get => IsString ? StringValue.IsBoolTrueString() : FloatValue != 0;
        set => Store(value, value ? 1 : 0, value ? 1 : 0, value.ToString(), Member(0));
    }

    public int IntValue
    {
        get => Raw switch
        {
            bool flag => flag ? 1 : 0,
            int number => number,
            float number => (int)number,
            Enum member => (int)Convert.ToInt64(member, CultureInfo.InvariantCulture),
            var text => StringConv.ToInt((string?)text, defaultValue: 0),
        };
        set => Store(value != 0, value, value, value.ToString(CultureInfo.InvariantCulture), Member(value));
    }

    public float FloatValue
    {
        get => Raw switch
        {
            float number => number,
            string text => StringConv.ToFloat(text, defaultValue: 0),
            Enum => 0,
            _ => IntValue,
        };
        set => Store(value != 0, (int)value, value, ToText(value), Member(0));
    }

    public string? StringValue
    {
        get => Raw is float number ? ToText(number) : Raw?.ToString();
        set => Store(value.IsBoolTrueString(), StringConv.ToInt(value, defaultValue: 0), StringConv.ToFloat(value, defaultValue: 0), value,
            IsEnum && Enum.TryParse(Type, value, out var member) ? member : Member(0));
    }

    /// <summary>The value of an enum field, or the number of an int field; null for other types.</summary>
    public object? EnumValue
    {
        get => IsEnum || IsInt ? Raw : null;
        set => Store(flag: false, whole: 0, number: 0, value?.ToString(), value);
    }

    object? Raw => fieldInfo.GetValue(target);

    public static bool IsSupportedType(FieldInfo fieldInfo) =>
        new VariableReferencer(target: null, fieldInfo) is { IsBool: true } or { IsInt: true } or { IsFloat: true } or { IsString: true } or { IsEnum: true };

    internal static string ToText(float number) => number.ToString("G7", CultureInfo.InvariantCulture);

    object? Member(int number) => IsEnum ? Enum.ToObject(Type, number) : null;

    /// <summary>Stores the value in the form that fits the field's type, out of all its possible forms.</summary>
    void Store(bool flag, int whole, float number, string? text, object? member) =>
        fieldInfo.SetValue(target, IsBool ? flag : IsInt ? whole : IsFloat ? number : IsString ? text : member);
}
