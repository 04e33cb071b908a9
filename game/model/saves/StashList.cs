namespace Varnok.Model;

/// <summary>A list of ids under one key of the <see cref="StashStorage"/>. Each id is in it once.</summary>
public sealed class StashList(string key)
{
    const char SEPARATOR = '|';

    public string[] Ids
    {
        get => (StashStorage.GetString(key, defValue: null) ?? "").Split(SEPARATOR, StringSplitOptions.RemoveEmptyEntries);
        private set => StashStorage.SetString(key, string.Join(SEPARATOR, value));
    }

    public bool Contains(string? id) => Ids.Contains(id);

    public void Add(string? id)
    {
        if (!string.IsNullOrEmpty(id) && !Contains(id)) Ids = [.. Ids, id];
    }

    public void Remove(string id) => Ids = [.. Ids.Except([id])];
    public void Clear() => Ids = [];
}
