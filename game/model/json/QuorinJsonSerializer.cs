using Newtonsoft.Json;

namespace Quorin;

/// <summary>Creates serializers for whole objects, which write vectors, points and rectangles in the same form as saves.</summary>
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
