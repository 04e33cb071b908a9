using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>Turns plain records into JSON text and back, by their fields. Members missing in the text keep their defaults.</summary>
public static class EngineJson
{
    // A serializer of its own: the defaults that the game sets for reading tokens must not change saves.
    static readonly JsonSerializer Serializer = JsonSerializer.Create(new()
    {
        ContractResolver = new FieldResolver(),
        Culture = CultureInfo.InvariantCulture,
        DateParseHandling = DateParseHandling.None,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        ReferenceLoopHandling = ReferenceLoopHandling.Error,
        MaxDepth = 64,
    });

    public static string ToJson(object value, bool pretty = false)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture) { NewLine = "\n" };
        using (var writer = new JsonTextWriter(text) { Formatting = pretty ? Formatting.Indented : Formatting.None })
            Serializer.Serialize(writer, value);
        return text.ToString();
    }

    public static T FromJson<T>(string text) => (T)FromJson(text, typeof(T));

    public static object FromJson(string text, Type type)
    {
        using var reader = Open(text);
        var value = Serializer.Deserialize(reader, type) ?? throw new JsonSerializationException($"The text holds no {type.Name}.");
        RefuseRest(reader);
        return value;
    }

    /// <summary>Sets the members that the text names and leaves the others.</summary>
    public static void Overwrite(string text, object target)
    {
        using var reader = Open(text);
        Serializer.Populate(reader, target);
        RefuseRest(reader);
    }

    static JsonTextReader Open(string text) => new(new StringReader(text)) { DateParseHandling = DateParseHandling.None };

    static void RefuseRest(JsonTextReader reader)
    {
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException($"More text after the end of the record, line {reader.LineNumber}.");
    }

    /// <summary>Takes public instance fields and fields marked as settings, but no properties.</summary>
    sealed class FieldResolver : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            var properties = new List<JsonProperty>();
            foreach (var level in Levels(type))
                foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                {
                    var setting = field.GetCustomAttribute<SettingAttribute>();
                    if (!field.IsPublic && setting == null || field.IsInitOnly || field.IsDefined(typeof(NonSerializedAttribute))) continue;
                    var property = CreateProperty(field, MemberSerialization.Fields);
                    (property.PropertyName, property.Readable, property.Writable, property.Ignored) = (setting?.Name ?? NameOf(field), true, true, false);
                    properties.Add(property);
                }
            return properties;
        }

        // The fields of vectors are written in small letters, {x,y,...}, like those of colours and rectangles.
        static string NameOf(FieldInfo field) => field.DeclaringType!.Namespace == "System.Numerics" ? field.Name.ToLowerInvariant() : field.Name;

        static IEnumerable<Type> Levels(Type type)
        {
            var levels = new Stack<Type>();
            for (var level = type; level != null && level != typeof(object); level = level.BaseType)
                levels.Push(level);
            return levels;
        }
    }
}
