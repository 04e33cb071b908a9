namespace Engine;

/// <summary>Object layers by name; they decide which cameras draw a node.</summary>
public static class Layers
{
    internal static string[] Names { get; set; } = ["Default", "UI"];

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(Names, name);
    public static string Name(int number) => number >= 0 && number < Names.Length ? Names[number] : "";
}
