namespace Tessaly.Tests;

public sealed class StartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("start").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Who_works_on_a_stage_can_start_in_it()
    {
        using var game = new RunningGame();
        (GameSystem.Config["StageStart"], GameSystem.Config["StartStage"]) = ("True", GameDB.FindStage(2, "Main")!.File);
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Stage), "on the way to the stage");
        Assert.Equal(2, GameSystem.FindDomain<StageDomain>()!.StageData.PlayInfo.StageNumber);
    }

    /// <summary>Half a game would be an empty window for ever.</summary>
    [Theory]
    [InlineData("MinSourceModTime", "yesterday")]
    [InlineData("Variant", "OneWithoutConfiguration")]
    public void A_start_that_fails_ends_the_program_with_a_failure(string key, string value)
    {
        Directory.CreateDirectory(Path.Combine(folder, "Config"));
        File.WriteAllText(Path.Combine(folder, "Config/CommonConfig.xml"),
            $"""<ConfigVariableAsset><KeyValues Key="{key}" Value="{value}" Overload="True"/></ConfigVariableAsset>""");
        var options = Launch.GameOptions(["--headless", "--data", Path.Combine(folder, "data")]);
        options.AssetsFolder = ContentTests.Assets;
        options.ContentFolders.Add(folder);
        using var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        Assert.Equal(1, host.Run());
    }
}
