using Newtonsoft.Json;

namespace Quorin;

/// <summary>The object serializer, set up to give vectors, points and rectangles the shapes that they have in saves.</summary>
public static class QuorinJsonSerializer
{
    public static JsonSerializer Create() => JsonSerializer.Create(CreateSettings());

    public static JsonSerializerSettings CreateSettings() => new()
    {
        Converters =
        {
            new Vector2JsonConverter(), new Vector3JsonConverter(), new Vector4JsonConverter(), new QuaternionJsonConverter(),
            new PointIJsonConverter(), new PointFJsonConverter(), new RectIJsonConverter(), new RectFJsonConverter(),
            new List2DJsonConverter(), new BiDictionaryJsonConverter(),
        },
    };
}
