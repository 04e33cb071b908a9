namespace Varnok;

/// <summary>The five saves that belong to one account on one server.</summary>
public static class LocalSaves
{
    /// <summary>Resets them and deletes their files. The journal names their server and goes last: a wipe that is cut short is done again.</summary>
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
