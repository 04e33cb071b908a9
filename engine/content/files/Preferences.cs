/*
 * Keeps preferences as one sorted dictionary in memory and as a JSON file in the application's
 * persistent folder. Get, Has, Set and Remove go through Values, which reads the file at first
 * use; Set and Remove only mark a change, and Save writes it. Changes must be saved before Forget,
 * because the next access opens the file anew and replaces the dictionary.
 */
using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small texts under keys that outlive the program; they are saved at quit at the latest.</summary>
public static class Preferences
{
    const string FileName = "Preferences.json";

    static SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    static string? file;
    /// <summary>
    /// mayWrite turns false when an unreadable file could not be set aside, so that Save doesn't
    /// overwrite it.
    /// </summary>
    static bool changed, mayWrite;

    public static string Get(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);
    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        // This must follow the use of Values, because opening the file clears the flag.
        changed = true;
    }

    public static void Remove(string key) => changed |= Values.Remove(key);

    public static void Save()
    {
        if (!changed || !mayWrite || file == null) return;
        try
        {
            SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(values, Formatting.Indented)));
            // Not reached when writing fails, so the next Save tries again.
            changed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"Preferences were not saved: {e.Message}");
        }
    }

    /// <summary>Forgets which file was read, since the next host may keep its files elsewhere.</summary>
    internal static void Forget() => file = null;

    /// <summary>All preferences; the file is read at first use.</summary>
    static SortedDictionary<string, string> Values
    {
        get
        {
            if (file == null) Open(Path.Combine(Application.PersistentFolder, FileName));
            return values;
        }
    }

    static void Open(string wanted)
    {
        (file, changed, mayWrite, values) = (wanted, false, true, new(StringComparer.Ordinal));
        if (!File.Exists(wanted)) return;
        try
        {
            JsonConvert.PopulateObject(File.ReadAllText(wanted), values);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            // Drops the entries that were read before the error, too.
            values.Clear();
            mayWrite = SafeFile.SetAside(wanted, e.Message);
        }
    }
}
