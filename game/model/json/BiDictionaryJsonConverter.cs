using Newtonsoft.Json;

namespace Quorin;

/// <summary>Converts a two-way dictionary as its two maps, which are read as they are, even if they don't match.</summary>
public sealed class BiDictionaryJsonConverter : PositionalJsonConverter
{
    const string FORWARD = nameof(BiDictionary<,>.FirstToSecond), BACKWARD = nameof(BiDictionary<,>.SecondToFirst);

    public override bool CanConvert(Type objectType) => objectType.IsGenericOf(typeof(BiDictionary<,>));

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        WriteFields(writer, value!, serializer, FORWARD, BACKWARD);

    protected override object ReadMembers(JsonReader reader, Type type, JsonSerializer serializer)
    {
        var pairs = Activator.CreateInstance(type)!;
        ReadField(reader, pairs, FORWARD, serializer);
        ReadField(reader, pairs, BACKWARD, serializer);
        return pairs;
    }
}
