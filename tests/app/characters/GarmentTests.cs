using Varnok;
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class GarmentTests : RunningCharacters
{
    /// <summary>Drawn, but not sold, won or given anywhere so far. Whoever gives one strikes its line.</summary>
    static readonly string[] notGivenYet =
    [
        "Cosmetic/ziriz/sunhat",
        "Cosmetic/ziriz/XmasEarmuffs",
        "Cosmetic/ziriz/PumpkinMask",
        "Cosmetic/ziriz/WitchHat",
        "Cosmetic/ziriz/2019HalloweenA",
        "Cosmetic/ziriz/2019HalloweenB",
        "Cosmetic/ziriz/StPatrickRoundHat",
        "Cosmetic/ziriz/StPatrickHat",
        "Cosmetic/ziriz/rainyDay",
        "Cosmetic/ziriz/starlight",
        "Cosmetic/ziriz/blossom",
        "Cosmetic/ziriz/coverGirl",
        "Jacket/ziriz/f_jacket_03",
        "Jacket/ziriz/439",
        "Jacket/ziriz/f_jacket_09",
        "Jacket/ziriz/f_jacket_10",
        "Jacket/ziriz/379",
        "Jacket/ziriz/1028",
        "Jacket/ziriz/1030",
        "Jacket/ziriz/677",
        "Jacket/ziriz/rainyDay_jacket",
        "Jacket/ziriz/starlight_jacket",
        "Jacket/ziriz/blossom_jacket",
        "Jacket/ziriz/coverGirl_jacket",
        "Pants/ziriz/440",
        "Pants/ziriz/f_pants_10",
        "Pants/ziriz/380",
        "Pants/ziriz/678",
        "Pants/ziriz/rainyDay_pants",
        "Pants/ziriz/starlight_pants",
        "Pants/ziriz/blossom_pants",
        "Pants/ziriz/coverGirl_pants",
        "Cosmetic/vudivu/SantaHat",
        "Cosmetic/vudivu/PumpkinMask",
        "Cosmetic/vudivu/FrankenCap",
        "Cosmetic/vudivu/2019HalloweenA",
        "Cosmetic/vudivu/2019HalloweenB",
        "Cosmetic/vudivu/StPatrickRoundHat",
        "Cosmetic/vudivu/StPatrickHat",
        "Cosmetic/vudivu/aviator",
        "Cosmetic/vudivu/ringmaster",
        "Cosmetic/vudivu/tailor",
        "Jacket/vudivu/444",
        "Jacket/vudivu/m_jacket_09",
        "Jacket/vudivu/m_jacket_10",
        "Jacket/vudivu/382",
        "Jacket/vudivu/1032",
        "Jacket/vudivu/1035",
        "Jacket/vudivu/680",
        "Jacket/vudivu/aviator_jacket",
        "Jacket/vudivu/ringmaster_jacket",
        "Jacket/vudivu/tailor_jacket",
        "Pants/vudivu/445",
        "Pants/vudivu/m_pants_10",
        "Pants/vudivu/383",
        "Pants/vudivu/1033",
        "Pants/vudivu/1036",
        "Pants/vudivu/681",
        "Pants/vudivu/aviator_pants",
        "Pants/vudivu/ringmaster_pants",
        "Pants/vudivu/tailor_pants",
    ];

    [Theory]
    [InlineData("ziriz")]
    [InlineData("vudivu")]
    public void Whatever_is_drawn_can_be_had(string character)
    {
        var choices = Quorin.GameSystem.FindModule<WardrobeModule>()!.GetAllValidCostumes(character).Values.SelectMany(items => items);
        var tiers = EventRewardDB.Items[RunwayMileage.EVENT_ID].Values.SelectMany(reward => reward.CostumeItems);
        var drawn = RigDB.GetAllValidCostumes()!.Where(item => item.CharacterId == character);
        var mailed = Services.GameMail.All.SelectMany(mail => mail.Attachments).Select(item => item.StringArg).OfType<string>();
        Assert.Equal(
            notGivenYet.Where(key => CostumeItem.FromUniqueKey(key).CharacterId == character).Order(),
            drawn.Except(choices).Except(tiers).Select(item => item.GetUniqueKey()).Except(mailed).Order());
    }

    /// <summary>The hosts and the townspeople have pieces of their own, which are never for the wardrobe.</summary>
    [Fact]
    public void Whatever_is_drawn_has_a_wearer()
    {
        var wearers = RigDB.GetAllCharacterIds().Select(RigDB.GetRow);
        var drawn = GameDB.CharacterPartsTable.Rows.Where(row => row.PartKind is PartKind.Jacket or PartKind.Pants).Select(row => row.Id);
        Assert.Empty(drawn.Except(wearers.SelectMany(rig => rig.UsableJackets.Concat(rig.UsablePants))));
    }
}
