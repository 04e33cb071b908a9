/*
 * Plays journeys on the world map in a running town and compares where the player, the camera and
 * the menu end up. The test object registers itself with the dispatcher, so the handlers at the
 * end write the map's messages into one list in the order they arrive, and that list shows which
 * way a journey took. A journey is a routine that does nothing until it is driven, which the
 * helper near the end does before the assertions read the town. Other tests open the map as the
 * player would and then click, resize or change the stored progress.
 */
namespace Tessaly.Tests;

/// <summary>Tests what the play of the world map can't reach: journeys by cutscenes, the tutorial's lock and unusual windows.</summary>
public sealed class WorldMapTests : RunningTown
{
    readonly List<string> journeys = [];

    /// <summary>
    /// Without this registration the handlers below get no messages and the list stays empty. The
    /// test framework builds a new object for every case, so no case sees the journeys of another.
    /// </summary>
    public WorldMapTests() => GameSystem.Dispatcher.RegisterMethods(this);

    static WorldMapModule Map => GameSystem.FindModule<WorldMapModule>()!;

    /// <summary>
    /// The start is ZirizHouse. Going to the same region, or to the attic in it, sends neither
    /// message, so the way is empty. Only MarinaBeach opens the map and then reports the change of
    /// region. A camera size of 0 still leaves the camera at 2.
    /// </summary>
    [Theory]
    [InlineData("ZirizHouse", "", "ZirizHouse", "")]
    [InlineData("ZirizHouse", "ZirizAttic", "ZirizAttic", "")]
    [InlineData("MarinaBeach", "", "MarinaBeach", "opened, ZirizHouse to MarinaBeach")]
    public void A_scene_travels_by_the_shortest_way_and_leaves_the_town_free(string region, string map, string arrival, string way)
    {
        Run(Map.ChangeTo(region, map, silentUpdate: false, exceptCharacter: false, focusDefaultCharacter: false, cameraSize: 0, Vector3.Zero));

        Assert.Equal(arrival, Town.CurrentMap);
        Assert.Equal(way, string.Join(", ", journeys));
        Assert.Equal(2, Camera.OrthographicSize, 0.01f);
        Assert.False(GameSystem.FindModule<TownCanvasController>()!.IsControlBlocked());
        Assert.True(RunningGame.Shows("TownMenuCanvas/PlayStage"));
    }

    /// <summary>
    /// With 0 the journey starts while the map is only just opening, with 60 after it has had time
    /// to open. Both must end in the new region with a free town.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    public void A_scene_that_travels_over_the_players_open_map_gives_the_town_back(int framesAfterClick)
    {
        Map.Open();
        Game.Frames(framesAfterClick);
        Run(Map.ChangeTo("MarinaBeach", map: null, silentUpdate: true, exceptCharacter: false, focusDefaultCharacter: false, cameraSize: 0, Vector3.Zero));
        Assert.Equal(("MarinaBeach", "free"), (Town.CurrentMap, StoryValues.Town()));
    }

    [Fact]
    public void A_journey_behind_a_curtain_tells_the_menu_of_the_new_region()
    {
        Run(Map.ChangeWithTransitionTo(
            "DizadaRiruva", map: null, silentUpdate: true, exceptCharacter: false, TransitionType.Fade, darkDuration: 1, "", cameraSize: 0, Vector3.Zero));

        // One entry only: behind the curtain the map isn't opened, but the change of region is
        // still reported, even with a silent update.
        Assert.Equal(["ZirizHouse to DizadaRiruva"], journeys);
        Assert.False(RunningGame.Shows("TownMenuCanvas/PlayStage"));
    }

    /// <summary>
    /// ZirizHouse is where the player already stands, so this row fails if a journey without a
    /// change of region returns before it has set the camera.
    /// </summary>
    [Theory]
    [InlineData("ZirizHouse")]
    [InlineData("MarinaBeach")]
    public void A_journey_behind_a_curtain_brings_its_camera_even_to_where_the_player_is(string region)
    {
        Run(Map.ChangeWithTransitionTo(
            region, map: null, silentUpdate: true, exceptCharacter: false, TransitionType.Fade, darkDuration: 0, "", cameraSize: 1.5f, new(0.5f, 1, -10)));
        Assert.Equal((1.5f, new Vector3(0.5f, 1, -10)), (Camera.OrthographicSize, Camera.Transform.LocalPosition));
    }

    [Fact]
    public void The_tutorial_allows_one_region_and_a_click_that_comes_too_early_does_not_lift_that()
    {
        Map.ForceTargetId = "ZirizHouse";
        Map.Open();
        Game.Frames(5);
        // The message is dispatched directly, five frames after opening. Although it names the
        // allowed region, it must neither close the map nor clear the target, which the refused
        // clicks and Escape below then prove.
        new InputAssistant.Clicked { SceneNode = Map.GetRegionIcon("ZirizHouse")!.Node }.Dispatch("TownCanvas/RegionIcon");
        Game.Frames(60);
        Game.Click("RegionIcons/KaylaCircus/Image");
        Game.Click("TownCanvas/CloseButton");
        Game.Press(KeyCode.Escape);
        Game.Frames(60);
        Assert.True(Map.IsWorldMapOpened());
        Assert.Null(DialogModule.FocusedDialog);

        // The same region, clicked once the map has settled, closes it and sets the target back to
        // an empty string.
        Game.Click("RegionIcons/ZirizHouse/Image");
        Assert.False(Map.IsWorldMapOpened());
        Assert.Equal("", Map.ForceTargetId);
    }

    [Theory]
    [InlineData(960, 720)]
    [InlineData(1720, 720)]
    public void Name_plates_stay_inside_a_window_that_is_pulled(int width, int height)
    {
        Map.Open();
        Game.Frames(60);
        // The map is laid out before the size changes, so the plates have to be placed again. The
        // five frames leave time for that.
        Game.Resize(width, height);
        Game.Frames(5);

        Assert.Equal(width, Screen.Width);
        var corners = new Vector3[4];
        var camera = SceneNodeEx.Find<Camera>("UIRoot/Camera")!;
        foreach (var region in (string[])["ComicBookStore", "MarinaBeach", "KaylaCircus", "RunwayHall"])
        {
            Map.GetRegionIcon(region)!.FindChildByName<RectTransform>("Image")!.GetWorldCorners(corners);
            // The corners are in world space, so the camera turns them into screen points first.
            // The region is passed as the message, to tell which plate failed.
            Assert.All(corners, corner => Assert.True(Screen.SafeArea.Contains(camera.WorldToScreen(corner).AsVector2()), region));
        }
    }

    [Fact]
    public void The_button_comes_with_the_second_chapter_or_the_showroom_or_away_from_home()
    {
        (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) = (2, 1);
        StoryStorage.CompletedDayQuests.Clear();
        Assert.False(WorldMapMenu.IsWorldMapUnlocked());
        Town.LoadScene("RunwayHall");
        Assert.True(WorldMapMenu.IsWorldMapUnlocked());
        Town.LoadScene("ZirizHouse");
        Assert.False(WorldMapMenu.IsWorldMapUnlocked());
        StoryStorage.CompletedDayQuests.Add("q021001");
        Assert.True(WorldMapMenu.IsWorldMapUnlocked());

        // The completed quest would unlock the map by itself, so it has to go before the visit to
        // the showroom can be tested as the reason.
        StoryStorage.CompletedDayQuests.Clear();
        BasicStorage.MannequinRegionCutscenePlayed = true;
        Town.LoadScene(TownModule.SHOWROOM_REGION_ID);
        Town.LoadScene("ZirizHouse");
        Assert.True(WorldMapMenu.IsWorldMapUnlocked());
    }

    void Run(System.Collections.IEnumerator journey)
    {
        // The chore drives the routine to its end. The further 90 frames let what the journey set
        // off come to rest before a test reads the state.
        var chore = Chore.Execute(journey);
        Game.Until(() => chore.IsDone, "on a journey");
        Game.Frames(90);
    }

    [Handler] void Handler(WorldMapModule.WorldMapOpened msg) => journeys.Add("opened");
    [Handler] void Handler(WorldMapModule.RegionUpdating msg) => journeys.Add($"{msg.Before} to {msg.After}");
}
