/*
 * Gives message routines a Serialize and a Deserialize overload for each type in a size table; the
 * compiler picks one by the static type of the argument. Filters take a separate path through
 * WriteFilter and ReadFilter, as a 16-bit tag and a body that depends on it. The two sides of a
 * pair must change together, because the data does not describe itself.
 */
namespace Quorin;

/// <summary>Writes and reads small values, for routines that handle messages field by field.</summary>
public static class SerializeHelper
{
    /// <summary>
    /// Bytes that the matching Serialize writes: 4 for each float, so 2 * 4 = 8 for a Vector2, and
    /// 8 for the 64-bit number of an IdKey. A new type needs an entry here as well as both
    /// overloads, since IsSupported asks only this table.
    /// </summary>
    public static IReadOnlyDictionary<Type, int> TypeToMinSize { get; } = new Dictionary<Type, int>
    {
        [typeof(Vector2)] = 8,
        [typeof(Vector3)] = 12,
        [typeof(Vector4)] = 16,
        [typeof(Quaternion)] = 16,
        [typeof(IdKey)] = 8,
    };

    /// <summary>
    /// These numbers go into the data (String 0, Token 1, None 2), so both ends must agree on their
    /// order.
    /// </summary>
    public enum FilterType : short { String, Token, None }

    public static IEnumerable<Type> Types => TypeToMinSize.Keys;

    public static bool IsSupported(Type type) => TypeToMinSize.ContainsKey(type);

    /// <summary>The smallest size in bytes; 0 for a type that is not supported.</summary>
    public static int GetMinSize(Type type) => TypeToMinSize.GetValueOrDefault(type);

    public static void Serialize(BinaryWriter writer, Vector2 value) => writer.Write(value);
    public static void Serialize(BinaryWriter writer, Vector3 value) => writer.Write(value);
    public static void Serialize(BinaryWriter writer, Vector4 value) => writer.Write(value);
    public static void Serialize(BinaryWriter writer, Quaternion value) => writer.Write(value);
    public static void Serialize(BinaryWriter writer, IdKey value) => writer.Write(value.Value);

    public static void Deserialize(BinaryReader reader, ref Vector2 value) => value = reader.ReadVector2();
    public static void Deserialize(BinaryReader reader, ref Vector3 value) => value = reader.ReadVector3();
    public static void Deserialize(BinaryReader reader, ref Vector4 value) => value = reader.ReadVector4();
    public static void Deserialize(BinaryReader reader, ref Quaternion value) => value = reader.ReadQuaternion();
    public static void Deserialize(BinaryReader reader, ref IdKey value) => value = new(reader.ReadInt64());

    /// <summary>Writes a message's filter. Only texts and tokens can be sent; any other filter arrives as null.</summary>
    public static void WriteFilter(BinaryWriter writer, object? filter)
    {
        // The tag comes first because the reader chooses the body's format by it; None has no
        // body.
        writer.Write((short)(filter is string ? FilterType.String : filter is TokenFilter ? FilterType.Token : FilterType.None));
        if (filter is string text) writer.WriteLengthCheckedString(text);
        else if (filter is TokenFilter token) writer.Write(token.Value);
    }

    /// <summary>
    /// An unknown tag is treated like None: the result is null and no body is read.
    /// </summary>
    public static object? ReadFilter(BinaryReader reader) => (FilterType)reader.ReadInt16() switch
    {
        FilterType.String => reader.ReadLengthCheckedString(),
        FilterType.Token => GameSystem.ChannelMaster.SpawnToken(reader.ReadInt32()),
        _ => null,
    };
}
