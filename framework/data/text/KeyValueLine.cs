using System.Globalization;

namespace Quorin;

/// <summary>A few named values in one line of text: "shopItem=3,title=Summer". A value cannot hold a comma.</summary>
public partial class KeyValueLine
{
    public KeyValueLine() { }

    public KeyValueLine(string? text) => Parse(text);

    public Dictionary<string, string> KeyValues { get; } = [];

    /// <summary>None for a missing key.</summary>
    public string? this[string key]
    {
        get => KeyValues.GetValueOrDefault(key);
        set => AddOrUpdate(key, value ?? "");
    }

    public static bool IsValidFormat(string? text) => text?.Contains('=') == true;

    /// <summary>Replaces all pairs. False for a text that has none; pairs without key or value are passed over, and the last of a key wins.</summary>
    public bool Parse(string? text)
    {
        KeyValues.Clear();
        if (!IsValidFormat(text)) return false;
        foreach (var pair in text!.Split(','))
            if (pair.SliceWithTrim('=', out var key, out var value) && key.Length > 0 && value.Length > 0)
                KeyValues[key] = value;
        return true;
    }

    /// <summary>Throws when the key is there.</summary>
    public void Add(string key, string value) => KeyValues.Add(key, value);

    /// <summary>True when the key is new.</summary>
    public bool AddOrUpdate(string key, string value)
    {
        var isNew = !KeyValues.ContainsKey(key);
        KeyValues[key] = value;
        return isNew;
    }

    public bool Remove(string key) => KeyValues.Remove(key);
    public bool ContainKey(string key) => KeyValues.ContainsKey(key);
    public bool TryGetValue(string key, out string? value) => KeyValues.TryGetValue(key, out value);

    /// <summary>These throw for a missing key; a value that does not fit gives false or zero.</summary>
    public bool GetBool(string key) => StringConv.ToBool(KeyValues[key], false);
    public int GetInt(string key) => StringConv.ToInt(KeyValues[key], 0);
    public long GetLong(string key) => StringConv.ToLong(KeyValues[key], 0);
    public float GetFloat(string key) => StringConv.ToFloat(KeyValues[key], 0);
    public double GetDouble(string key) => StringConv.ToDouble(KeyValues[key], 0);
    public string GetString(string key) => KeyValues[key];

    /// <summary>These give the default in both cases.</summary>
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

    /// <summary>Unchecked: a comma in the value splits the line when it is read again.</summary>
    public void SetString(string key, string value) => this[key] = value;

    /// <summary>Several flags hold commas, so only the first of them survives the line.</summary>
    public void SetEnum<T>(string key, T value) where T : struct, Enum => this[key] = value.ToString();

    public override string ToString() => ToString(false);

    public string ToString(bool addSpace) => string.Join(addSpace ? ", " : ",", KeyValues.Select(pair => $"{pair.Key}={pair.Value}"));

    void Set(string key, IFormattable value) => this[key] = value.ToString(null, CultureInfo.InvariantCulture);
}
