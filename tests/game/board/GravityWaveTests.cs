/*
 * Watches the wave that runs through resting pieces, seen as an offset of their sprites while
 * their cells stay the same. The services are set up first so that they hear the three stage
 * messages, and then the board is watched over three spans of time. The wave starts where pieces
 * would fall from: R leads under arrows to the right, B under arrows to the left.
 */
namespace Varnok.Tests;

public sealed class GravityWaveTests
{
    [Theory]
    [InlineData("RGYB", ">>>>", "RGYB")]
    [InlineData("RGYB", "<<<<", "BYGR")]
    [InlineData("R/G/Y/B", null, "")]       // all falls straight down
    public void A_wave_follows_the_fall_and_comes_again_after_a_long_rest(string drawing, string? gravity, string order)
    {
        using var board = new TextBoard(drawing, refill: "*", gravity).Settle();
        board.Problems.Allow("Varnok.StageTutorial.");
        EntityBase[] services = [Started(new StageTutorial()), Started(new GravityWave())];
        new Stage.DeployFinished().Dispatch();
        new Stage.Stabled().Dispatch();
        new StageDirectorModule.StageEntered().Dispatch();
        Assert.Equal(order, Watch(board, seconds: 3));
        // The wave must be over after 3 s, rest for at least 2 s more and return within the next 3
        // s.
        Assert.Equal("", Watch(board, seconds: 2));
        Assert.Equal(order, Watch(board, seconds: 3));
        foreach (var service in services) service.Cleanup();
    }

    static ResettableEntity Started(ResettableEntity service)
    {
        service.Setup();
        return service;
    }

    /// <summary>Returns the colours of the pieces in the order in which they begin to move.</summary>
    static string Watch(TextBoard board, float seconds)
    {
        var moved = new List<ColorTile>();
        for (var end = Time.Now + seconds; Time.Now < end; board.Step())
            moved.AddRange(EntitySystem.GetSnapshotList<ColorTile>().Where(tile => tile.View.SpriteOffset != Vector2.Zero));
        // A piece is seen moving in many frames, but counts where it was first seen.
        return string.Concat(moved.Distinct().Select(tile => $"{tile.TileColor}"[0]));
    }
}
