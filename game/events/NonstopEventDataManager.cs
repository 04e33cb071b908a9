namespace Varnok;

/// <summary>Progress in the photo studio.</summary>
public partial class NonstopEventDataManager : Module
{
    /// <summary>Empty without a season; there is none yet.</summary>
    public static string CurrentSeason => "";

    /// <summary>A season is on, and stages of its present round have been won.</summary>
    public static bool HasLevelsToLose() => false;

    /// <summary>Whether the end of the season that was played last is still to be told.</summary>
    public static bool IsFinishPopupAble() => false;

    /// <summary>A stage of the studio has ended for good.</summary>
    public class StageFinished : MessageBase
    {
        public bool Success;
    }
}
