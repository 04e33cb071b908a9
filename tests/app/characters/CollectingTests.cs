/*
 * Checks how the wardrobe module collects costumes and which ones count as unseen, inside a
 * running headless game. The constructor registers the test object with the dispatcher, so that
 * each Collected message adds an entry to a list. The tests call the module directly and then
 * compare that list, the module's static state and the save file with what they expect.
 */
using Quorin;
using Varnok;
using Varnok.Common;
using Varnok.Model;

namespace Tessaly.Tests;

public sealed class CollectingTests : RunningCharacters
{
    static readonly CostumeItem dress = CostumeItem.FromUniqueKey("Jacket/ziriz/f_jacket_03"), bob = CostumeItem.FromUniqueKey("Cosmetic/ziriz/bob");

    readonly WardrobeModule wardrobe;
    readonly List<string> told = [];

    public CollectingTests()
    {
        wardrobe = GameSystem.FindModule<WardrobeModule>()!;
        GameSystem.Dispatcher.RegisterMethods(this);
    }

    /// <summary>
    /// Makes one entry of each message, so "f_jacket_03 and bob" shows that two costumes came in
    /// one message and not in two.
    /// </summary>
    [Handler]
    void Handle(WardrobeModule.Collected msg) => told.Add(string.Join(" and ", msg.CollectedItems.Select(item => item.CostumeId)));

    [Fact]
    public void What_is_collected_is_saved_at_once_and_told_once()
    {
        wardrobe.Collect(dress, false);
        StorageModule.FinishSaves();
        Assert.Contains("f_jacket_03", File.ReadAllText(Path.Combine(Folder, new CostumeStorage().SavePath)));
        // Repeating the dress alone must tell nothing. With bob it is told again, yet the true
        // passed here marks only bob as seen: the dress stays unseen from its first collection.
        wardrobe.Collect(dress, false);
        wardrobe.Collect([dress, bob], true);
        Assert.Equal(["f_jacket_03", "f_jacket_03 and bob"], told);
        Assert.Equal((false, true), (WardrobeModule.HasSeenCostume("ziriz", dress), WardrobeModule.HasSeenCostume("ziriz", bob)));
    }

    [Theory]
    [InlineData("Jacket/nobody/f_jacket_03")]
    [InlineData("Jacket/ziriz/lost")]
    [InlineData("Jacket/vudivu/f_jacket_03")]
    [InlineData("Cosmetic/vudivu/bob")]
    public void What_nobody_can_wear_is_one_line_and_not_collected(string key)
    {
        wardrobe.Collect(CostumeItem.FromUniqueKey(key), false);
        Assert.EndsWith(key, Assert.Single(Problems.Take()));
        Assert.Empty(WardrobeModule.CollectCostumes);
        Assert.Empty(told);
    }

    [Fact]
    public void Only_what_can_be_had_and_was_not_looked_at_is_new()
    {
        var town = new CharacterViewModule();
        WardrobeModule.CorrectSeenCostumes();
        TryOn(bob);
        Assert.True(wardrobe.HasAnyUnseenCostume("ziriz", town));
        // These are the only other pieces that she can try on; the rest is locked or was hers from the beginning.
        foreach (var key in (string[])["Cosmetic/ziriz/ponytail", "Jacket/ziriz/434", "Jacket/ziriz/436", "Jacket/ziriz/f_jacket_04", "Pants/ziriz/f_pants_04"])
            TryOn(CostumeItem.FromUniqueKey(key));
        Assert.False(wardrobe.HasAnyUnseenCostume("ziriz", town));
        wardrobe.Collect(dress, false);
        Assert.True(wardrobe.HasAnyUnseenCostume("ziriz", town));

        // The assertion also fails when a piece was seen before, so each piece tried on here must
        // still have been unseen.
        static void TryOn(CostumeItem item) => Assert.True(WardrobeModule.TryAddSeenCostume("ziriz", item));
    }
}
