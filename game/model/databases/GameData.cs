namespace Varnok;

/// <summary>Everything that designers decide: the tables, and the lists that are made from them or stand beside them.</summary>
public static class GameData
{
    /// <summary>Loads everything once; a second call finds it all there. Returns false when a table can't be read.</summary>
    public static bool Load()
    {
        if (!GameDB.Initialize()) return false;
        StoryQuestDB.Reload();
        ClearRewardDB.Load();
        EventRewardDB.Load();
        if (!RigDB.IsInitialized) RigDB.Load();
        if (!ColorPresetDB.IsInitialized) ColorPresetDB.Load();
        if (!CostumeSaleDB.IsInitialized) CostumeSaleDB.Load();
        return true;
    }
}
