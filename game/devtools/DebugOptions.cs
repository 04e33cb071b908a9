namespace Varnok;

/// <summary>Variables that help to find faults.</summary>
[DevVariableGroup]
public static class DebugOptions
{
    /// <summary>Free to use: set one in the code under suspicion, and watch it over the link.</summary>
    public static ReportVariable<int> Int01 = new(), Int02 = new(), Int03 = new(), Int04 = new(), Int05 = new();

    /// <summary>Whether adverts work. If not, every one of them fails, as it would without a network.</summary>
    public static bool EditorAdSuccess = true;
}
