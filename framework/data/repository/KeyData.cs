namespace Quorin;

/// <summary>
/// Describes an instance of a template by texts: its name, and values under keys such as "Body/Lamp.range" (path, component, member). A key
/// that begins with "#" is a tag, which belongs to no member.
/// </summary>
public class KeyData
{
    public const char TAG = '#';

    public static readonly Comparer<KeyValue> Comparer = Comparer<KeyValue>.Create((a, b) => StringComparer.InvariantCulture.Compare(a.Key, b.Key));

    public string IsntanceName = "";
    public string TemplateName = "";

    public class KeyValue
    {
        public string Key = "";
        public string? Value;

        public bool IsTag => Key.StartsWith(TAG);
    }

    /// <summary>All keys with their values, sorted by key.</summary>
    public List<KeyValue> KeyValues
    {
        get;
        set
        {
            field = value;
            field.Sort(Comparer);
        }
    } = [];

    /// <summary>Adds a key without a value; false when it is already there.</summary>
    public bool AddKey(string key)
    {
        if (FindIndex(key) >= 0) return false;
        KeyValues.Add(new KeyValue { Key = key });
        KeyValues.Sort(Comparer);
        return true;
    }

    /// <summary>Adds a tag or changes its value; false when it was already there.</summary>
    public bool AddTagKey(string key, string? value)
    {
        if (!key.StartsWith(TAG)) key = TAG + key;
        var isNew = AddKey(key);
        Set(key, value);
        return isNew;
    }

    /// <summary>Changes the value of a key; false when there is no such key.</summary>
    public bool Set(string key, string? value)
    {
        if (FindKeyValue(key) is not { } record) return false;
        record.Value = value;
        return true;
    }

    public bool RemoveKey(string key) => KeyValues.RemoveAll(record => record.Key == key) > 0;

    public int FindIndex(string key) => KeyValues.FindIndex(record => record.Key == key);
    public KeyValue? FindKeyValue(string key) => KeyValues.Find(record => record.Key == key);
    public string? Find(string key) => FindKeyValue(key)?.Value;

    /// <summary>The value of the first key that ends with this text; null when there is none.</summary>
    public string? FindSurfix(string suffix) => KeyValues.Find(record => record.Key.EndsWith(suffix, StringComparison.Ordinal))?.Value;

    public string GetString(string key) => Find(key) ?? "";
    public Vector2 GetVector2(string key) => Get(key, ConvertEx.ToVector2, Vector2.Zero);
    public Vector3 GetVector3(string key) => Get(key, ConvertEx.ToVector3, Vector3.Zero);
    public Vector4 GetVector4(string key) => Get(key, ConvertEx.ToVector4, Vector4.Zero);
    public Quaternion GetQuaternion(string key) => Get(key, ConvertEx.ToQuaternion, Quaternion.Identity);

    T Get<T>(string key, Func<string, T> convert, T otherwise) => Find(key) is { Length: > 0 } text ? convert(text) : otherwise;
}
