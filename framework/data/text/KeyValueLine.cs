using System.Globalization;

namespace Quorin;

/// <summary>A few named values in one line of text, such as "shopItem=3,title=Summer". A value can't contain a comma.</summary>
public partial class KeyValueLine
{
    public KeyValueLine() { }

    public KeyValueLine(string? text) => Parse(text);

    public Dictionary<string, string> KeyValues { get; } = [];

    /// <summary>The value of a key; null when the key is missing.</summary>
    public string? this[string key]
    {
        get => KeyValues.GetValueOrDefault(key);
        set => AddOrUpdate(key, value ?? "");
    }

    public static bool IsValidFormat(string? text) => text?.Contains('=') == true;

    /// <summary>Replaces all pairs; false when the text has none. Incomplete pairs are skipped; of equal keys the last counts.</summary>
    public bool Parse(string? text)
    {
        KeyValues.Clear();
        if (!IsValidFormat(text)) return false;
        foreach (var pair in text!.Split(','))
            if (pair.SliceWithTrim('=', out var key, out var value) && key.Length > 0 && value.Length > 0)
                KeyValues[key] = value;
        return true;
    }

    /// <summary>Adds a value; throws when the key is already there.</summary>
    public void Add(string key, string value) => KeyValues.Add(key, value);

    /// <summary>Adds or replaces a value; true when the key is new.</summary>
    public bool AddOrUpdate(string key, string value)
    {
        var isNew = !KeyValues.ContainsKey(key);
        KeyValues[key] = value;
        return isNew;
    }

    public bool Remove(string key) => KeyValues.Remove(key);
    public bool ContainKey(string key) => KeyValues.ContainsKey(key);
    public bool TryGetValue(string key, out string? value) => KeyValues.TryGetValue(key, out value);

    /// <summary>The value as a bool; false when it is something else. This and the next methods throw when the key is missing.</summary>
    public bool GetBool(string key) => StringConv.ToBool(KeyValues[key], false);
    public int GetInt(string key) => StringConv.ToInt(KeyValues[key], 0);
    public long GetLong(string key) => StringConv.ToLong(KeyValues[key], 0);
    public float GetFloat(string key) => StringConv.ToFloat(KeyValues[key], 0);
    public double GetDouble(string key) => StringConv.ToDouble(KeyValues[key], 0);
    public string GetString(string key) => KeyValues[key];

    /// <summary>The value as a bool; the default value when it is something else or the key is missing.</summary>
    public bool GetBool(string key, bool defaultValue) => StringConv.ToBool(this[key], defaultValue);
    public int GetInt(string key, int defaultValue) => StringConv.ToInt(this[key], defaultValue);
    public long GetLong(string key, long defaultValue) => StringConv.ToLong(this[key], defaultValue);
    public float GetFloat(string key, float defaultValue) => StringConv.ToFloat(this[key], defaultValue);
    public double GetDouble(string key, double defaultValue) => StringConv.ToDouble(this[key], defaultValue);
    public string? GetString(string key, string? defaultValue) => this[key] ?? defaultValue;
    public T GetEnum<T>(string key, T defaultValue) where T : struct, Enum => StringConv.ToEnum(this[key], defaultValue, ignoreCase: false);

    public void SetBool(string key, bool value) => this[key] = value ? "True" : "False";
    public void SetInt(string key, int value) => Set(key, value);
    public void SetLong(string key, long value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetDouble(string key, double value) => Set(key, value);

    /// <summary>Sets a text. It is not checked: a comma in it splits the line when that is read again.</summary>
    public void SetString(string key, string value) => this[key] = value;

    /// <summary>Sets an enum value. Several flags are joined by commas, so that only the first one can be read again.</summary>
    public void SetEnum<T>(string key, T value) where T : struct, Enum => this[key] = value.ToString();

    public override string ToString() => ToString(false);

    public string ToString(bool addSpace) => string.Join(addSpace ? ", " : ",", KeyValues.Select(pair => $"{pair.Key}={pair.Value}"));

    void Set(string key, IFormattable value) => this[key] = value.ToString(null, CultureInfo.InvariantCulture);
}
