/*
 * Tests how lights choose and light the pieces near them. The row has nine pieces and no arrows,
 * so each keeps its cell and distances are simply differences in x. A piece's view holds at most
 * one light as its target, and the tests follow how that passes from one light to another or to
 * none.
 */
namespace Varnok.Tests;

public sealed class LightTests
{
    const string ROW = "RGYBCMRGY", FLOATING = ".........";

    /// <summary>
    /// Between the two ranges the glint falls evenly: at distance 2 in a range of 1 to 3 it is (3 -
    /// 2) / (3 - 1) = 0.5. Right under the light there is no direction.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 3, 1, 0)]     // right under the light
    [InlineData(2, 1, 3, 0.5f, 1)]
    [InlineData(3, 1, 3, 0, 1)]
    [InlineData(2, 2, 2, 1, 1)]     // a range without width
    public void A_glint_weakens_with_the_distance(int x, int min, int max, float intensity, float direction)
    {
        using var board = new TextBoard(ROW, gravity: FLOATING);
        var light = TileLight.Flash(PointI.Zero, Color.White, min, max, lifeTime: 1, delay: 0, intensity: 1);
        board.Run(0.3f);
        var glint = light.GlintAt(new(x, 0));
        Assert.Equal((intensity, new Vector3(direction, 0, 0)), (glint.Intensity, glint.LightDir));
    }

    [Fact]
    public void A_passing_light_takes_a_piece_over_and_leaves_it_dark()
    {
        using var board = new TextBoard(ROW, gravity: FLOATING);
        var view = board.TileAt(5, 0).View;
        var flash = TileLight.Flash(new(7, 0), Color.White, minRange: 1, maxRange: 4, lifeTime: 3, delay: 0, intensity: 1);
        Assert.Same(flash, view.TargetTileLight);
        // This piece is 4 cells from the flash, just where its range ends, so it isn't taken.
        Assert.Null(board.TileAt(3, 0).View.TargetTileLight);

        var flight = TileLight.Fly(PointI.Zero, PointI.Right);
        board.RunUntil(() => flight.Position.X >= 4);
        Assert.Same(flight, view.TargetTileLight);
        board.RunUntil(() => flight.Position.X >= 8);
        // The piece isn't handed back to the flash.
        Assert.Null(view.TargetTileLight);
        board.Run(3);
        Assert.False(EntitySystem.IsExist<TileLight>());
    }

    [Fact]
    public void A_butterflys_light_can_be_set_up_again_while_it_fades()
    {
        using var board = new TextBoard(ROW, gravity: FLOATING);
        var light = new ButterflyTileLight();
        light.Setup(new(Vector2.Zero, Color.White, new(1, 2), Intensity: 1));
        light.TurnOff();
        board.Run(0.15f);
        // If the old fade went on, it would darken or free the light during the next second. The
        // first piece is now 8 cells away and must be let go.
        light.Setup(new(new(8, 0), Color.White, new(1, 2), Intensity: 1));
        board.Run(1);
        Assert.Equal(1, light.SpecularIntensity, tolerance: 0.001f);
        Assert.Null(board.TileAt(0, 0).View.TargetTileLight);

        light.TurnOff();
        board.Run(0.2f);
        Assert.False(light.IsInitialized);
    }
}
