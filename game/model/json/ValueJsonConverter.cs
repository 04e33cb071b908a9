/*
 * Ties small value types to their JSON form: the base class checks the braces around the object,
 * and the function given to the constructor reads the members between them. That function must
 * take exactly as many members as are written, or the check for the closing brace throws.
 */
using Newtonsoft.Json;
using Varnok;

namespace Quorin;

/// <summary>Converts a small value, which is written as <see cref="JsonWriterExtMethod"/> writes it.</summary>
public abstract class ValueJsonConverter<T>(Func<JsonReader, T> read) : PositionalJsonConverter where T : struct
{
    /// <summary>
    /// Only the exact type matches, so a nullable T doesn't.
    /// </summary>
    public override bool CanConvert(Type objectType) => objectType == typeof(T);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.Object((T)value!);

    protected override object ReadMembers(JsonReader reader, Type type, JsonSerializer serializer) => read(reader);
}

/// <summary>
/// Arguments are evaluated from left to right, so members 1.5 and 2.5 become new(1.5, 2.5) whatever
/// their names are.
/// </summary>
public sealed class Vector2JsonConverter() : ValueJsonConverter<Vector2>(r => new(NextFloat(r), NextFloat(r)));

public sealed class Vector3JsonConverter() : ValueJsonConverter<Vector3>(r => new(NextFloat(r), NextFloat(r), NextFloat(r)));

public sealed class Vector4JsonConverter() : ValueJsonConverter<Vector4>(r => new(NextFloat(r), NextFloat(r), NextFloat(r), NextFloat(r)));

public sealed class QuaternionJsonConverter() : ValueJsonConverter<Quaternion>(r => new(NextFloat(r), NextFloat(r), NextFloat(r), NextFloat(r)));

/// <summary>
/// NextInt accepts only integer tokens, so 3.0 throws here.
/// </summary>
public sealed class PointIJsonConverter() : ValueJsonConverter<PointI>(r => new(NextInt(r), NextInt(r)));

public sealed class PointFJsonConverter() : ValueJsonConverter<PointF>(r => new(NextFloat(r), NextFloat(r)));

public sealed class RectIJsonConverter() : ValueJsonConverter<RectI>(r => new(NextInt(r), NextInt(r), NextInt(r), NextInt(r)));

public sealed class RectFJsonConverter() : ValueJsonConverter<RectF>(r => new(NextFloat(r), NextFloat(r), NextFloat(r), NextFloat(r)));
