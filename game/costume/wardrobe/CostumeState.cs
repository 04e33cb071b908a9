namespace Varnok;

/// <summary>What a character can do with a costume.</summary>
public enum CostumeState
{
    Locked,

    /// <summary>Can be bought, or taken for nothing.</summary>
    Unlocked,
    Collected,
    Hidden
}
