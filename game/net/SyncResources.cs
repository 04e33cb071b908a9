namespace Varnok;

/// <summary>What the player owns, as this side counts it.</summary>
public static class SyncResources
{
    /// <summary>The main stage to be played next.</summary>
    public static int StageNumber { get; set; } = 1;
}
