/*
 * Wraps the static StashStorage for one owner and notes which keys went through it, so that
 * RemoveAll can delete just those. Setters and getters pass their key through Remember, single
 * removals through Forget, and both hand it on to StashStorage. The names live only in this
 * object: a key saved in an earlier run is unknown here until it is set or asked for again.
 */
namespace Varnok.Model;

/// <summary>One feature's own part of the stash: it remembers every key that was set or asked for, and can remove them all.</summary>
public class StashStorageSet
{
    /// <summary>
    /// Dates and time spans share longKeys, as RemoveTime removes both.
    /// </summary>
    readonly HashSet<string> intKeys = [], stringKeys = [], longKeys = [];

    public void SetInt(string key, int value) => StashStorage.SetInt(Remember(intKeys, key), value);
    public int GetInt(string key, int defValue) => StashStorage.GetInt(Remember(intKeys, key), defValue);
    public bool RemoveInt(string key) => StashStorage.RemoveInt(Forget(intKeys, key));

    public void SetString(string key, string? value) => StashStorage.SetString(Remember(stringKeys, key), value);
    public string? GetString(string key, string? defValue) => StashStorage.GetString(Remember(stringKeys, key), defValue);
    public bool RemoveString(string key) => StashStorage.RemoveString(Forget(stringKeys, key));

    public void SetDateTime(string key, DateTime value) => StashStorage.SetDateTime(Remember(longKeys, key), value);
    public DateTime GetDateTime(string key, DateTime defValue) => StashStorage.GetDateTime(Remember(longKeys, key), defValue);
    public void SetTimeSpan(string key, TimeSpan value) => StashStorage.SetTimeSpan(Remember(longKeys, key), value);
    public TimeSpan GetTimeSpan(string key, TimeSpan defValue) => StashStorage.GetTimeSpan(Remember(longKeys, key), defValue);
    public bool RemoveTime(string key) => StashStorage.RemoveTime(Forget(longKeys, key));

    /// <param name="clearKeys">Whether to forget the names, too.</param>
    public void RemoveAll(bool clearKeys)
    {
        // Goes to StashStorage directly and not through Forget, so the sets stay whole and
        // clearKeys alone decides about the names.
        foreach (var key in intKeys) StashStorage.RemoveInt(key);
        foreach (var key in stringKeys) StashStorage.RemoveString(key);
        foreach (var key in longKeys) StashStorage.RemoveTime(key);
        // With the names kept, a later call removes the same keys again.
        if (!clearKeys) return;
        intKeys.Clear();
        stringKeys.Clear();
        longKeys.Clear();
    }

    public void SaveNow() => StorageModule.SaveNow<StashStorage>();

    static string Remember(HashSet<string> keys, string key)
    {
        keys.Add(key);
        return key;
    }

    static string Forget(HashSet<string> keys, string key)
    {
        keys.Remove(key);
        return key;
    }
}
