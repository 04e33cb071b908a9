namespace Varnok;

/// <summary>What the player can do with a costume.</summary>
public enum CostumeState
{
    Locked,

    /// <summary>The costume can be bought or taken for free.</summary>
    Unlocked,
    Collected,
    Hidden
}
