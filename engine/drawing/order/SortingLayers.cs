namespace Engine;

/// <summary>The coarse order of what is drawn, the lowest layer first; an unknown name counts as "Default".</summary>
internal static class SortingLayers
{
    public const string Default = "Default";

    static (string? Name, string[]? Of, int Number) last;

    public static string[] Names { get; set; } = ["Background", "Floor", "UnderProp", Default, "Front"];

    /// <summary>The place of a layer in the order. Keeps its last answer, as the next thing drawn mostly asks the same.</summary>
    public static int Number(string name)
    {
        if (ReferenceEquals(name, last.Name) && ReferenceEquals(Names, last.Of)) return last.Number;
        var number = Array.IndexOf(Names, name);
        if (number < 0) number = Array.IndexOf(Names, Default);
        last = (name, Names, number);
        return number;
    }
}
