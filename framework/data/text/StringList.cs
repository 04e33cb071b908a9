namespace Quorin;

/// <summary>Texts kept as a resource.</summary>
public class StringList : DataAsset
{
    public List<string> Strings = [];

    public void RemoveEmptyEntry() => Strings.RemoveAll(string.IsNullOrEmpty);

    public void Sort()
    {
        RemoveEmptyEntry();
        Strings.Sort();
    }

    /// <summary>Keeps the first of equal texts.</summary>
    public void Unique()
    {
        RemoveEmptyEntry();
        Strings = [.. Strings.Distinct()];
    }
}
