/*
 * Writes a last visit into the storage of a fresh game, enters the town and reads the region it
 * opened. The storage is filled between StartUp and GoTo, since entering the town is what
 * evaluates it.
 */
namespace Tessaly.Tests;

/// <summary>Tests where the player arrives after the title.</summary>
public class TownStartTests
{
    const string HOME = TownModule.DEFAULT_REGION_ID, SHOWROOM = TownModule.SHOWROOM_REGION_ID, STUDIO = TownModule.EVENT_REGION_ID;

    /// <summary>
    /// The studio is no starting place even when open, and the showroom takes over only when a day
    /// has passed.
    /// </summary>
    [Theory]
    [InlineData("MarinaBeach", false, 0, HOME)]
    [InlineData(STUDIO, true, 0, HOME)]
    [InlineData("MarinaBeach", true, 0, "MarinaBeach")]
    [InlineData("MarinaBeach", true, 1, SHOWROOM)]
    public void The_town_begins_where_it_was_left_if_that_is_open_and_a_new_day_in_the_showroom(string last, bool isOpen, int daysAgo, string start)
    {
        using var game = new RunningGame();
        game.StartUp();
        StoryStorage.UnlockedEpisodes.AddRange(isOpen ? [SHOWROOM, last] : [SHOWROOM]);
        // Without this visit a new day would not lead to the showroom.
        BasicStorage.MannequinRegionVisited = true;

        Assert.Equal(start, Enter(game, last, daysAgo));
    }

    [Fact]
    public void Whoever_left_the_town_on_a_map_that_is_damaged_begins_at_home()
    {
        using var game = new RunningGame(folder =>
        {
            var maps = Directory.CreateDirectory(Path.Combine(folder, RunningGame.OWN_CONTENT, "Town/Data"));
            // The text breaks off within a key, so it cannot be parsed as JSON.
            File.WriteAllText(Path.Combine(maps.FullName, "MarinaBeach.json"), """{"Camera":{"Posi""");
        });
        game.StartUp();
        StoryStorage.UnlockedEpisodes.Add("MarinaBeach");

        // The region is open and was left today, so only the damaged map can send the player home.
        Assert.Equal(HOME, Enter(game, "MarinaBeach", daysAgo: 0));
        Assert.Contains("TownStorage load FAILED.", Assert.Single(game.Problems.Take()));
    }

    static string Enter(RunningGame game, string last, int daysAgo)
    {
        BasicStorage.LastVisitStoryId = last;
        BasicStorage.LastVisitStoryTime = TimeModule.Now().AddDays(-daysAgo);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        return GameSystem.FindModule<TownModule>()!.CurrentRegionId;
    }
}
