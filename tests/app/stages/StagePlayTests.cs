/*
 * Plays real stages over many frames and checks the rules that hold from building a board to its
 * end: scenes, hints, help for losing players, moves, and what a play leaves behind. Most tests
 * make a RunningStage, either with an id, which waits until the player can move, or bare, to build
 * a StageTrial themselves. They act through dispatched messages or direct calls, step the frames,
 * and read entities and counters. Where a trial is declared after the running stage, it is
 * disposed first, while the engine still exists.
 */
using System.Collections;
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class StagePlayTests
{
    [Fact]
    public void Every_stage_begins_with_a_move_without_a_match_and_with_all_goals_open()
    {
        using var running = new RunningStage();
        for (var round = 0; round < 5; round++)
            foreach (var row in GameDB.StageTable.Rows.DistinctBy(row => row.File))
            {
                using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row));
                Assert.True(trial.Domain.Judge.AnyPlayable(true), row.Id);
                // Bombs are left out, because the test for matches also accepts them.
                var cells = trial.Domain.StageData.Cells.Where(cell => trial.Domain.Grid.GetTile(cell, allowNotActive: true) is not BombTile);
                Assert.False(cells.Any(cell => trial.Domain.MatchTester.MatchTest(cell, true).Success), row.Id);
                Assert.DoesNotContain(EntitySystem.GetSnapshotList<Objective>(), goal => goal.IsCompleted);
            }
    }

    [Fact]
    public async Task A_short_soak_run_through_ice_boxes_and_pins_finds_nothing()
    {
        var run = await ProgramRun.Whole(["--soak", "9-11", "50"]);
        Assert.True(run.Code == 0, $"{run}");
    }

    [Fact]
    public void Nothing_of_a_play_outlives_it()
    {
        using var running = new RunningStage();
        Play("Main_001");
        // Measured after a first play and not before it, so that what a first play sets up for
        // good isn't taken for a leak. The larger stage in between must not change the count.
        var left = EntitySystem.Count<EntityBase>();
        Play("Main_040");
        Play("Main_001");
        Assert.Equal(left, EntitySystem.Count<EntityBase>());

        void Play(string id)
        {
            using var trial = new StageTrial(StagePlayInfo.CreateWithId(id));
            running.Frames(300);
        }
    }

    [Fact]
    public void A_stage_that_cannot_be_built_leaves_nothing_behind()
    {
        using var running = new RunningStage();
        var before = EntitySystem.Count<EntityBase>();
        var file = StageFile.NewFile();
        // Casts a number to an overlay type that the building of the stage rejects, so the failure
        // comes in the middle of the work, when entities may already exist.
        file.AddOverlayTile(new(3, 3), (OverlayTileType)9, 1);
        var folder = Directory.CreateTempSubdirectory("project").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "Assets/Varnok/Resources/Level"));
        File.WriteAllText(Path.Combine(folder, "Assets/Varnok/Resources/Level/Broken.json"), file.Serialize());
        var here = Directory.GetCurrentDirectory();
        // The stage file is looked up relative to the current directory, which therefore has to be
        // the temporary project while the trial is built.
        Directory.SetCurrentDirectory(folder);
        try
        {
            Assert.Throws<InvalidDataException>(() => new StageTrial(StagePlayInfo.CreateWithFileName("Broken", true)));
            Assert.Equal(before, EntitySystem.Count<EntityBase>());
        }
        finally
        {
            // Goes back before deleting, since some systems refuse to delete the directory that a
            // process is working in.
            Directory.SetCurrentDirectory(here);
            Directory.Delete(folder, true);
        }
        running.Problems.Expect("ArgumentOutOfRangeException");
        running.Problems.Expect("Broken can't be built");
    }

    [Theory]
    [InlineData(CellType.ButtonBox, "단추 상자 타일 범위내에 빈칸이 아닌 셀이 있음 4,4")]
    [InlineData(CellType.YarnBasket, "칼라단추 바구니 범위내에 빈칸이 아닌 셀이 있음 4,4")]
    [InlineData(CellType.Coffee, "커피 타일 위에 장애물이 있습니다!! 3 3")]
    [InlineData(CellType.Bulb, "전구 타일 위에 장애물이 있습니다!! 3 3")]
    [InlineData(CellType.Battery, "배터리 타일 위에 장애물이 있습니다!! 3 3")]
    [InlineData(CellType.Iron, "다리미 타일 위에 장애물이 있습니다!! 3 3")]
    public void A_piece_that_is_laid_wrong_is_named_with_its_cell(CellType type, string complaint)
    {
        using var running = new RunningStage();
        var file = StageFile.NewFile();
        file.SetTile(new(3, 3), type, PointI.Left, level: 0);
        // The ice on the same cell is what makes the piece wrong. The stage is built nevertheless,
        // and the complaint is only reported.
        file.AddOverlayTile(new(3, 3), OverlayTileType.Ice, 1);
        using var trial = new StageTrial(new(), file);
        Assert.Contains(running.Problems.Take(), problem => problem.Contains(complaint));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_without_work_left_gives_way_to_the_next(bool givesUpOnTheWay)
    {
        using var running = new RunningStage("Main_040");
        // Takes away the boxes of the first scene that are in play, so that no work is left there
        // and the stage moves on.
        foreach (var box in EntitySystem.GetSnapshotList<BoxTile>().Where(box => box.IsActive())) box.DestroyCompletely(running.Domain.Judge, DestroyType.Bomb, Tile.DestroyAnimation.None);
        for (var frame = 0; running.Grid.SceneIndex == 0; frame++)
        {
            // Allows 20 seconds of play. If the scene hasn't changed by then, the message
            // describes what still keeps the board busy.
            Assert.True(frame < 1200, running.Trial.DescribeUnrest());
            // Gives up only while the scene is changing, which is when a change that goes on could
            // wrongly open the input again.
            if (givesUpOnTheWay && GameSystem.FindModule<StageDirectorModule>()!.IsChangingScene) new StageMenuCanvasController.GiveUpStage().Dispatch();
            running.Frames(1);
        }
        running.Frames(60);
        Assert.Equal(12, running.Grid.ActiveArea.left);
        // A play that was given up is finished with its input closed; otherwise the play goes on
        // and the input is open.
        Assert.Equal((givesUpOnTheWay, !givesUpOnTheWay), (EntitySystem.Get<Stage>()!.IsFinished, StageInputModule.IsEnabled));
    }

    [Fact]
    public void A_scene_that_a_developer_asked_for_gives_hints_too()
    {
        using var running = new RunningStage("Main_040");
        new StageDirectorModule.NextSceneCall().Dispatch();
        for (var frame = 0; !EntitySystem.IsExist<Recommend>(); frame++)
        {
            Assert.True(frame < 1200, running.Trial.DescribeUnrest());
            running.Frames(1);
        }
        // The search for matches must have moved on with the scene, or a hint could point at cells
        // that the player can't reach.
        Assert.All(running.Domain.Adviser.GetMatchableCells(), cell => Assert.True(running.Grid.IsInsideActiveArea(cell), $"{cell} lies in another scene"));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void On_the_way_of_ice_creams_a_colour_holds_no_scene_back(bool hasIcecreams)
    {
        using var running = new RunningStage("Main_040");
        foreach (var goal in EntitySystem.GetSnapshotList<Objective>()) goal.Cleanup();
        // 99 red pieces are more than the play collects here, so this goal stays open. Alone it
        // keeps the stage in its first scene; beside an ice cream goal it must not.
        Objective.Create(ObjectiveType.Color).Setup(new(ObjectiveType.Color, (int)TileColor.Red, 99));
        if (hasIcecreams) Objective.Create(ObjectiveType.Icecream).Setup(new(ObjectiveType.Icecream, 0, 9));
        running.Domain.FlowControl.DoFlowControl();
        running.Frames(200);
        Assert.Equal(hasIcecreams, running.Grid.SceneIndex > 0);
    }

    [Fact]
    public void A_step_that_fails_does_not_hold_the_play()
    {
        using var running = new RunningStage("Main_001");
        var steps = new Steps();
        GameSystem.RegisterObject(steps);
        running.Domain.FlowControl.DoFlowControl();
        // Leaves enough frames for the step to fail and for the flow to reach the advice that
        // follows it.
        running.Frames(3);
        GameSystem.UnregisterObject(steps);
        Assert.True(steps.IsNextReached);
        running.Problems.Expect("on purpose");
    }

    sealed class Steps
    {
        public bool IsNextReached { get; private set; }

        /// <summary>
        /// Answers one step of the flow with a routine that throws. The later message about advice
        /// is the proof that the flow went on.
        /// </summary>
        [RequestHandler(FlowControl.Step.GiftBox)] void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(Fail());
        [Handler] void Handler(Adviser.AdviseInfoUpdated msg) => IsNextReached = true;

        static IEnumerator Fail()
        {
            // Makes the routine fail when it is resumed and not on its first step, so the error
            // comes while the flow is already waiting for it.
            yield return null!;
            throw new InvalidOperationException("on purpose");
        }
    }

    [Fact]
    public void Whoever_hesitates_gets_a_hint_until_the_board_moves()
    {
        using var running = new RunningStage("Main_001");
        running.Frames(200);
        // After 200 frames, about 3.3 seconds, there is no hint yet; 20 frames later it must be
        // there.
        Assert.Equal(0, EntitySystem.Count<Recommend>());
        running.Frames(20);
        Assert.InRange(EntitySystem.Count<Recommend>(), 3, 7);

        // The piece nudges to where it makes a match; else it would swing back, and the move would not count.
        running.Frames(30);
        // Only one piece of the hint moves towards another cell, and Single fails if there are
        // none or several.
        var piece = EntitySystem.GetSnapshotList<ColorTile>().Single(tile => Nudge(tile) != Vector3.Zero);
        // Turns the direction of the nudge into a step of one cell. The sign of Y is reversed
        // because rows grow downwards: an offset of (0, -0.1) gives the step (0, 1).
        var way = new PointI(Math.Sign(Nudge(piece).X), -Math.Sign(Nudge(piece).Y));
        new StageInputModule.Swipe { TargetCell = piece.Cell, OtherCell = piece.Cell + way }.Dispatch();
        running.Frames(35);
        Assert.Equal((0, 1), (EntitySystem.Count<Recommend>(), running.Trial.Stage.ActionCount));

        // A tile without this animation counts as not moving.
        static Vector3 Nudge(Tile tile) => tile.Animator.Find<RecommendingAnimation>()?.Offset ?? Vector3.Zero;
    }

    [Fact]
    public void After_the_first_turns_a_player_who_never_won_gets_more_of_the_wanted_colour()
    {
        using var running = new RunningStage("Main_001");
        // Another goal, which has been reached, comes first.
        var red = EntitySystem.Get<ColorObjective>()!;
        Objective.Create(ObjectiveType.Color).Setup(new(ObjectiveType.Color, (int)TileColor.Green, 0));
        red.Setup(red.Info);
        // At first red has about a quarter of the draws, so it is not favoured yet.
        Assert.InRange(ShareOfRed(), 0.22, 0.28);
        // Each message counts as a turn for the difficulty, without a move being made on the
        // board.
        for (var turn = 0; turn < DifficultyOptions.ControlStartTurnMax; turn++) new Judge.Burst().Dispatch();
        Assert.InRange(ShareOfRed(), 0.33, 0.5);

        // The help pauses while more bombs lie on the board than the difficulty allows.
        var limit = running.Domain.DifficultyController.DifficultyData!.BombLimit;
        // Exactly as many bombs as the limit still leave the help on. The one more that follows
        // switches it off, and the share falls back to about a quarter.
        foreach (var tile in EntitySystem.GetSnapshotList<ColorTile>()[..limit]) PutBombFor(tile);
        Assert.InRange(ShareOfRed(), 0.33, 0.5);
        PutBombFor(EntitySystem.Get<ColorTile>()!);
        Assert.InRange(ShareOfRed(), 0.22, 0.28);

        void PutBombFor(ColorTile tile)
        {
            // Remembers the cell before the tile is taken off the board, because the bomb goes to
            // the same place.
            var cell = tile.Cell;
            tile.Exile(running.Domain.Judge, Tile.DestroyAnimation.None);
            BombTile.Spawn(BombType.Round).Deploy(cell);
        }

        // With 4000 draws a share of 0.25 has a standard deviation of about 0.007, so the margin
        // of 0.03 is more than four times that and chance hardly ever breaks the test.
        double ShareOfRed() => Enumerable.Range(0, 4000).Average(_ => running.Domain.DifficultyController.GetRandomColor() == TileColor.Red ? 1 : 0);
    }

    /// <summary>
    /// On stage 5 the third try brings 3 more moves, and the fifth no more than that. With six
    /// tries stage 14 gets 5, while stages 4 and 15 lie outside the range and get none.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 0)]
    [InlineData(5, 3, 3)]
    [InlineData(5, 5, 3)]
    [InlineData(14, 6, 5)]
    [InlineData(4, 6, 0)]
    [InlineData(15, 6, 0)]
    public void Who_keeps_losing_an_early_stage_gets_more_moves(int stageNumber, int tries, int more)
    {
        using var running = new RunningStage();
        // Must be set before the trial is made, because the moves are compared right after the
        // stage has been built.
        BasicStorage.LevelTryCount = tries;
        var info = StagePlayInfo.CreateWithId("Main_005");
        // Changes only the number, so the same board serves for each row.
        info.StageNumber = stageNumber;
        using var trial = new StageTrial(info);
        Assert.Equal(trial.Domain.StageData.MaxActionCount + more, trial.Stage.MaxActionCount);
    }

    /// <summary>The stage has 14 moves.</summary>
    [Theory]
    [InlineData(10, StageSpecialty.None, false)]
    [InlineData(11, StageSpecialty.None, true)]
    [InlineData(1, StageSpecialty.AlwaysDifficultyLevelDown, true)]
    public void Giving_up_makes_it_easier_only_after_three_quarters_of_the_moves(int moves, StageSpecialty specialty, bool isEasier)
    {
        using var running = new RunningStage("Main_001");
        running.Domain.StageData.PlayInfo.Specialty = specialty;
        // Three quarters of 14 moves are 10.5: 10 moves are too few and 11 are enough. With the
        // specialty one move will do.
        running.Trial.Stage.ConsumeActionCount(moves);
        var level = BasicStorage.DifficultyLevel;
        new StageFinishDirect.StageTotallyFinished { FinishType = FinishType.Giveup }.Dispatch();
        Assert.Equal(isEasier, BasicStorage.DifficultyLevel < level);
    }

    [Fact]
    public void A_warm_board_at_rest_allocates_nothing()
    {
        using var running = new RunningStage("Main_002");
        // After this time the hint has appeared, and all pools are filled.
        running.Frames(900);
        // The counter covers the calling thread only, which is also the one that steps the frames.
        // Ten seconds at rest must leave it unchanged, so even one small allocation per frame
        // fails the test.
        var before = GC.GetAllocatedBytesForCurrentThread();
        running.Frames(600);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Theory]
    [InlineData("ice 1; board gbyr/Hbgb; ice ..../.1..")]
    [InlineData("green 1; board gbyr/Hbgb")]     // still flies to the panel
    public void The_last_goal_ends_the_players_moves_while_pieces_fall(string drawing)
    {
        using var stage = new DrawnStage("goal " + drawing).Begin("0 1");
        // Stops at the moment when the goal is reserved, before the board has come to rest.
        stage.Until(() => stage.Goal.IsCompleteReserved);
        Assert.Equal((false, false), (stage.Stage.IsStable, StageInputModule.IsEnabled));
        // Tries to open the input by hand. The setter must refuse, so reading it back still gives
        // false.
        StageInputModule.IsEnabled = true;
        Assert.False(StageInputModule.IsEnabled);
    }

    [Fact]
    public void Moves_that_are_given_let_a_lost_play_go_on()
    {
        using var running = new RunningStage("Main_001");
        var stage = running.Trial.Stage;
        stage.WaitIdle();
        // Asks for far more moves than the stage has. The count stops at 14, the stage is finished
        // and the input is closed.
        stage.ConsumeActionCount(99);
        Assert.Equal((14, true, false), (stage.ActionCount, stage.IsFinished, StageInputModule.IsEnabled));
        stage.IsPaused = true;
        // Runs the routine that adds moves. With all 14 used, the panel must show the 2 new ones,
        // and the stage must no longer count as finished.
        Chore.Execute(stage.AddActionCount(2));
        running.Frames(45);
        Assert.Equal(("2", false), (SceneNodeEx.Find<Text>("UIRoot/StageCanvas/InfoPanel/ActionCount/ActionCountText")!.Value, stage.IsFinished));
    }

    [Fact]
    public void Cells_that_a_blast_lights_up_fade_together()
    {
        using var running = new RunningStage("Main_001");
        // Sends one message for each active cell. After 10 frames there is one highlight per cell,
        // and after a second in total none is left.
        foreach (var cell in running.Grid.ActiveCells) new Bomb.DestroyCell { Cell = cell }.Dispatch();
        running.Frames(10);
        Assert.Equal(running.Grid.ActiveCells.Count, EntitySystem.Count<Highlight>());
        running.Frames(50);
        Assert.Equal(0, EntitySystem.Count<Highlight>());
    }
}
