/*
 * Checks that the info bubble ends up as the last call wanted, and that it shows only known icons.
 * Each test gets its own bubble, calls Show and Hide, and lets frames pass where the outcome needs
 * time.
 */
using Varnok;

namespace Tessaly.Tests;

public sealed class InfoBubbleTests : RunningCharacters
{
    readonly InfoBubble bubble = new();

    public InfoBubbleTests() => bubble.Setup();

    /// <summary>
    /// Searched anew at each use, so it becomes null once the bubble's node is gone.
    /// </summary>
    static RectTransform? Bubble => PlayTarget.Find("InfoBubble")?.Transform as RectTransform;

    [Fact]
    public void The_last_call_wins_whatever_is_under_way()
    {
        bubble.Show(Vector3.Zero, "Stay!");
        Seconds(0.1f);
        bubble.Hide();
        Seconds(0.1f);
        bubble.Show(Vector3.Zero, "Stay!");
        Seconds(0.5f);
        Assert.Equal((Vector3.One, new Vector2(330, 150)), (Bubble!.LocalScale, Bubble.Rect.Size));
        bubble.Hide();
        Seconds(0.5f);
        Assert.Null(Bubble);
    }

    [Fact]
    public void It_shows_the_icons_that_it_knows_and_none_of_the_last_time()
    {
        bubble.Show(Vector3.Zero, "Stay!", [new("MagicBox", "1"), new("Hat", "?"), new("MagicBox", "2")]);
        Problems.Expect("Unknown icon type Hat");
        // The later of two icons of one type wins, and the unknown one between them does not keep
        // it from being shown.
        Assert.Equal("2", RunningGame.TextOf("InfoBubble/MagicBox/Text"));
        bubble.Show(Vector3.Zero, "Stay!");
        Assert.False(RunningGame.Shows("InfoBubble/MagicBox"));
    }

    protected override void Stop()
    {
        // Must come first, because the base class disposes of the host.
        bubble.Cleanup();
        base.Stop();
    }
}
