namespace Tessaly.Tests;

public class JourneyTests
{
    [Fact]
    public async Task A_new_player_gets_through_the_first_chapter_by_mouse_alone()
    {
        var run = await ProgramRun.Whole("--journey", "9", "--until", nameof(ChapterClearDialog));
        Assert.True(run.Code == 0, $"{run.Output}{run.Complaints}");
    }
}
