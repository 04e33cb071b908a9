/*
 * Turns a list of ids into costume items for one character, and saves that list after the
 * character's id.
 */
namespace Varnok;

/// <summary>Hair styles as a reward, by their ids in the character's rig.</summary>
public class CosmeticRewardInfo() : RewardInfo(RewardType.Cosmetic)
{
    public List<string> RewardCosmetics = [];

    public override RewardInfo Clone() => new CosmeticRewardInfo { CharacterId = CharacterId, RewardCosmetics = [.. RewardCosmetics] };

    /// <summary>
    /// Empty ids are dropped without a warning, so the result can be empty even if the list isn't.
    /// </summary>
    public override List<CostumeItem> GetRewardItems() =>
        [.. RewardCosmetics.Where(id => id.Length > 0).Select(id => new CostumeItem(CostumeItemType.Cosmetic, CharacterId, id))];

    private protected override void Members(SavedMembers file)
    {
        base.Members(file);
        file.Texts("RewardCosmetics", RewardCosmetics);
    }
}
