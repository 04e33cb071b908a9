/*
 * Compares the stage designs with the content that the game ships, checks rules for the order and
 * variety of the stages, and feeds faulty designs to the maker to check its messages. The first
 * three tests read the real repository, found by walking up from the test's own folder, so they
 * fail when designs and content no longer match. The last one needs only a temporary file.
 */
using Stages;
using Varnok;
using Varnok.Protocol;

namespace Packing.Tests;

public sealed class StageDesignTests
{
    static readonly string root = FindRoot();

    [Fact]
    public void The_game_ships_what_the_designs_say()
    {
        var stages = StageSet.Read(Path.Combine(root, "tools/stages"));
        // The table is compared letter for letter, so a changed design needs its content written
        // again.
        Assert.Equal(stages.MakeTable(), File.ReadAllText(Path.Combine(root, "content/CSV/Stage/Stage.csv")));
        // The shipped files end with a line break that Serialize doesn't add.
        Assert.All(stages.Entries, stage => Assert.Equal(stage.File.Serialize() + "\n", File.ReadAllText(Path.Combine(root, $"content/Level/{stage.Name}.json"))));
    }

    [Fact]
    public void The_runway_has_a_hundred_stages_that_repeat_no_file_in_their_mix_and_are_never_hard_twice_in_a_row()
    {
        // Column 1 holds the stage's number, column 2 its file and column 3 its group. The plain
        // split relies on cells without commas.
        var rows = File.ReadLines(Path.Combine(root, "content/CSV/Stage/Stage.csv")).Select(line => line.Split(',')).Where(row => row[3] == "RepeatS01").ToList();
        Assert.Equal(Enumerable.Range(1, 100), rows.Select(row => int.Parse(row[1])));
        // The first 15 stages are left out, so only those from the 16th on must differ in their
        // files.
        Assert.Distinct(rows[15..].Select(row => row[2]));
        Assert.All(rows, row => Assert.True(row is [.., "", "None" or "DifficultLevel"], row[0]));
        // Pairs each stage with the next, which makes 99 pairs for 100 stages; no pair may have a
        // difficulty on both sides.
        Assert.DoesNotContain(rows.Zip(rows.Skip(1)), pair => pair.First[5] != "None" && pair.Second[5] != "None");
    }

    [Fact]
    public void A_player_meets_every_kind_in_eighty_stages_without_a_gap()
    {
        var main = StageSet.Read(Path.Combine(root, "tools/stages")).Entries.FindAll(stage => stage.Group == "Main");
        Assert.Equal(Enumerable.Range(1, 80), main.Select(stage => stage.Number));
        // Cherries and gift boxes are missing in the stages' files because the game itself adds them.
        HasAll(file => file.Objectives.Select(goal => goal.ObjectiveType), but: [ObjectiveType.None]);
        HasAll(file => file.CellTypes.Values, but: [CellType.None, CellType.Cherry]);
        HasAll(file => file.OverlayTiles.Values.SelectMany(overlays => overlays).Select(overlay => overlay.Type), but: [OverlayTileType.None]);
        // A spawn cell without an entry of its own counts as Basic.
        HasAll(file => file.SpawnCells.Select(cell => file.SpawnTypes.GetValueOrDefault(cell, SpawnType.Basic)), but: [SpawnType.None]);
        HasAll(file => from hat in file.MagicianHatInfos.Values from @group in hat.SummonGroups from element in @group.Elements select element.Type,
            but: [.. Enum.GetValues<SummonType>().Where(type => type.IsGiftBox())]);
        // Follows each index to the programme it stands for. Both sorts must occur, with
        // probabilities and without, and false sorts before true.
        var programmes = main.SelectMany(stage => stage.File.SpawnIndex.Values.Select(index => stage.File.SpawnInfos[index]));
        Assert.Equal([false, true], programmes.Select(programme => programme.UseProbability).Distinct().Order());

        // Takes the excepted kinds and all kinds found in the main stages away from the enum's
        // values. What remains is missing, and the failure lists it. A kind added to the enum
        // therefore fails here until a stage uses it or it is excepted.
        void HasAll<T>(Func<StageFile, IEnumerable<T>> kindsOf, T[] but) where T : struct, Enum =>
            Assert.Empty(Enum.GetValues<T>().Except(but).Except(main.SelectMany(stage => kindsOf(stage.File))));
    }

    /// <summary>
    /// Places are column and row, counted from 0, so the '?' in the second row is at 1,1. A number
    /// in brackets is the design's line, counted from 1: the faulty 'show' is the fifth. A small
    /// letter in 'portal' needs its capital as the way out, and arrows in 'muffler' that point at
    /// each other form a loop.
    /// </summary>
    [Theory]
    [InlineData("moves 9\nboard\n  o o\n  o ?\n", "there is no piece '?' at 1,1")]
    [InlineData("moves 9\nboard\n  o o\nice\n  1\n", "'ice' has not the size")]
    [InlineData("board\n  o o\ntutorial\nstep touch\nshow 0,0-2,0\n", "(5): 2,0 lies outside the stage")]
    [InlineData("board\n  o o\ntutorial\nstep match\nhint 0,0 right\nhint 0,0 here\n", "(6): a cell is hinted twice")]
    [InlineData("board\n  o o\ntutorial\nstep touch\narrow 0,0 here\n", "(5): 'arrow' wants cells and one of above")]
    [InlineData("moves many\n", "(1): 'many' is no number")]
    [InlineData("goal honey 3\nboard\n  o\n", "(1): there is no goal 'honey'")]
    [InlineData("board\n  o o\nportal\n  a .\n", "'a' has no way out at 0,0")]
    [InlineData("board\n  o o\n  o o\nportal\n  a A\n  . .\n", "fall past the portal at 0,0")]
    [InlineData("board\n  o o\nmuffler\n  > <\n", "the muffler loops at 0,0")]
    [InlineData("board\n  o o o\nmuffler\n  > > <\n", "loops or joins another at 1,0")]
    [InlineData("board\n  o o\nmuffler\n  > .\n", "the muffler has no tail at 0,0")]
    [InlineData("board\n  E o L o\nwire\n  . + . +\n", "the wire is a dead end at 3,0")]
    [InlineData("board\n  E o L o >\nwire\n  . + . . .\n", "no wire leads to a battery from the piece at 4,0")]
    [InlineData("goal dye\nboard\n  o\n", "neither dye nor a bottle")]
    [InlineData("board\n  o M\n", "the hat summons nothing at 1,0")]
    [InlineData("summon 0,0 1 of pin:3 on all\nboard\n  M\n", "(1): there is no drawing of Pin at level 3")]
    [InlineData("board\n  o A\nlevel\n  . 3\n", "no drawing of Balloon at level 3 at 1,0")]
    [InlineData("board\n  o .\nice\n  . 1\n", "the ice lies outside the board at 1,0")]
    [InlineData("board\n  U\n  *\n  o\n", "1 by 3 cells must be drawn")]
    [InlineData("board\n  o\nspawn\n  2\n", "there is no generator '2' at 0,0")]
    [InlineData("generator 1 bombs loop 4 of round 5\nboard\n  o\n", "(1): 'round 5' never comes")]
    [InlineData("goal pudding 5\nboard\n  P W * *\n", "(1): the goal asks for 5, and the stage gives 4")]
    [InlineData("goal gemstone 3\ngenerator 1 gemstone once of gemstone:2 1\nboard\n  G\nspawn\n  1\n", "the stage gives 2")]
    [InlineData("colours 4\ngoal cyan 1\nboard\n  o\n", "the stage gives 0")]
    [InlineData("goal icecream 1\nboard\n  I\n", "cannot leave at 0,0")]
    [InlineData("goal icecream 1\nboard\n  I o o\nvent\n  + . .\n", "cannot leave at 1,0")]
    public void A_mistake_is_told_with_its_place(string design, string mistake)
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, design);
        // Some mistakes show while reading and others only while making the stage, so both calls
        // stand inside the check.
        var problem = Assert.Throws<DesignException>(() => StageFileMaker.Make(StageDesign.Read(path), "Test"));
        Assert.Contains(mistake, problem.Message);
        File.Delete(path);
    }

    /// <summary>
    /// Climbs from the folder of the test's binaries to the one with the solution file. If no
    /// folder above has it, the path becomes null and Path.Combine throws, which fails all tests of
    /// this class.
    /// </summary>
    static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Tessaly.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
