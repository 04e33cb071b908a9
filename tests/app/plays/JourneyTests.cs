namespace Tessaly.Tests;

public class JourneyTests
{
    /// <summary>Enough for the first chapter of the story.</summary>
    const string DAYS = "6";

    [Fact]
    public async Task A_new_player_gets_through_the_first_chapter_by_mouse_alone()
    {
        var run = await ProgramRun.Whole("--journey", DAYS);
        Assert.True(run.Code == 0, $"{run.Output}{run.Complaints}");
        Assert.Contains($"day {DAYS}, ", run.Output);
        Assert.Contains("episode 2-1", run.Output);
    }
}
