/*
 * Rebuilds engine values from consecutive 32-bit floats. C# evaluates arguments from left to
 * right, so the first float read becomes the first component. The data carries no type, so a
 * caller must read the same types in the same order as they were written.
 */
namespace Quorin;

/// <summary>Reads vectors, rotations and matrices that <see cref="BinaryWriterEngineExtMethod"/> has written.</summary>
public static class BinaryReaderEngineExtMethod
{
    public static Vector2 ReadVector2(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());
    public static Vector3 ReadVector3(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    public static Vector4 ReadVector4(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    public static Quaternion ReadQuaternion(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static Matrix4x4 ReadMatrix4x4(this BinaryReader reader)
    {
        var m = new Matrix4x4();
        // The row is the outer loop, as in the writer; swapping the loops on one side only would
        // transpose the matrix.
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                m[row, column] = reader.ReadSingle();
        return m;
    }
}
