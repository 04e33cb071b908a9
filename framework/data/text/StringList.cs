namespace Quorin;

/// <summary>A list of texts that is stored as a resource.</summary>
public class StringList : DataAsset
{
    public List<string> Strings = [];

    public void RemoveEmptyEntry() => Strings.RemoveAll(string.IsNullOrEmpty);

    public void Sort()
    {
        RemoveEmptyEntry();
        Strings.Sort();
    }

    /// <summary>Removes empty texts and all but the first of equal ones.</summary>
    public void Unique()
    {
        RemoveEmptyEntry();
        Strings = [.. Strings.Distinct()];
    }
}
