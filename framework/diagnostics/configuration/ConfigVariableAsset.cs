using System.Text;

namespace Quorin;

/// <summary>Configuration values that are stored as a resource, sorted by key.</summary>
public class ConfigVariableAsset : DataAsset
{
    public List<KeyValue> KeyValues = [];

    public class KeyValue
    {
        public string Key = "";
        public string Value = "";

        /// <summary>Whether the value replaces one from an earlier source.</summary>
        public bool Overload;

        /// <summary>For entries that are read from a file. They replace earlier values only if the file says so.</summary>
        public KeyValue() { }

        public KeyValue(string key, string value) => (Key, Value, Overload) = (key, value, true);
    }

    /// <summary>Adds an entry. False when it has replaced one with the same key.</summary>
    public bool Add(KeyValue kv)
    {
        var index = IndexOf(kv.Key);
        if (index >= 0) KeyValues[index] = kv;
        else AddSorted(kv);
        return index < 0;
    }

    public bool Add(string key, string value) => Add(new KeyValue(key, value));

    public void AddSorted(KeyValue kv)
    {
        var index = KeyValues.FindIndex(other => string.Compare(other.Key, kv.Key, StringComparison.InvariantCulture) > 0);
        KeyValues.Insert(index < 0 ? KeyValues.Count : index, kv);
    }

    public bool Contain(string key) => IndexOf(key) >= 0;
    public string? Get(string key) => Find(key)?.Value;
    public bool GetOverload(string key) => Find(key)?.Overload ?? false;

    /// <summary>Changes the value of an entry. This and the next two methods return false when there is none.</summary>
    public bool Set(string key, string value) => Change(key, entry => entry.Value = value);
    public bool SetOverload(string key, bool value) => Change(key, entry => entry.Overload = value);

    public bool Rename(string key, string newKey) => !Contain(newKey) && Change(key, entry =>
    {
        KeyValues.Remove(entry);
        entry.Key = newKey;
        AddSorted(entry);
    });

    public bool Remove(string key) => KeyValues.RemoveAll(entry => entry.Key == key) > 0;

    /// <summary>Writes a text file for <see cref="ConfigVariables.LoadConfigVariableFile"/>, without the overload marks.</summary>
    public bool SaveTo(string path)
    {
        var text = new StringBuilder($"#### Generated from {Name} ####").AppendLine();
        foreach (var entry in KeyValues) text.Append(entry.Key).Append('=').AppendLine(entry.Value);
        FileEx.WriteAllText(path, text.ToString());
        return true;
    }

    int IndexOf(string key) => KeyValues.FindIndex(entry => entry.Key == key);
    KeyValue? Find(string key) => KeyValues.Find(entry => entry.Key == key);

    bool Change(string key, Action<KeyValue> change)
    {
        if (Find(key) is not { } entry) return false;
        change(entry);
        return true;
    }
}
