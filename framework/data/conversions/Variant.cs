using System.Globalization;
using System.Reflection;

namespace Quorin;

/// <summary>Holds a bool, int, float, text or enum value. It can be read and written as any of these, but keeps its own type.</summary>
public class Variant
{
    bool boolValue;
    int intValue;
    float floatValue;
    string? stringValue;
    object? enumValue;

    public Variant(bool value) : this(typeof(bool)) => boolValue = value;
    public Variant(int value) : this(typeof(int)) => intValue = value;
    public Variant(float value) : this(typeof(float)) => floatValue = value;
    public Variant(string? value) : this(typeof(string)) => stringValue = value;
    public Variant(Type enumType, object? value) : this(enumType) => enumValue = value;

    Variant(Type type) => Type = type;

    /// <summary>The type of the value. Setting it converts nothing, because there is a separate value for each type.</summary>
    public Type Type { get; set; }

    public bool IsEnum => Type.IsEnum;
    public bool IsFormalEnum => IsEnum;
    public bool IsFormalBool => NBoolValue.HasValue;
    public bool IsFormalInt => NIntValue.HasValue;
    public bool IsFormalFloat => NFloatValue.HasValue;

    public bool BoolValue
    {
        get => AsBool(Held);
        set => Store(value);
    }

    public int IntValue
    {
        get => AsInt(Held);
        set => Store(value);
    }

    public float FloatValue
    {
        get => AsFloat(Held);
        set => Store(value);
    }

    public string? StringValue
    {
        get => AsString(Held);
        set => Store(value);
    }

    public object? EnumValue
    {
        get => Held as Enum;
        set => Store(value);
    }

    /// <summary>The value if it is a bool or a text that spells one; else null.</summary>
    public bool? NBoolValue => Held is bool || Held is string text && text.IsBoolString() ? BoolValue : null;

    /// <summary>The value if it is a number or a text with a whole number; else null.</summary>
    public int? NIntValue => Held is int or float || Held is string text && text.IsIntFormat() ? IntValue : null;

    /// <summary>The value if it is a number or a text with a number; else null.</summary>
    public float? NFloatValue => Held is int or float || Held is string text && text.IsFloatFormat() ? FloatValue : null;

    object? Held =>
        Type == typeof(bool) ? boolValue
        : Type == typeof(int) ? intValue
        : Type == typeof(float) ? floatValue
        : Type == typeof(string) ? stringValue
        : enumValue;

    public static Variant Create(object value) => value switch
    {
        bool flag => new(flag),
        int whole => new(whole),
        float real => new(real),
        string text => new(text),
        Enum => new(value.GetType(), value),
        _ => throw new NotSupportedException("UnsupportedType: " + value.GetType().Name),
    };

    public static bool IsSupported(Type type) =>
        type == typeof(bool) || type == typeof(int) || type == typeof(float) || type == typeof(string) || type.IsEnum;

    /// <summary>The value as an enum value. A number gives the one with that number, even if undeclared; a text the one so named.</summary>
    public object? GetEnumValue(Type enumType) => Type == enumType ? enumValue : AsEnum(enumType, IsEnum ? stringValue : Held);

    /// <summary>Writes the value to a field or property. False, and nothing is written, when it does not fit the member's type.</summary>
    public bool Set(object? target, MemberInfo member)
    {
        var type = member.GetFieldOrPropertyType();
        var value = type == typeof(bool) ? NBoolValue
            : type == typeof(int) ? NIntValue
            : type == typeof(float) ? NFloatValue
            : type == typeof(string) ? StringValue
            : type is { IsEnum: true } ? GetEnumValue(type)
            : null;
        if (value == null && type != typeof(string)) return false;
        member.SetValue(target, value);
        return true;
    }

    void Store(object? value)
    {
        if (Type == typeof(bool)) boolValue = AsBool(value);
        else if (Type == typeof(int)) intValue = AsInt(value);
        else if (Type == typeof(float)) floatValue = AsFloat(value);
        else if (Type == typeof(string)) stringValue = AsString(value);
        else if (IsEnum) enumValue = value as Enum ?? AsEnum(Type, value);
    }

    static bool AsBool(object? value) => value switch
    {
        bool flag => flag,
        int whole => whole != 0,
        float real => real != 0,
        string text => text.IsBoolTrueString(),
        _ => false,
    };

    static int AsInt(object? value) => value switch
    {
        bool flag => flag ? 1 : 0,
        int whole => whole,
        float real => (int)real,
        string text => text.ToInt(0),
        Enum => Convert.ToInt32(value),
        _ => 0,
    };

    static float AsFloat(object? value) => value switch
    {
        bool flag => flag ? 1 : 0,
        int whole => whole,
        float real => real,
        string text => text.ToFloat(0),
        _ => 0,
    };

    static string? AsString(object? value) => value == null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);

    static object? AsEnum(Type enumType, object? value) => value switch
    {
        int whole => Enum.ToObject(enumType, whole),
        string name => EnumEx.Parse(enumType, name, ignoreCase: false),
        _ => null,
    };
}
