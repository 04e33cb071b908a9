/*
 * Opens real stages on a headless engine host and checks their starting boards and what they leave
 * behind. Both tests call Start before they touch a table or a stage, since it creates the host
 * and loads the first scene. From the constructor on, errors and exceptions written to the
 * engine's console are gathered in a list.
 */
namespace Tessaly.Tests;

/// <summary>Real stages with their real content, without a window.</summary>
public sealed class StagePlayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("stages").FullName;
    readonly List<string> problems = [];
    EngineHost? host;

    public StagePlayTests() => EngineConsole.LineWritten += Keep;

    public void Dispose()
    {
        // The host is closed first, while Keep still listens and its data folder still exists. It
        // is null if a test fails before Start has made it.
        host?.Dispose();
        EngineConsole.LineWritten -= Keep;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Every_stage_begins_with_a_move_and_without_a_match()
    {
        Start();
        for (var round = 0; round < 5; round++)
            foreach (var row in GameDB.StageTable.Rows)
            {
                using var trial = new StageTrial(StagePlayInfo.CreateWithRow(row));
                Assert.True(trial.Domain.Judge.AnyPlayable(true), row.Id);
                Assert.True(trial.Domain.StageData.Cells.TrueForAll(cell => !trial.Domain.MatchTester.MatchTest(cell, true).Success), row.Id);
            }
        Assert.Empty(problems);
    }

    [Fact]
    public void Nothing_of_a_play_outlives_it()
    {
        Start();
        PlayOnce("Main_001");
        // Counted after a first play, not before it, so that entities which stay for good after
        // first use don't look like leaks. The last play is of the same stage, so the two counts
        // are comparable.
        var left = Count();
        PlayOnce("Main_040");
        PlayOnce("Main_001");
        Assert.Equal(left, Count());

        static int Count() => EntitySystem.Count<EntityBase>();

        void PlayOnce(string id)
        {
            using var trial = new StageTrial(StagePlayInfo.CreateWithId(id));
            for (var i = 0; i < 300; i++) host!.Step();
        }
    }

    void Start()
    {
        var options = Program.GameOptions(["--headless", "--data", folder]);
        (options.AssetsFolder, options.Seed) = (ContentTests.Assets, 1);
        host = new(options);
        host.LoadFirstScene("StageTrial");
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        if (kind is LineKind.Error or LineKind.Exception) problems.Add(text + "\n" + stackTrace);
    }
}
