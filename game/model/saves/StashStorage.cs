/*
 * Keeps named values in three static dictionaries, with flags, times and spans stored as numbers.
 * Setters and removers go through Set and Remove, which change a dictionary and then ask for a
 * save, while getters only look up and fall back to the caller's default. Kinds of values that
 * share a dictionary share its names too, so a flag and a number with the same name overwrite each
 * other.
 */
namespace Varnok.Model;

/// <summary>A save file of small values under names, for features that need a few counters, flags, times or texts.</summary>
public partial class StashStorage : LocalJsonStorage
{
    /// <summary>The whole numbers and flags, by name.</summary>
    public static readonly Dictionary<string, int> IntKeys = [];
    /// <summary>The times and spans, by name.</summary>
    public static readonly Dictionary<string, long> LongKeys = [];
    /// <summary>
    /// A stored null differs from a missing name: GetString returns null for it, not the default.
    /// </summary>
    public static readonly Dictionary<string, string?> StringKeys = [];

    public StashStorage() => UseIndentedFormat = true;

    public override string SavePath => "StashStorage.json";
    public override bool IOSBackupFlag => false;

    public static void SetInt(string key, int value) => Set(IntKeys, key, value);
    public static int GetInt(string key, int defValue) => IntKeys.GetValueOrDefault(key, defValue);
    public static bool RemoveInt(string key) => Remove(IntKeys, key);

    public static void SetBool(string key, bool value) => Set(IntKeys, key, value ? 1 : 0);
    /// <summary>
    /// Numbers above 0 count as true: a 5 from SetInt reads as true, 0 and -1 as false.
    /// </summary>
    public static bool GetBool(string key, bool defValue) => IntKeys.TryGetValue(key, out var value) ? value > 0 : defValue;
    public static bool RemoveBool(string key) => Remove(IntKeys, key);

    public static void SetString(string key, string? value) => Set(StringKeys, key, value);
    public static string? GetString(string key, string? defValue) => StringKeys.GetValueOrDefault(key, defValue);
    public static bool RemoveString(string key) => Remove(StringKeys, key);

    /// <summary>
    /// Stores the kind along with the ticks, so a universal time comes back as universal.
    /// </summary>
    public static void SetDateTime(string key, DateTime value) => Set(LongKeys, key, value.ToBinary());
    public static DateTime GetDateTime(string key, DateTime defValue) => LongKeys.TryGetValue(key, out var value) ? DateTime.FromBinary(value) : defValue;

    public static void SetTimeSpan(string key, TimeSpan value) => Set(LongKeys, key, value.Ticks);
    public static TimeSpan GetTimeSpan(string key, TimeSpan defValue) => LongKeys.TryGetValue(key, out var value) ? new(value) : defValue;

    /// <summary>Removes the time or span with this name.</summary>
    public static bool RemoveTime(string key) => Remove(LongKeys, key);

    static void Set<T>(Dictionary<string, T> map, string key, T value)
    {
        map[key] = value;
        StorageModule.Save<StashStorage>();
    }

    static bool Remove<T>(Dictionary<string, T> map, string key)
    {
        // A missing name changes nothing, so no save is asked for.
        if (!map.Remove(key)) return false;
        StorageModule.Save<StashStorage>();
        return true;
    }
}
