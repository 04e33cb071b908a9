/*
 * Checks the lessons that lead a new player through the town with an arrow, a hole in a dark
 * screen and text. The game starts with the tutorial on. Some tests let the arrival choose a
 * lesson from stage, stars and cleared steps, while others first arrive at a stage without one and
 * then play a single step themselves. A step ends by a click on its target or by a message, and
 * the tests look at whether the chain goes on or leaves the town to the player, also after planted
 * failures. The last class damages a scene file before the game starts.
 */
using static Varnok.TownTutorial;

namespace Tessaly.Tests;

public class TownTutorialTests() : RunningStory(meetsTutorial: true)
{
    [Fact]
    public void An_arrival_begins_with_the_step_of_its_stage()
    {
        GameSystem.Config.KeyValues["Mannequin"] = "True";
        (int Stage, int Stars, Kind Had, Kind First)[] cases =
        [
            (1, 0, Kind.None, Kind.FirstCutscene),
            (2, 1, Kind.None, Kind.SecondCutscene),
            (2, 0, Kind.None, Kind.WardrobeMenuFocusReadyForced),
            (2, 0, Kind.SelectWardrobeConfirm, Kind.StagePlayButtonFocusReadyForced),
            (3, 1, Kind.None, Kind.QuestMenuFocusReadyForced),
            (4, 0, Kind.None, Kind.StagePlayButtonFocusReadyForced),
            (5, 1, Kind.None, Kind.None),
            (10, 0, Kind.None, Kind.RunwayMileageFocusReadyForced),
            (12, 0, Kind.None, Kind.QuestMenuFocusReady),
            (12, 0, Kind.QuestMenuFocusReady, Kind.None),
            (19, 0, Kind.None, Kind.TicketMenuFocusReady),
            (21, 0, Kind.None, Kind.SelectWorldMapForEnterShowroom),
            (21, 0, Kind.SelectShowroomForEnterShowroom, Kind.None),
        ];
        Assert.All(cases, one =>
        {
            // The cleared steps are shared by all cases, so they are emptied first. Steps are
            // stored by name, which is why the value is turned into text.
            Tutorial.ResetCleared();
            Tutorial.AddCleared($"{one.Had}");
            Assert.Equal(one.First, ChooseFirstStep(one.Stage, one.Stars));
        });
    }

    [Theory]
    [InlineData("q011001", 3, 1)]       // its scene was seen before the game was killed
    [InlineData("q011005", 4, 1)]       // too expensive
    public void A_forced_quest_without_a_choice_leads_on_to_the_stage(string done, int stage, int stars)
    {
        QuestsLine.ClearQuestsUpTo(done);
        // In the first row q011002 is next, and its scenes now count as seen. In the second row
        // q011006 is next, and this line has no bearing on it.
        SkipScenesOf("q011002");
        SetAccount(stage, stars);
        new AppStateModule.StartTownCall().Dispatch();
        OpenList();
        // While the quest is forced, the list can't be closed and the camera can't be moved.
        Assert.False(List.IsClosable());
        Assert.True(GameSystem.FindModule<TownCameraController>()!.IsControlBlocked());
        Game.Click("TodoList/StartStoryQuest");
        // Only the row with too few stars gets this dialog. In both rows the lesson must then let
        // the play button through.
        if (RunningGame.Shows("NeedStarDialog")) Game.Click("NeedStarDialog/CloseButton");
        Game.Click("TownMenuCanvas/PlayStage");
        Assert.True(RunningGame.Shows("StagePrepareDialog"));
    }

    [Fact]
    public void A_list_that_fails_while_it_opens_still_points_at_the_first_quest()
    {
        QuestsLine.ClearQuestsUpTo("q011001");
        SetAccount(stage: 3, stars: 1);
        new AppStateModule.StartTownCall().Dispatch();
        Game.Until(() => RunningGame.Shows("TransitionCanvas/Arrow"), "the way to the list");
        // Planted only when the arrow already points at the list, so that it strikes during the
        // opening and not during the arrival.
        PlantedFailure.In("Both");
        Game.Click("TownMenuCanvas/StoryQuest");
        Game.Until(() => RunningGame.Shows("TownStoryDialogV2/Arrow"), "the arrow");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_button_that_never_comes_ends_the_chain()
    {
        ArriveWithoutLesson();
        // The map is still locked.
        GetModule()!.Play(Kind.SelectWorldMapForEnterShowroom);
        // The step is still waiting for its button after 240 frames and has given up after 360, so
        // its patience must end between the two.
        Game.Frames(4 * 60);
        Assert.True(IsRunning());
        Game.Frames(2 * 60);
        Assert.Equal((Kind.None, "free"), (GetCurrentKind(), StoryValues.Town()));
    }

    [Theory]
    [InlineData("NextAfter", true)]
    [InlineData("FocusMenuChore", false)]
    [InlineData("PointAt", false)]
    public void A_step_that_fails_leads_on_or_leaves_the_town_to_the_player(string routine, bool leadsOn)
    {
        QuestsLine.ClearQuestsUpTo("q011005");
        SetAccount(stage: 12, stars: 0);
        // Planted before the arrival, because the failure has to hit the first lesson. At stage 12
        // without stars that is the one that points at the story button.
        PlantedFailure.In(routine);
        Arrive();
        Game.Until(() => Chore.Advancing == null, "the failure");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Frames(2 * 60);
        // A failure in the first routine still lets the next step put up its arrow. After the
        // others there is no arrow, and a single click on the play button is enough.
        Assert.Equal(leadsOn, RunningGame.Shows("TransitionCanvas/Arrow"));
        // Any press ends this step.
        if (leadsOn) Game.Click("TownMenuCanvas/PlayStage");
        Game.Click("TownMenuCanvas/PlayStage");
        Game.Until(() => RunningGame.Shows("StagePrepareDialog/OkButton"), "the dialog");
    }

    [Fact]
    public void The_way_to_the_list_is_explained_once()
    {
        ArriveWithoutLesson();
        // The tuple is evaluated from left to right, so the first call must find the text and the
        // second must not.
        Assert.Equal((true, false), (IsExplained(), IsExplained()));

        bool IsExplained()
        {
            GetModule()!.Play(Kind.QuestMenuFocusStart);
            Game.Until(() => RunningGame.Shows("TransitionCanvas/Arrow"), "waiting for the arrow");
            var isExplained = RunningGame.Shows("TransitionCanvas/TutorialTextBox");
            // Ends the step by message and gives it 60 frames to clear away, so that the second
            // call can't mistake the old arrow for its own.
            new FinishCall { Kind = Kind.QuestMenuFocusStart }.Dispatch();
            Game.Frames(60);
            return isExplained;
        }
    }

    [Fact]
    public void Hole_and_arrow_follow_their_button_when_the_window_changes()
    {
        ArriveWithoutLesson();
        GetModule()!.Play(Kind.QuestMenuFocusStart);
        Game.Until(() => RunningGame.Shows("TransitionCanvas/Arrow"), "waiting for the arrow");
        foreach (var (width, height) in ((int, int)[])[(1920, 1010), (960, 1080)])
        {
            Game.Resize(width, height);
            Game.Frames(3);
            var hole = SceneNodeEx.Find<Image>("TransitionCanvas/FullScreenImage")!.Material!.GetVector("_Focus");
            var button = PlayTarget.Centre(PlayTarget.Find("TownMenuCanvas/StoryQuest/Center")!);
            // The hole is given from -1 to 1 on each axis. Adding 1, halving and multiplying by
            // the window gives pixels: 0 in a window 1920 wide is 960. The hole may miss the
            // button by one pixel, and the arrow is compared only sideways.
            Assert.Equal(0, Vector2.Distance(button, (new Vector2(hole.X, hole.Y) + Vector2.One) / 2 * new Vector2(width, height)), tolerance: 1f);
            Assert.Equal(button.X, PlayTarget.Centre(PlayTarget.Find("TransitionCanvas/Arrow")!).X, tolerance: 1f);
        }
    }

    [Fact]
    public void The_lesson_in_the_wardrobe_stays_in_a_window_that_changes()
    {
        ArriveWithoutLesson();
        Game.Resize(960, 1080);
        GetModule()!.Play(Kind.WardrobeMenuFocusReadyForced);
        Game.Until(() => RunningGame.Shows("TransitionCanvas/Arrow"), "the way to the wardrobe");
        Game.Click("TownMenuCanvas/Wardrobe");
        Game.Until(() => RunningGame.Shows("DialogCanvas/TutorialTextBox"), "the lesson");
        // The height shrinks from 1080 to 720 while the lesson is up. Text and arrow were placed
        // for the tall window and have to move to stay between the lower and upper edge.
        Game.Resize(1280, 720);
        Game.Frames(3);
        var window = SceneNodeEx.Find<RectTransform>("UIRoot")!;
        foreach (var path in (string[])["DialogCanvas/TutorialTextBox", "JacketContent/Arrow"])
        {
            var bounds = RectUtility.BoundsIn((RectTransform)PlayTarget.Find(path)!.Transform, window);
            Assert.True(bounds.Min.Y > window.Rect.yMin && bounds.Max.Y < window.Rect.yMax, $"{path} lies at {bounds.Min} to {bounds.Max}");
        }
    }

    [Fact]
    public void A_step_that_ends_before_its_hole_is_up_gets_none()
    {
        ArriveWithoutLesson();
        GetModule()!.Play(Kind.QuestMenuFocusStart);
        // Sent with no frame in between, so the step ends before its screen is built. A routine
        // that went on regardless would leave a hole that no step removes.
        new FinishCall { Kind = Kind.QuestMenuFocusStart }.Dispatch();
        Game.Frames(120);
        Assert.Equal((false, "free"), (RunningGame.Shows("TransitionCanvas"), StoryValues.Town()));
    }

    [Fact]
    public void The_list_opens_after_a_scene_and_closes_by_Escape_though_the_arrow_points_at_the_coins()
    {
        ArriveWithoutLesson();
        GetModule()!.Play(Kind.CoinShopStart);
        // Stands for the end of a scene, after which the list opens by itself. The step for the
        // coins must neither lock the list nor end when the list closes.
        new StoryQuest.PlayCutsceneCompleted { CutsceneId = "tc_st01e01s07" }.Dispatch();
        Game.Until(() => List.IsActive && List.IsInteractable(), "waiting for the list");
        Game.Press(KeyCode.Escape);
        Game.Until(() => !List.IsBusy, "closing the list");
        Assert.Equal(Kind.CoinShopStart, GetCurrentKind());
    }

    [Fact]
    public void The_arrow_points_at_the_coins_from_stage_13_to_20_until_they_were_looked_at()
    {
        ArriveWithoutLesson();
        foreach (var (stage, isShown) in ((int, bool)[])[(12, false), (13, true), (20, true), (21, false)])
        {
            Tutorial.ResetCleared();
            SetAccount(stage, stars: 0);
            // The end of the pop-ups makes the tutorial choose again, so a single arrival serves
            // all four stages. They rise from 12 to 21 and take in both ends of the range.
            new TownPopupSequenceModule.Finished().Dispatch();
            // The stage stands on both sides only to appear in the message when a case fails.
            Assert.Equal((stage, isShown), (stage, GetCurrentKind() == Kind.CoinShopStart));
        }
    }

    [Fact]
    public void Without_the_tutorial_the_town_is_the_players_at_once()
    {
        // Switched off after the game has started but before the town is entered, since the
        // arrival is what would begin a lesson.
        TutorialOptions.IsTutorialOn = false;
        QuestsLine.ComeHome();
        Arrive();
        UntilFree();
        Assert.True(TownPopupSequenceModule.IsSequenceEnd());
    }

    /// <summary>Brings a player into the free town at a stage that has no lesson there.</summary>
    void ArriveWithoutLesson()
    {
        QuestsLine.ComeHome();
        // The account is set before the arrival, which chooses the lesson by stage. A stage with a
        // lesson would leave the town blocked, and the wait below would not succeed.
        SetAccount(stage: 5, stars: 0);
        Arrive();
        UntilFree();
    }
}

/// <summary>
/// A class of its own, because the damage has to be handed to the base constructor: the file must
/// be in the data folder before the game starts.
/// </summary>
public class DamagedFirstSceneTests() : RunningStory(meetsTutorial: true, Damage)
{
    [Fact]
    public void The_first_stage_begins_all_the_same()
    {
        new AppStateModule.StartTownCall().Dispatch();
        Game.Until(() => RunningGame.IsAt(AppStateModule.State.Stage), "on the way to the first stage");
        // Exactly one problem may be reported, and it must name the scene. The player still
        // reaches the first stage without having seen it.
        Assert.Contains(StoryQuest.FIRST_CUTSCENE_NAME, Assert.Single(Game.Problems.Take()));
    }

    static void Damage(string folder)
    {
        var scenes = Directory.CreateDirectory(Path.Combine(folder, RunningGame.OWN_CONTENT, "Cutscene/TownCutscene"));
        // The text breaks off inside a string, so it is not valid JSON and reading the scene
        // fails.
        File.WriteAllText(Path.Combine(scenes.FullName, StoryQuest.FIRST_CUTSCENE_NAME + ".json"), """{ "Actions": [ { "Type": "Ma""");
    }
}
