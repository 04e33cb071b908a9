namespace Varnok;

/// <summary>What the player owns, as this side counts it.</summary>
public static class SyncResources
{
    const string STAGE_NUMBER = "StageNumber";

    /// <summary>The main stage to be played next.</summary>
    public static int StageNumber
    {
        get => StashStorage.GetInt(STAGE_NUMBER, 1);
        set => StashStorage.SetInt(STAGE_NUMBER, value);
    }
}
