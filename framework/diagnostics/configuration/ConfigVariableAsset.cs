using System.Text;

namespace Quorin;

/// <summary>Configuration values as a resource, sorted by key.</summary>
public class ConfigVariableAsset : DataAsset
{
    public List<KeyValue> KeyValues = [];

    public class KeyValue
    {
        public string Key = "";
        public string Value = "";

        /// <summary>Replaces what an earlier source gave.</summary>
        public bool Overload;

        /// <summary>For the entries of a file, which overload only where they say so.</summary>
        public KeyValue() { }

        public KeyValue(string key, string value) => (Key, Value, Overload) = (key, value, true);
    }

    /// <summary>False when it took the place of an entry with the same key.</summary>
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

    /// <summary>This and the next two change an entry that exists; false when there is none.</summary>
    public bool Set(string key, string value) => Change(key, entry => entry.Value = value);
    public bool SetOverload(string key, bool value) => Change(key, entry => entry.Overload = value);

    public bool Rename(string key, string newKey) => !Contain(newKey) && Change(key, entry =>
    {
        KeyValues.Remove(entry);
        entry.Key = newKey;
        AddSorted(entry);
    });

    public bool Remove(string key) => KeyValues.RemoveAll(entry => entry.Key == key) > 0;

    /// <summary>As text, which <see cref="ConfigVariables.LoadConfigVariableFile"/> reads; it has no place for the overload marks.</summary>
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
