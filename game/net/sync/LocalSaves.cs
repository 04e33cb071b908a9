namespace Varnok;

/// <summary>The five files with saved data that belong to one account on one server.</summary>
public static class LocalSaves
{
    /// <summary>Deletes the saved data. The journal goes last: as long as it names another server, the next login deletes again.</summary>
    public static void Wipe()
    {
        Wipe<BasicStorage>();
        Wipe<CostumeStorage>();
        Wipe<StoryStorage>();
        Wipe<StashStorage>();
        Wipe<SyncStorage>();
    }

    static void Wipe<T>() where T : LocalStorage, new()
    {
        StorageModule.MakeDefault<T>();
        StorageModule.Delete<T>();
    }
}
