/*
 * Puts out bare floats without a type or count, so a Vector3 takes 3 * 4 = 12 bytes. The order of
 * components must match BinaryReaderEngineExtMethod, and the sizes must match the table in
 * SerializeHelper.
 */
namespace Quorin;

/// <summary>Writes vectors, rotations and matrices as the floats that they consist of.</summary>
public static class BinaryWriterEngineExtMethod
{
    public static void Write(this BinaryWriter writer, Vector2 v) => WriteAll(writer, v.X, v.Y);
    public static void Write(this BinaryWriter writer, Vector3 v) => WriteAll(writer, v.X, v.Y, v.Z);
    public static void Write(this BinaryWriter writer, Vector4 v) => WriteAll(writer, v.X, v.Y, v.Z, v.W);
    public static void Write(this BinaryWriter writer, Quaternion q) => WriteAll(writer, q.X, q.Y, q.Z, q.W);

    /// <summary>Writes a matrix row by row.</summary>
    public static void Write(this BinaryWriter writer, Matrix4x4 m)
    {
        // The second float written is [0, 1], not [1, 0]; 16 floats make 64 bytes.
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                writer.Write(m[row, column]);
    }

    /// <summary>
    /// The params span lets callers pass two to four floats without an array on the heap.
    /// </summary>
    static void WriteAll(BinaryWriter writer, params ReadOnlySpan<float> components)
    {
        foreach (var component in components) writer.Write(component);
    }
}
