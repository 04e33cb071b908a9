namespace Varnok;

/// <summary>The five files with saved data that belong to one account on one server.</summary>
public static class LocalSaves
{
    /// <summary>
    /// Deletes the saved data. The journal goes last because it names the server, so that a broken-off deletion is repeated.
    /// </summary>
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
