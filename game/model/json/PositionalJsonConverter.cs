using System.Reflection;
using Newtonsoft.Json;

namespace Quorin;

/// <summary>Converts an object with fixed members, which are read by their order and not by their names.</summary>
public abstract class PositionalJsonConverter : JsonConverter
{
    public sealed override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // The serializer writes a missing object as null without asking the converter.
        if (reader.TokenType == JsonToken.Null && !objectType.IsValueType) return null;
        var value = ReadMembers(Expect(reader, JsonToken.StartObject), objectType, serializer);
        reader.Read();
        Expect(reader, JsonToken.EndObject);
        return value;
    }

    protected abstract object ReadMembers(JsonReader reader, Type type, JsonSerializer serializer);

    protected static int NextInt(JsonReader reader) => unchecked((int)(long)Expect(NextMember(reader), JsonToken.Integer).Value!);

    protected static float NextFloat(JsonReader reader) => (float)(double)Expect(NextMember(reader), JsonToken.Float).Value!;

    /// <summary>Reads the next member into the owner's field of that name, and returns its value.</summary>
    protected static object ReadField(JsonReader reader, object owner, string name, JsonSerializer serializer)
    {
        var field = Field(owner, name);
        var value = serializer.Deserialize(NextMember(reader), field.FieldType)
            ?? throw new JsonSerializationException($"Expected {name} but found nothing at '{reader.Path}'.");
        field.SetValue(owner, value);
        return value;
    }

    protected static void WriteFields(JsonWriter writer, object owner, JsonSerializer serializer, params ReadOnlySpan<string> names)
    {
        writer.WriteStartObject();
        foreach (var name in names)
        {
            writer.WritePropertyName(name);
            serializer.Serialize(writer, Field(owner, name).GetValue(owner));
        }
        writer.WriteEndObject();
    }

    protected static FieldInfo Field(object owner, string name) =>
        owner.GetType().GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!;

    /// <summary>Steps over the next member's name onto its value.</summary>
    static JsonReader NextMember(JsonReader reader)
    {
        reader.Read();
        Expect(reader, JsonToken.PropertyName).Read();
        return reader;
    }

    static JsonReader Expect(JsonReader reader, JsonToken token) => reader.TokenType == token
        ? reader
        : throw new JsonSerializationException($"Expected {token} but found {reader.TokenType} at '{reader.Path}'.");
}
