/*
 * Starts the game under good and bad conditions and checks how far it gets and what it says. Where
 * the usual setup will do, a test uses RunningGame, whose callback can put files into the data
 * folder beforehand. Where the command line, the content folders or the exit code matter, it
 * builds an EngineHost from its own options and loads the first scene itself. Files for the second
 * kind lie in a temporary folder that belongs to one test.
 */
namespace Tessaly.Tests;

public sealed class StartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("start").FullName;

    /// <summary>
    /// Runs after the test method has ended, and so after its "using" variables have released the
    /// host and its files.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Who_works_on_a_stage_can_start_in_it()
    {
        // The constructor loads the first scene but runs no frame, so settings written right after
        // it are there before the first step.
        using var game = new RunningGame();
        (GameSystem.Config["StageStart"], GameSystem.Config["StartStage"]) = ("True", GameDB.FindStage(2, "Main")!.File);
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Stage), "on the way to the stage");
        Assert.Equal(2, GameSystem.FindDomain<StageDomain>()!.StageData.PlayInfo.StageNumber);
    }

    [Theory]
    [InlineData("LoadDLC"), InlineData("LoadBundles"), InlineData("LoadDefaultSounds")]
    public void A_start_that_fails_says_so(string routine)
    {
        PlantedFailure.In(routine);
        using var game = new RunningGame();
        game.Until(() => RunningGame.Shows("LoadingCanvas/ErrorPanel"), "the word about it");
        // Two problems are expected: the planted failure itself, and the sentence shown to the
        // player, which is reported as well.
        game.Problems.Expect(PlantedFailure.MESSAGE);
        Assert.EndsWith("Please restart the game.", RunningGame.TextOf("LoadingCanvas/ErrorPanel/Text"));
        game.Problems.Expect("Please restart the game.");
    }

    [Fact]
    public void The_log_lies_with_the_saves_and_the_one_before_is_kept()
    {
        using var game = new RunningGame(data =>
        {
            Directory.CreateDirectory(Path.Combine(data, "Logs"));
            File.WriteAllText(Path.Combine(data, "Logs/Log.txt"), "yesterday");
        });
        EngineConsole.Info("today");
        // Compares only the end, which leaves room for lines written during the start. The file is
        // read while the game still runs, so a line must reach it without waiting for the end.
        Assert.EndsWith("today\n", File.ReadAllText(Path.Combine(Application.PersistentFolder, "Logs/Log.txt")));
        Assert.Equal("yesterday", File.ReadAllText(Path.Combine(Application.PersistentFolder, "Logs/Log.previous.txt")));
    }

    [Fact]
    public void The_game_starts_where_no_log_can_be_written()
    {
        // A file with the name of the log folder keeps that folder from being made.
        using var game = new RunningGame(data => File.WriteAllText(Path.Combine(data, "Logs"), "in the way"));
        game.StartUp();
        Assert.Contains("without a log file", Assert.Single(game.Problems.Take()));
    }

    [Fact]
    public void The_command_line_chooses_the_variant_and_wins_over_it()
    {
        Directory.CreateDirectory(Path.Combine(folder, "Config"));
        // Hat is set only here and stays Red. Coat is set here and on the command line, and must
        // come out Blue even though this entry is marked with Overload.
        File.WriteAllText(Path.Combine(folder, "Config/VariantConfig_Trial.xml"), """
            <ConfigVariableAsset><KeyValues Key="Hat" Value="Red"/><KeyValues Key="Coat" Value="Red" Overload="True"/></ConfigVariableAsset>
            """);
        var options = Launch.GameOptions(["--headless", "--data", Path.Combine(folder, "data"), "--config", "Variant=Trial", "--config", "Coat=Blue"]);
        options.ContentFolders.Add(folder);
        using var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        Assert.Equal(("Red", "Blue"), (GameSystem.Config["Hat"], GameSystem.Config["Coat"]));
    }

    [Fact]
    public void Without_its_pictures_the_program_ends_and_says_why()
    {
        // Only the index is copied, so it names pages that the folder doesn't have.
        File.Copy(Path.Combine(ContentTests.Assets, "Index"), Path.Combine(folder, "Index"));
        var lines = new List<string>();
        void Keep(LineKind kind, string text) => lines.Add(text);
        // Listens before the host is made, so that the first line printed is caught. The event is
        // static and outlives the test, which is why the handler is taken off again below.
        EngineConsole.Printed += Keep;
        using var host = new EngineHost(new() { Headless = true, AssetsFolder = folder, PersistentFolder = folder });
        host.LoadFirstScene("Main");
        host.Step();
        EngineConsole.Printed -= Keep;
        Assert.True(host.HasEnded);
        Assert.Equal(Resources.IncompleteExit, host.Run());
        Assert.StartsWith("The pictures are not complete: Pages/", lines[0]);
    }

    /// <summary>A game that has only started in part would show an empty window for ever.</summary>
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
        // Run has to return by itself, and with 1 rather than 0, so that whoever launched the
        // program can tell.
        Assert.Equal(1, host.Run());
    }
}
