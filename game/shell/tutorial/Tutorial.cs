namespace Varnok;

/// <summary>Remembers which lessons the player has had, in the main save.</summary>
public static class Tutorial
{
    const string GIMMICK_PREFIX = "GIMMICK_";

    public static bool IsCleared(string id) => BasicStorage.Tutorial.Contains(id);

    public static void AddCleared(string id)
    {
        if (IsCleared(id)) return;
        BasicStorage.Tutorial.Add(id);
        StorageModule.Save<BasicStorage>();
    }

    public static void ResetCleared()
    {
        BasicStorage.Tutorial.Clear();
        StorageModule.Save<BasicStorage>();
    }

    public static bool IsGimmickCleared(string? gimmick) => !string.IsNullOrEmpty(gimmick) && IsCleared(GIMMICK_PREFIX + gimmick);

    public static void AddGimmickCleared(string? gimmick)
    {
        if (!string.IsNullOrEmpty(gimmick)) AddCleared(GIMMICK_PREFIX + gimmick);
    }

    /// <summary>Whether the id belongs to a main stage that the player has passed.</summary>
    public static bool IsMainStageCleared(string id) => GameDB.StageTable.Find(id) is { Group: "Main" } row && row.StageNumber < SyncResources.StageNumber;

    /// <summary>Whether the player has passed a main stage that introduces the gimmick.</summary>
    public static bool IsMainStageGimmickCleared(string? gimmick) => !string.IsNullOrEmpty(gimmick)
        && GameDB.TutorialGimmickTable.Rows.Any(row => row.TutorialGimmick == gimmick && row.MainStageNumber < SyncResources.StageNumber);
}
