namespace Engine;

/// <summary>Plain records to JSON text and back, by their fields.</summary>
public static class EngineJson
{
    public static string ToJson(object value, bool pretty = false) => throw new NotImplementedException();
    public static T FromJson<T>(string text) => (T)FromJson(text, typeof(T));
    public static object FromJson(string text, Type type) => throw new NotImplementedException();

    /// <summary>Sets the members that the text names and leaves the others.</summary>
    public static void Overwrite(string text, object target) => throw new NotImplementedException();
}
