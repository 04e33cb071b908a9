/*
 * Tests what decides a character's look: colour palettes from JSON files, the rig that is chosen
 * for a character, and the price of costumes. The tests write files or table rows through
 * DataContent first and load them afterwards, because the palettes and tables are read only at
 * that moment. Rigs also depend on static dictionaries in CostumeStorage, which stand for what the
 * player owns and has chosen.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class LookTests : IDisposable
{
    readonly DataContent content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Each_palette_comes_from_its_own_resource()
    {
        string[] names = ["Body", "Hair", "Eyebrow", "Eyelashes", "Lips", "Pupil", "Eyelashes_Male", "Lips_Male"];
        // Each file holds one item with the file's own name, so the first item of a palette tells
        // which file it was read from. The palettes below must be listed in the order of the
        // names.
        foreach (var name in names) content.Text($"Character/{name}ColorPreset.json", $$"""{"List":[{"name":"{{name}}","colors":[{"r":1,"g":1,"b":1,"a":1}]}]}""");
        ColorPresetDB.Reload();
        ColorPreset[] palettes = [ColorPresetDB.BodyPreset, ColorPresetDB.HairPreset, ColorPresetDB.EyebrowPreset, ColorPresetDB.EyelashesPreset,
            ColorPresetDB.LipsPreset, ColorPresetDB.PupilPreset, ColorPresetDB.EyelashesPresetForMale, ColorPresetDB.LipsPresetForMale];
        Assert.Equal(names, palettes.Select(palette => palette.Items[0].Name));
    }

    [Fact]
    public void Palette_items_get_the_palettes_colours_and_keep_their_names()
    {
        content.Text("Character/BodyColorPreset.json", """{"List":[{"name":"sand","colors":[{"r":0.5,"g":0.5,"b":0.5,"a":0.5}]}]}""");
        var item = Assert.Single(new ColorPreset(ColorPresetInfo.BODY).Items);
        // The file gives one colour, yet the item has two. The missing one is white, and the alpha
        // of 0.5 in the file is dropped.
        Assert.Equal(("sand", 2), (item.Name, item.Length));
        Assert.Equal((new Color(0.5f, 0.5f, 0.5f), Color.White), (item.Get(0), item.Get(1)));

        var target = Color.Red;
        // Index 2 is just past the last colour, so Apply leaves the target as it was.
        item.Apply(2, ref target);
        Assert.Equal(Color.Red, target);
    }

    [Fact]
    public void A_mannequin_shows_that_it_is_locked_until_the_player_owns_it()
    {
        content.Rows("Character", "Rig,Specialty", "ziriz,Girl,Customizable", "doll,Doll,Customizable|Mannequin");
        Assert.True(content.Load());
        // A mannequin that isn't among the owned ones gets the locked rig instead of the Doll in
        // its row, and an unknown id gives null.
        Assert.Equal(("Girl", "MannequinLocked", null), (CostumeStorage.GetRigId("ziriz"), CostumeStorage.GetRigId("doll"), CostumeStorage.GetRigId("nobody")));

        CostumeStorage.Mannequins["doll"] = new() { Id = "doll", Rig = "Hers" };
        // An override wins over the rig of the owned mannequin, unless the caller asks to leave it
        // out.
        CostumeStorage.OverrideMannequinRig["doll"] = "Chosen";
        Assert.Equal(("Chosen", "Hers"), (CostumeStorage.GetRigId("doll"), CostumeStorage.GetRigId("doll", withoutOverride: true)));
    }

    [Fact]
    public void Only_a_palette_with_alpha_keeps_it()
    {
        var (opaque, clear) = (ColorPresetItem.Create(1, false), ColorPresetItem.Create(1, true));
        opaque.Set(0, Color.White.WithAlpha(0.5f));
        clear.Set(0, Color.White.WithAlpha(0.5f));
        Assert.Equal((1f, 0.5f), (opaque.Get(0).a, clear.Get(0).a));
        // Without alpha, half-transparent white is stored as plain white, which counts as no
        // change. With alpha the same colour differs from white and does count.
        Assert.Equal((false, true), (opaque.IsChanged, clear.IsChanged));
    }

    /// <summary>
    /// A ticket is worth 25 coins: 100 + 2 * 25 = 150, and minus one ticket gives -25. With the
    /// film a price is valid even though its gold is -1.
    /// </summary>
    [Theory]
    [InlineData(100, 2, false, true, 150)]
    [InlineData(-1, 0, true, true, 75)]
    [InlineData(0, -1, false, false, -25)]
    public void Prices_compare_in_coins(int gold, int tickets, bool film, bool valid, int amount)
    {
        var price = new CostumeSalePrice { Gold = gold, EventTicket = tickets, Advertisement = film };
        Assert.Equal((valid, amount), (price.IsValid(), price.GetAmount()));
        // A sum drops the film, even when both prices have it.
        Assert.False((price + price).Advertisement);
    }
}
