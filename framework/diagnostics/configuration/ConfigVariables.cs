namespace Quorin;

/// <summary>The process-wide table of configuration values. Filled at start; the first value of a key wins.</summary>
public class ConfigVariables
{
    public Dictionary<string, string> KeyValues { get; } = [];

    public string? this[string key]
    {
        get => KeyValues.GetValueOrDefault(key);
        set => KeyValues[key] = value!;
    }

    public void Add(string key, string value) => KeyValues.Add(key, value);

    public bool Contain(string key) => KeyValues.ContainsKey(key);

    public bool GetBool(string key, bool defaultValue) =>
        KeyValues.TryGetValue(key, out var value) ? value is "True" or "true" : defaultValue;

    public void Clear() => KeyValues.Clear();
}
