namespace Varnok;

/// <summary>Loose ends for whoever hunts a fault.</summary>
[DevVariableGroup]
public static class DebugOptions
{
    /// <summary>Set one in the code under suspicion, and watch it over the link.</summary>
    public static ReportVariable<int> Int01 = new(), Int02 = new(), Int03 = new(), Int04 = new(), Int05 = new();

    /// <summary>Off: every advert fails, as without a network.</summary>
    public static bool EditorAdSuccess = true;
}
