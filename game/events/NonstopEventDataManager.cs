namespace Varnok;

/// <summary>Progress in the photo studio.</summary>
public partial class NonstopEventDataManager : Module
{
    /// <summary>Empty without a season; there is none yet.</summary>
    public static string CurrentSeason => "";

    /// <summary>Whether the end of the season that was played last is still to be told.</summary>
    public static bool IsFinishPopupAble() => false;
}
