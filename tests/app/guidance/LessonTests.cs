/*
 * Plays lessons on a small fixed board and checks which step is shown, what the player can do
 * meanwhile and what remains when the lesson or the stage has ended. Read appends a test's step
 * lines to BOARD and parses them, Begin starts a trial from the result and runs it until a step is
 * shown, and Move and Click then act as the player. Lesson and Stage look through pupil, so they
 * work only once Begin or the test itself has set it.
 */
using Stages;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests the shipped lessons, and kinds of steps and texts that none of them uses.</summary>
public sealed class LessonTests : IDisposable
{
    /// <summary>A board without new pieces. Swiping cell 0,0 to the right matches red; swiping 1,2 to the right matches yellow.</summary>
    const string BOARD = """
        moves 9
        colours 6
        goal magenta 1
        board
          r g r r c
          b c b c m
          c y b y y
          m m c m b
        tutorial

        """;

    /// <summary>
    /// The swap turns the top row r g r r c into g r r r c. Cell 1,1 is touchable too, so that a
    /// test can also drag 1,0 down, which matches nothing and is refused.
    /// </summary>
    const string SWAP = "step match\ntouch 0,0-1,0 1,1\nhand 0,0 right\nhint 0,0 right\n";

    readonly RunningStage running = new();
    LessonTrial? pupil;

    StageTutorial Lesson => pupil!.Lesson;
    Stage Stage => pupil!.Trial.Stage;

    public void Dispose()
    {
        pupil?.Dispose();
        running.Dispose();
    }

    [Fact]
    public void Every_lesson_can_be_followed_and_helps_and_its_words_fit() =>
        Assert.Empty(LessonTrial.Rows.SelectMany(row => LessonCheck.FindOverflows(row).Concat(LessonCheck.FindBadBoards(running.Host, row, seeds: 2))));

    [Fact]
    public void After_a_refused_swap_the_next_step_still_waits_for_the_board()
    {
        Begin(SWAP + "step touch");
        Move(new(1, 0), PointI.Bottom);
        pupil!.Wait(2);
        Assert.Equal(("1", 0), (Lesson.ShownStep?.Id, Stage.ActionCount));

        Move(new(0, 0), PointI.Right);
        Assert.True(pupil.Until(() => Lesson.ShownStep?.Id == "2"));
        // Until stops as soon as step 2 is shown, so this catches a step that appears while pieces
        // are still moving.
        Assert.True(Stage.IsStable);
    }

    [Fact]
    public void Pauses_and_a_waiting_step_take_their_time_and_no_move()
    {
        // Step 1 lasts 2 seconds, then follow a pause of 1 after it and one of 1 before the next,
        // so step 2 is due after 2 + 1 + 1 = 4.
        Begin("step waiting\nlasts 2\npause-after 1\nstep touch\npause-before 1");
        var began = Time.Now;
        pupil!.Until(() => Lesson.ShownStep == null);
        Assert.Equal(2, Time.Now - began, tolerance: 0.1);

        while (Lesson.ShownStep == null) Move(new(0, 0), PointI.Right);
        // The loop looks for the step only between two swipes, hence the wider tolerance. Each
        // swipe would match red, so a count of 0 shows that the pauses let no move through.
        Assert.Equal(4, Time.Now - began, tolerance: 0.4);
        Assert.Equal(0, Stage.ActionCount);
    }

    [Fact]
    public void A_hasty_click_ends_no_step_and_a_later_one_only_takes_the_words_of_a_move()
    {
        // The say line comes after SWAP and so belongs to step 2. That step waits for a match, so
        // a late click takes away its text but leaves the step and its hand.
        Begin("step touch\n" + SWAP + "say tutorial_swap at 0,2 size 7x1.8");
        Click();
        Assert.Equal("1", Lesson.ShownStep?.Id);

        pupil!.Wait(1);
        Click();
        Assert.NotNull(PlayTarget.Find("Sheet/TutorialTextBox"));

        pupil.Wait(1);
        Click();
        Assert.Equal("2", Lesson.ShownStep?.Id);
        Assert.Null(PlayTarget.Find("Sheet/TutorialTextBox"));
        Assert.NotNull(PlayTarget.Find("Sheet/Hand"));
    }

    [Fact]
    public void A_hesitant_player_is_hinted_at_a_move_after_the_lesson_but_not_in_it()
    {
        Begin("step touch");
        pupil!.Wait(StageOptions.AdviseDelay + 1);
        Assert.False(EntitySystem.IsExist<Recommend>());

        Click();
        Assert.True(pupil.Until(EntitySystem.IsExist<Recommend>));
    }

    /// <summary>Only one piece is missing from the start, but its banner would be hidden behind the lesson's text.</summary>
    [Fact]
    public void The_last_piece_is_announced_after_the_lesson()
    {
        Begin(SWAP + "step touch");
        // Red goes from the top row and nothing falls in, so the rows below keep their places and
        // 1,2 can still be swiped for yellow. The one magenta piece stays missing.
        Move(new(0, 0), PointI.Right);
        Assert.True(pupil!.Until(() => Lesson.ShownStep?.Id == "2"));
        pupil.Wait(1);
        Assert.False(PlayTarget.Shows("NoticeLeft/LastOne"));

        Click();
        Move(new(1, 2), PointI.Right);
        Assert.True(pupil.Until(() => PlayTarget.Shows("NoticeLeft/LastOne")));
    }

    [Fact]
    public void A_butterfly_flies_where_the_step_wants_it()
    {
        Begin("step touch\naim 4,2");
        var target = new ButterflyControlTower.TargetQuery();
        Assert.Equal((true, new PointI(4, 2)), (target.Query(), target.TargetCell));
    }

    [Theory]
    [InlineData("scene 1", TileColor.Cyan, false)]
    [InlineData("when no-goal-move", TileColor.Red, false)]
    [InlineData("when no-goal-move", TileColor.Green, true)]
    public void A_step_that_is_not_due_leaves_the_player_free(string condition, TileColor goal, bool isShown)
    {
        // Swiping 0,0 to the right matches red, so no-goal-move does not hold for a red goal. The
        // board has a single green piece, so for a green goal it does.
        var file = Read("step touch\n" + condition);
        file.Objectives = [new(ObjectiveType.Color, (int)goal, 9)];
        pupil = new(running.Host, new(), frame: 1f / 60, file);
        pupil.Wait(3);
        Assert.Equal((isShown, isShown), (Lesson.ShownStep != null, Lesson.IsTutorialRunning));
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData("", true, true)]
    [InlineData("turn-over\n", false, true)]
    public void It_is_learned_by_a_win_or_by_any_end_if_it_says_so(string word, bool isWon, bool isLearned)
    {
        pupil = new(running.Host, StagePlayInfo.CreateWithId("Main_002"), frame: 1f / 60, Read(word + "step touch"));
        pupil.FollowAll();
        new Stage.DevForceFinish { Success = isWon }.Dispatch();
        Assert.Equal((isLearned, isLearned), (Tutorial.IsCleared("Main_002"), Tutorial.IsGimmickCleared("ice")));
    }

    [Theory]
    [InlineData(StageKind.Main, 2, true)]
    [InlineData(StageKind.Main, 3, false)]
    [InlineData(StageKind.Repeat, 2, false)]
    public void Who_has_passed_the_stage_or_meets_it_on_the_runway_gets_no_lesson(StageKind kind, int nextStage, bool hasLesson)
    {
        GameSystem.FindModule<InventoryModule>()!.Client.StageNumber = nextStage;
        pupil = new(running.Host, new() { StageFileName = "Main_002", Kind = kind }, frame: 1f / 60);
        Assert.Equal(hasLesson, Lesson.HasNextTutorial());
    }

    [Theory]
    [InlineData(960, 720)]
    [InlineData(1720, 720)]
    public void Hand_and_mask_stay_in_place_when_the_window_is_pulled(int width, int height)
    {
        Begin("step touch\nshow 3,2\nhand 3,2 here");
        running.Host.Resize(width, height);
        pupil!.Wait(3);
        var domain = pupil.Trial.Domain;
        Assert.True(Vector2.Distance(LessonHand.OnScreen(domain, new(3, 2)), LessonHand.OnScreen(PlayTarget.Find("Sheet/Hand")!.Transform)) < 1);

        List<SpriteRenderer> masks = [];
        SceneNode.Find("Focusing")!.Transform.GetComponentsInChildren(masks);
        masks.RemoveAll(mask => mask.Sprite != Resources.Load<Sprite>("Stage/FocusFill"));
        // No mask may lie over the shown cell 3,2, and exactly one over cell 1,1 and over two
        // opposite corners of the window, which rules out gaps as well as overlaps. The added half
        // pixel puts the last point just outside the window, so the mask has to reach past its
        // edge.
        Assert.Equal([0, 1, 1, 1], new[] { LessonHand.OnScreen(domain, new(3, 2)), LessonHand.OnScreen(domain, new(1, 1)), Vector2.Zero, new(width, height) }
            .Select(place => masks.Count(mask => Covers(mask.Bounds, domain.CameraController.Camera.ScreenToWorld(new(place + new Vector2(0.5f), 0))))));

        static bool Covers(Bounds bounds, Vector3 point) => bounds.Min.X < point.X && point.X < bounds.Max.X && bounds.Min.Y < point.Y && point.Y < bounds.Max.Y;
    }

    [Fact]
    public void A_template_gives_words_and_picture_to_the_play_and_not_to_the_file()
    {
        var file = Read("step touch\ntemplate combine\nsay tutorial_swap at 0,2 size 7x1.8\nsay tutorial_ice at 0,5 size 7x1.8\npicture none at 1,0 size 3x1");
        pupil = new(running.Host, new(), frame: 1f / 60, file);
        pupil.Until(() => Lesson.ShownStep != null);
        // The template replaces the words of the first box only. The second keeps its own, and
        // both stay at the heights given in the steps.
        Assert.Equal([("tutorial_combine", 2f), ("tutorial_ice", 5f)], Lesson.ShownStep!.TextBoxes.Select(box => (box.Text!, box.Position.y)));
        Assert.Same(Resources.Load<Sprite>("UI/Tutorial/combine"), PlayTarget.Find("Sheet/Image")!.GetComponent<Image>()!.Sprite);
        Assert.Equal("tutorial_swap", file.StageTutorialInfo.Actions[0].TextBoxes[0].Text);
    }

    [Fact]
    public void A_damaged_preset_is_one_line_of_the_log()
    {
        Assert.Null(StageTutorialPreset.Parse("""{"templates": [{"Id": "combine"}]}"""));
        running.Problems.Expect("TemplateStageIds");
    }

    static StageFile Read(string steps)
    {
        // BOARD ends with a line break, so the steps start on a line of their own below its last
        // word. Without spawn cells no new piece can fall in and make an unplanned match.
        var file = StageText.Read("Drawn", BOARD + steps);
        file.SpawnCells.Clear();
        return file;
    }

    void Begin(string steps)
    {
        pupil = new(running.Host, new(), frame: 1f / 60, Read(steps));
        Assert.True(pupil.Until(() => Lesson.ShownStep != null));
    }

    /// <summary>
    /// Swaps b and m at the end of the bottom row, which matches nothing, so a click that did reach
    /// the board would still cost no move.
    /// </summary>
    void Click() => Move(new(4, 3), PointI.Left);

    void Move(PointI cell, PointI dir) => pupil!.Do(LessonHand.Move(pupil.Trial.Domain, cell, dir));
}
