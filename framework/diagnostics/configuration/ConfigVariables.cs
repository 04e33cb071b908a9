using System.Globalization;
using System.Text;

namespace Quorin;

/// <summary>
/// The configuration of the program. At the start it is filled from several sources. The first value of a key counts, unless a later entry
/// is marked to replace it.
/// </summary>
public partial class ConfigVariables
{
    const string TRUE = "True";
    const string FALSE = "False";

    public Dictionary<string, string> KeyValues { get; } = [];

    /// <summary>The value of a key; null when the key is missing.</summary>
    public string? this[string key]
    {
        get => Get(key);
        set => Set(key, value ?? "");
    }

    /// <summary>Adds a value; throws when the key is already there.</summary>
    public void Add(string key, string value) => KeyValues.Add(key, value);

    public bool Rename(string key, string newKey)
    {
        if (!KeyValues.TryGetValue(key, out var value) || !KeyValues.TryAdd(newKey, value)) return false;
        return KeyValues.Remove(key);
    }

    public bool Remove(string key) => KeyValues.Remove(key);
    public bool Contain(string key) => KeyValues.ContainsKey(key);
    public bool IsBool(string key) => Get(key).IsBoolString();
    public string? Get(string key) => KeyValues.GetValueOrDefault(key);

    /// <summary>Adds or replaces a value; true when the key is new.</summary>
    public bool Set(string key, string value)
    {
        if (KeyValues.TryAdd(key, value)) return true;
        KeyValues[key] = value;
        return false;
    }

    /// <summary>Whether the value is "True", "true" or "TRUE". This and the next two methods throw when the key is missing.</summary>
    public bool GetBool(string key) => GetOrThrow(key).IsBoolTrueString();
    public int GetInt(string key) => ParseInt(GetOrThrow(key));
    public float GetFloat(string key) => ParseFloat(GetOrThrow(key));

    /// <summary>Whether the value is "True" or "true"; the default value when the key is missing.</summary>
    public bool GetBool(string key, bool defaultValue) => Get(key) is { } value ? value is TRUE or "true" : defaultValue;
    public int GetInt(string key, int defaultValue) => Get(key) is { } value ? ParseInt(value) : defaultValue;
    public float GetFloat(string key, float defaultValue) => Get(key) is { } value ? ParseFloat(value) : defaultValue;

    public bool SetBool(string key, bool value) => Set(key, value ? TRUE : FALSE);

    /// <summary>Switches a value on or off, and returns the new state.</summary>
    public bool ToggleBool(string key) => Toggle(key, GetBool(key));
    public bool ToggleBool(string key, bool defaultValue) => Toggle(key, GetBool(key, defaultValue));

    public void Clear() => KeyValues.Clear();

    public void Dump()
    {
        var text = new StringBuilder("ConfigVariables.Dump():");
        foreach (var (key, value) in KeyValues) text.Append('\n').Append(key).Append(" / ").Append(value);
        EngineConsole.Info(text.ToString());
    }

    bool Toggle(string key, bool old)
    {
        SetBool(key, !old);
        return !old;
    }

    string GetOrThrow(string key) => Get(key) ?? throw new KeyNotFoundException("No Such Key: " + key);

    static int ParseInt(string value) => int.Parse(value, CultureInfo.InvariantCulture);
    static float ParseFloat(string value) => float.Parse(value, CultureInfo.InvariantCulture);
}
