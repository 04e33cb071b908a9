using System.Globalization;
using System.Reflection;

namespace Quorin;

// Converts simple objects to lines and back. The keys are the names of their fields.
public partial class KeyValueLine
{
    /// <summary>Writes an object. Throws when it has other than simple fields, or a text with a comma or an equals sign.</summary>
    public static KeyValueLine Serialize(object obj)
    {
        var line = new KeyValueLine();
        foreach (var field in FieldsOf(obj.GetType()))
        {
            var value = Convert.ToString(field.GetValue(obj), CultureInfo.InvariantCulture) ?? "";
            if (field.FieldType == typeof(string) && !KeyValueLineParser.IsValidString(value))
                throw new ArgumentException("Invalid string value: " + field.DumpString());
            line[field.Name] = value;
        }
        return line;
    }

    public static T Deserialize<T>(KeyValueLine line) where T : class, new() => Deserialize(line, new T());

    /// <summary>Reads values into an object. Fields that the line does not name keep their values.</summary>
    public static T Deserialize<T>(KeyValueLine line, T obj) where T : class
    {
        foreach (var field in FieldsOf(typeof(T)))
            if (line[field.Name] is { } value)
                field.SetValue(obj, StringConv.To(field.FieldType, value));
        return obj;
    }

    static FieldInfo[] FieldsOf(Type type) =>
        KeyValueLineParser.GetClassInfo(type) is { IsSerializable: true } info ? info.Fields : throw new ArgumentException("Unserializable type: " + type.Name);
}
