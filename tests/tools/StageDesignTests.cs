using Stages;

namespace Packing.Tests;

public sealed class StageDesignTests
{
    static readonly string root = FindRoot();

    [Fact]
    public void The_game_ships_what_the_designs_say()
    {
        var stages = StageSet.Read(Path.Combine(root, "tools/stages"));
        Assert.Equal(stages.MakeTable(), File.ReadAllText(Path.Combine(root, "content/CSV/Stage/Stage.csv")));
        Assert.All(stages.Ready, stage => Assert.Equal(stage.File.Serialize() + "\n", File.ReadAllText(Path.Combine(root, $"content/Level/{stage.Name}.json"))));
    }

    [Theory]
    [InlineData("moves 9\nboard\n  o o\n  o ?\n", "there is no piece '?' at 1,1")]
    [InlineData("moves 9\nboard\n  o o\nice\n  1\n", "'ice' has not the size")]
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
    public void A_mistake_is_told_with_its_place(string design, string mistake)
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, design);
        var problem = Assert.Throws<DesignException>(() => StageFileMaker.Make(StageDesign.Read(path), "Test"));
        Assert.Contains(mistake, problem.Message);
        File.Delete(path);
    }

    static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Tessaly.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
