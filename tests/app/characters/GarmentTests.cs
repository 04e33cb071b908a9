/*
 * Compares the garments that are drawn with the ways to get them and with the characters that can
 * wear them. Both tests subtract one set from another and expect nothing to be left, so a failure
 * names the garments concerned. Only data of the game that the base class has started is read.
 */
using Varnok;
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class GarmentTests : RunningCharacters
{
    [Theory]
    [InlineData("ziriz")]
    [InlineData("vudivu")]
    public void Whatever_is_drawn_can_be_had(string character)
    {
        var choices = Quorin.GameSystem.FindModule<WardrobeModule>()!.GetAllValidCostumes(character).Values.SelectMany(items => items);
        // The wardrobe's choices are subtracted as items, but what remains is turned into unique
        // keys, because several of the other sources hold their costumes only as text.
        var drawn = RigDB.GetAllValidCostumes()!.Where(item => item.CharacterId == character).Except(choices).Select(item => item.GetUniqueKey());
        Assert.Empty(drawn.Except(GivenOrSoldElsewhere()));
    }

    /// <summary>Returns the costumes from other sources than the wardrobe: events, gifts, mail, offers and seasonal bundles.</summary>
    static IEnumerable<string> GivenOrSoldElsewhere()
    {
        var rewards = EventRewardDB.Items.Values.SelectMany(kinds => kinds.Values).SelectMany(reward => reward.CostumeItems);
        var bundles = SeasonCatalogue.EVENT_ITEMS.Values.Concat(HalloweenEventDialog.EVENT_ITMES).Concat(SaintPatrickEventDialog.EVENT_ITMES);
        // The result is only ever subtracted, so a text that is no costume key does no harm here.
        // Attachments without a text are dropped by OfType.
        return
        [
            .. rewards.Concat(bundles.SelectMany(bundle => bundle.Items)).Select(item => item.GetUniqueKey()),
            .. GameDB.DailyRewardTable.Rows.Select(row => row.Costume),
            .. Services.GameMail.All.SelectMany(mail => mail.Attachments).Select(item => item.StringArg).OfType<string>(),
            .. Services.ProductTable.Load().Rows.SelectMany(row => row.Costumes.Concat(row.OneCostumeOf)),
        ];
    }

    /// <summary>Hosts and townspeople have clothes of their own, of which only some are sold in the wardrobe.</summary>
    [Fact]
    public void Whatever_is_drawn_has_a_wearer()
    {
        var wearers = RigDB.GetAllCharacterIds().Select(RigDB.GetRow);
        var drawn = GameDB.CharacterPartsTable.Rows.Where(row => row.PartKind is PartKind.Jacket or PartKind.Pants).Select(row => row.Id);
        Assert.Empty(drawn.Except(wearers.SelectMany(rig => rig.UsableJackets.Concat(rig.UsablePants))));
    }
}
