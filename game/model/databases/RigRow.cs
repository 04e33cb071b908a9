namespace Varnok;

/// <summary>A rig: a base look, hair styles to choose from, and clothes that fit.</summary>
public class RigRow
{
    public string Id = "";
    public RigInfo Info = new();

    /// <summary>The hair styles to choose from. The first one is worn when nothing is chosen.</summary>
    public List<CosmeticInfo> Cosmetics = [];
    public List<string> UsableJackets = [];
    public List<string> UsablePants = [];

    public CosmeticInfo? GetCosmeticInfo(string? id) => Cosmetics.Find(cosmetic => cosmetic.Id == id);
}
