namespace Engine;

/// <summary>Coarse order of what is drawn, the lowest first; an unknown name counts as "Default".</summary>
internal static class SortingLayers
{
    const string Default = "Default";

    public static string[] Names { get; set; } = ["Background", "Floor", "UnderProp", Default, "Front"];

    public static int Number(string name)
    {
        var number = Array.IndexOf(Names, name);
        return number >= 0 ? number : Array.IndexOf(Names, Default);
    }
}
