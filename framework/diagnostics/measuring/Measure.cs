using System.Text;
using Newtonsoft.Json;

namespace Quorin;

/// <summary>Measures how large an object is when written as JSON.</summary>
public static class Measure
{
    /// <summary>The size in bytes; -1 when the object can't be written, for example because it contains itself.</summary>
    public static int SizeOfSerializable(object o) => BytesOfSerializable(o)?.Length ?? -1;

    /// <summary>The object as JSON; null when it can't be written.</summary>
    public static byte[]? BytesOfSerializable(object o)
    {
        try
        {
            return Encoding.UTF8.GetBytes(EngineJson.ToJson(o));
        }
        catch (Exception problem) when (problem is JsonException or ArgumentException or NotSupportedException or InvalidOperationException)
        {
            return null;
        }
    }
}
