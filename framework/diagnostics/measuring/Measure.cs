using System.Text;
using Newtonsoft.Json;

namespace Quorin;

/// <summary>How large an object is as the engine's JSON.</summary>
public static class Measure
{
    /// <summary>-1 for what cannot be written, such as an object that holds itself.</summary>
    public static int SizeOfSerializable(object o) => BytesOfSerializable(o)?.Length ?? -1;

    /// <summary>None for what cannot be written.</summary>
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
