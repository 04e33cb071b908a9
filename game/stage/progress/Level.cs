namespace Varnok;

/// <summary>How far the player has come in the main stages; many things open by it.</summary>
public static class Level
{
    public static bool IsCleared(int level) => level < SyncResources.StageNumber;

    /// <summary>The stage is the next one to play, or is cleared.</summary>
    public static bool IsReached(int level) => level <= SyncResources.StageNumber;
}
