namespace Varnok.Protocol;

/// <summary>The numbers and texts of the stash.</summary>
public class StashSolid : DataSolid
{
    public Dictionary<string, int> IntKeys = [];
    public Dictionary<string, long> LongKeys = [];
    public Dictionary<string, string?> StringKeys = [];
}
