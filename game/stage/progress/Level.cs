namespace Varnok;

/// <summary>Tells how far the player has come in the main stages, which unlocks many things.</summary>
public static class Level
{
    public static bool IsCleared(int level) => level < SyncResources.StageNumber;

    /// <summary>Whether the stage is the next one to play, or is already cleared.</summary>
    public static bool IsReached(int level) => level <= SyncResources.StageNumber;
}
