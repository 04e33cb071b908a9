namespace Varnok;

/// <summary>The five files with saved data that belong to one account on one server.</summary>
public static class LocalSaves
{
    /// <summary>
    /// Deletes the saved data; only the language stays. The journal notes it first and goes last, so that the next login deletes the rest
    /// if the game ends in between.
    /// </summary>
    public static void Wipe()
    {
        SyncStorage.LeavingUserId = SyncStorage.GONE;
        StorageModule.SaveNow<SyncStorage>();
        Wipe<BasicStorage>();
        Wipe<CostumeStorage>();
        Wipe<StoryStorage>();
        Wipe<StashStorage>();
        Wipe<SyncStorage>();
        BasicStorage.LangCode = I18N.Code.ToString();
    }

    static void Wipe<T>() where T : LocalStorage, new()
    {
        StorageModule.MakeDefault<T>();
        StorageModule.Delete<T>();
    }
}
