namespace Engine;

/// <summary>Names of the object layers, which decide which cameras draw a node.</summary>
public static class Layers
{
    internal static string[] Names { get; set; } = ["Default", "UI"];

    /// <summary>The number of a layer; -1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(Names, name);
    public static string Name(int number) => number >= 0 && number < Names.Length ? Names[number] : "";
}
