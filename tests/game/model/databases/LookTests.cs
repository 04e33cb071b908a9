namespace Varnok.Tests;

public sealed class LookTests : IDisposable
{
    readonly DataContent content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Palette_items_get_the_palettes_colours_and_keep_their_names()
    {
        content.Text("Character/BodyColorPreset.json", """{"List":[{"name":"sand","colors":[{"r":0.5,"g":0.5,"b":0.5,"a":0.5}]}]}""");
        var item = Assert.Single(new ColorPreset(ColorPresetInfo.BODY).Items);
        Assert.Equal(("sand", 2), (item.Name, item.Length));
        Assert.Equal((new Color(0.5f, 0.5f, 0.5f), Color.White), (item.Get(0), item.Get(1)));

        var target = Color.Red;
        item.Apply(2, ref target);
        Assert.Equal(Color.Red, target);
    }

    [Fact]
    public void Only_a_palette_with_alpha_keeps_it()
    {
        var (opaque, clear) = (ColorPresetItem.Create(1, false), ColorPresetItem.Create(1, true));
        opaque.Set(0, Color.White.WithAlpha(0.5f));
        clear.Set(0, Color.White.WithAlpha(0.5f));
        Assert.Equal((1f, 0.5f), (opaque.Get(0).a, clear.Get(0).a));
        Assert.Equal((false, true), (opaque.IsChanged, clear.IsChanged));
    }

    [Theory]
    [InlineData(100, 2, false, true, 150)]
    [InlineData(-1, 0, true, true, 75)]
    [InlineData(0, -1, false, false, -25)]
    public void Prices_compare_in_coins(int gold, int tickets, bool film, bool valid, int amount)
    {
        var price = new CostumeSalePrice { Gold = gold, EventTicket = tickets, Advertisement = film };
        Assert.Equal((valid, amount), (price.IsValid(), price.GetAmount()));
        Assert.False((price + price).Advertisement);
    }
}
