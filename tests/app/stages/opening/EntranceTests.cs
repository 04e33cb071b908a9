/*
 * Starts stages in different ways and checks what the player brings along: chosen boosters, free
 * ones, advert bonuses, and the level data as the server has tuned it. Arrive prepares the
 * account, then a test goes through the prepare dialog or dispatches StartStageCall directly, and
 * UntilPlayerMayMove marks the point where the board can be compared. Boosters are placed before
 * that point unless a lesson delays them, but they are paid for and reported with the first move.
 * Hence the tests spend a move with ConsumeActionCount and wait for an empty journal before they
 * look at Starts or Stock.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class EntranceTests : OpeningStage
{
    /// <summary>
    /// Writes the board's bombs as sorted words with their level, such as "Cube1 Rocket1", so
    /// neither their place nor the direction of a rocket matters.
    /// </summary>
    static string Bombs => string.Join(' ', EntitySystem.GetSnapshotList<BombTile>()
        .Select(bomb => (bomb.BombType is BombType.Horizontal or BombType.Vertical ? "Rocket" : $"{bomb.BombType}") + bomb.Level).Order());

    /// <summary>
    /// The counts of the three booster slots in order, such as "2 2 2".
    /// </summary>
    static string Stock => string.Join(' ', Enumerable.Range(0, 3).Select(SyncResources.BoosterIndexToCount));

    [Fact]
    public void Boosters_land_before_the_first_move_and_are_paid_with_it_unless_they_are_free()
    {
        Arrive(stageNumber: 30, boosters: 2);
        // The free period selects the cube without a click, so only the first and third booster
        // are clicked below.
        InfiniteBooster.AddInfiniteTime(ServerItemType.InfiniteBoosterCube, TimeSpan.FromMinutes(5));
        Prepare();
        game.Click("BoosterGroup/Booster1");
        game.Click("BoosterGroup/Booster3");
        game.Click(START);
        UntilPlayerMayMove();
        // The first booster gives a rocket and a butterfly bomb, the free one a cube, the third a
        // round bomb of level 2. Nothing has been paid yet.
        Assert.Equal(("Cube1 Homing1 Rocket1 Round2", "2 2 2"), (Bombs, Stock));
        // With the third booster every new round bomb takes two hits; other bombs still take one.
        Assert.Equal([2, 1], ((BombType[])[BombType.Round, BombType.Vertical]).Select(LevelOfNew));

        // Two moves, so that a start reported or paid with each move would show up as a second
        // report.
        Stage.ConsumeActionCount(1);
        Stage.ConsumeActionCount(1);
        game.Until(() => Sync.IsJournalEmpty, "reporting");
        var start = Assert.Single(Starts);
        Assert.Equal([ServerItemType.BoosterRocketAndButterfly, ServerItemType.BoosterBomb], start.UsedItems!.Select(item => item.Type));
        // The free cube counts among the three applied items but not among the two used ones, so
        // its stock stays at 2 while the others drop to 1.
        Assert.Equal((3, "1 2 1"), (start.AppliedItems!.Count, Stock));

        static int LevelOfNew(BombType type)
        {
            var bomb = BombTile.Spawn(type);
            var level = bomb.Level;
            // Removes the trial bomb again, so that measuring leaves nothing behind.
            bomb.Cleanup();
            return level;
        }
    }

    [Theory]
    [InlineData(BonusType.Turn5, "BonusTurn", 5, "")]
    [InlineData(BonusType.Bomb, "Round", 0, "Round1")]
    [InlineData(BonusType.Butterfly, "Homing", 0, "Homing1")]
    public void The_bonus_of_an_advert_is_revealed_and_given_once_and_its_type_stays_until_the_first_move(
        BonusType type, string picture, int moves, string bombs)
    {
        Arrive(stageNumber: 30);
        StagePlayStateModule.ContinuousStageFailCount = 1;
        (BasicStorage.UseStageBonus, BasicStorage.StageBonusType) = (true, type);
        var info = Prepare().PlayInfo;
        // The bonus is already earned, so the dialog must not offer it again.
        Assert.False(RunningGame.Shows("StagePrepareDialog/AddBonusButton"));
        game.Click(START);
        game.Until(() => RunningGame.Shows("RandomBonusDialog/" + picture), "waiting for the picture");
        game.Click("RandomBonusDialog/OkButton");
        UntilPlayerMayMove();
        // Subtracts the moves in the level file from those of the running stage, which leaves just
        // the bonus: 5 for Turn5, 0 for a bomb.
        Assert.Equal((moves, bombs), (Stage.MaxActionCount - StageFile.Load(info, noDetail: true)!.MaxActionCount, Bombs));
        // The bonus is used up once given, but its type stays stored until the first move clears
        // it.
        Assert.Equal((false, type), (BasicStorage.UseStageBonus, BasicStorage.StageBonusType));
        Stage.ConsumeActionCount(1);
        Assert.Equal(BonusType.None, BasicStorage.StageBonusType);
    }

    [Fact]
    public void A_stage_without_boosters_keeps_them_and_the_bonus_for_a_later_one()
    {
        Arrive(stageNumber: 30, boosters: 1);
        var info = StagePlayInfo.CreateWithId("Main_030");
        (info.Specialty, info.UseBooster2) = (StageSpecialty.BoosterNotAvailable, true);
        (BasicStorage.UseStageBonus, BasicStorage.StageBonusType) = (true, BonusType.Cube);
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
        game.Click("RandomBonusDialog/OkButton");
        UntilPlayerMayMove();
        Stage.ConsumeActionCount(1);
        // Even after the first move no booster is taken, and the bonus is still waiting.
        Assert.Equal(("", "1 1 1", true), (Bombs, Stock, BasicStorage.UseStageBonus));
    }

    [Theory]
    [InlineData(true, "1 0 1"), InlineData(false, "1 1 1")]
    public void Boosters_wait_for_the_end_of_a_lesson_and_the_report_of_the_start_with_them(bool usesCube, string stock)
    {
        Arrive(stageNumber: 12, boosters: 1);
        // Must follow Arrive, which turns tutorials off.
        TutorialOptions.IsTutorialOn = true;
        var info = StagePlayInfo.CreateWithId("Main_012");
        info.UseBooster2 = usesCube;
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
        UntilPlayerMayMove();
        Assert.DoesNotContain("Cube", Bombs);
        // Stands for the end of the lesson, which lets the held boosters go.
        new StageEnterDirect.DelayedDeployBoosters().Dispatch();
        // Without the cube this holds at once, and the comparison of the stock does the checking.
        game.Until(() => Bombs.Contains("Cube") == usesCube, "waiting for the booster");
        UntilPlayerMayMove();
        Stage.ConsumeActionCount(1);
        game.Until(() => Sync.IsJournalEmpty, "reporting");
        Assert.Equal((1, stock), (Starts.Count, Stock));
    }

    [Fact]
    public void Boosters_that_come_late_replace_none_of_the_players_bombs()
    {
        Arrive(stageNumber: 12, boosters: 1);
        TutorialOptions.IsTutorialOn = true;
        var info = StagePlayInfo.CreateWithId("Main_012");
        info.UseBooster2 = true;
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
        UntilPlayerMayMove();
        // Leaves only two colour tiles and puts round bombs in place of the others, so a booster
        // that picks its cell carelessly would most likely hit a bomb.
        foreach (var tile in EntitySystem.GetSnapshotList<ColorTile>().FindAll(tile => tile.IsActive())[2..])
        {
            var cell = tile.Cell;
            // The old tile has to give up its cell before the bomb is deployed there.
            tile.Exile(EntitySystem.Get<Judge>()!, Tile.DestroyAnimation.None);
            BombTile.Spawn(BombType.Round).Deploy(cell);
        }
        var own = Bombs;
        new StageEnterDirect.DelayedDeployBoosters().Dispatch();
        game.Until(() => Bombs.Contains("Cube"), "waiting for the booster");
        // "Cube" sorts before the other names, so the text is the old one with the cube in front,
        // provided no bomb was lost.
        Assert.Equal("Cube1 " + own, Bombs);
    }

    [Fact]
    public void Who_leaves_while_the_goals_show_takes_them_along_and_has_paid_nothing()
    {
        Arrive(stageNumber: 30, boosters: 1);
        Prepare();
        game.Click("BoosterGroup/Booster2");
        game.Click(START);
        Await<StageSummaryDialog>();
        // Leaves while the goals are showing, before any move could have paid for the booster.
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        game.Frames(60);
        Assert.Equal((false, "1 1 1", 0), (RunningGame.Shows("StageSummaryDialog"), Stock, Starts.Count));
    }

    [Fact]
    public void The_server_retunes_main_stages_within_bounds_and_fixes_files_wherever_they_are_played()
    {
        // Stage 11 has two rows: the file comes from the second, turns, colours and goal count
        // from the first. The rows for 13 and 14 name a path outside the folder and a missing
        // file, so those stages keep their own. The fix finds its file although the case of the
        // name differs.
        HearFromServer(new()
        {
            MainStageLimit = 80,
            StageAdjustRows =
            [
                new() { StageNumber = 11, Turn = 0, ColorCount = 9, Objective1Count = 7, Objective2Count = 8 },
                new() { StageNumber = 11, Turn = 50, ColorCount = 3, File = "Main_012" },
                new() { StageNumber = 13, Turn = 9, ColorCount = 4, File = "../Level/Main_001" },
                new() { StageNumber = 14, Turn = 9, ColorCount = 4, File = "Missing" },
            ],
            StageFixRows =
            [
                new() { Id = "MAIN_012", Objective1Type = ObjectiveType.Color, Objective1Color = (int)TileColor.Blue, Objective1Value = 99 },
                new() { Id = "Main_015", Objective1Type = (ObjectiveType)777 },
            ],
        });
        game.Problems.Expect("for stage 13");
        game.Problems.Expect("for stage 14");
        Assert.Equal(["Main_012", "Main_013", "Main_014"], ((int[])[11, 13, 14]).Select(number => GameDB.FindStage(number, "Main")!.File));

        var info = StagePlayInfo.CreateWithId("Main_011");
        var blue = new ObjectiveInfo(ObjectiveType.Color, (int)TileColor.Blue, 7);
        var file = StageFile.Load(info, noDetail: true)!;
        // Out-of-range values are pulled to the nearest bound: 0 turns become 1 and 9 colours
        // become 6. The count of 7 wins over the 99 of the file's fix, and the count for a second
        // goal adds none.
        Assert.Equal((1, 6, blue), (file.MaxActionCount, file.UsableColorCount, Assert.Single(file.Objectives)));
        // The same file played as another kind loses the tuning of main stages but keeps the fix,
        // so the goal is 99.
        info.Kind = StageKind.Repeat;
        Assert.Equal([blue with { ObjectiveValue = 99 }], StageFile.Load(info, noDetail: true)!.Objectives);

        // The type 777 isn't defined, so it must not reach the loaded goals.
        Assert.All(StageFile.Load("Main_015", noDetail: true, loadFromHdd: false)!.Objectives, goal => Assert.True(Enum.IsDefined(goal.ObjectiveType)));
        game.Problems.Expect("objectives for Main_015");
    }
}
