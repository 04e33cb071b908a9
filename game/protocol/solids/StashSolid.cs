namespace Varnok.Protocol;

/// <summary>The server's copy of the stash, with its numbers and texts.</summary>
public class StashSolid : DataSolid
{
    public Dictionary<string, int> IntKeys = [];
    public Dictionary<string, long> LongKeys = [];
    public Dictionary<string, string?> StringKeys = [];
}
