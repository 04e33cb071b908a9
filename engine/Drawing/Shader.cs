namespace Engine;

/// <summary>How pixels are coloured: a file below content/Shaders.</summary>
public sealed class Shader : EngineObject
{
    /// <summary>The stand-in, in loud magenta, when it does not compile; null when there is no such file.</summary>
    public static Shader? Find(string name) => throw new NotImplementedException();

    /// <summary>A number for a property name, the same for all shaders.</summary>
    public static new int Id(string name) => throw new NotImplementedException();
}
