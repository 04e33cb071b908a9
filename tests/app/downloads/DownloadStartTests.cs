using Services;

namespace Tessaly.Tests;

/// <summary>Tests the whole game when it downloads its sounds from a content server.</summary>
public sealed class DownloadStartTests : IDisposable
{
    readonly string served = Directory.CreateTempSubdirectory("served").FullName, copy = Directory.CreateTempSubdirectory("copy").FullName;
    readonly ContentServer server;

    public DownloadStartTests()
    {
        BundleSet.Write(served, ContentTests.Assets);
        server = new(served);
    }

    static bool HasSounds => GameSystem.FindModule<BundleModule>()!.IsBundleOnMemory("sounds");

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(served, recursive: true);
        Directory.Delete(copy, recursive: true);
    }

    [Fact]
    public void A_first_start_waits_for_the_server_and_a_later_one_needs_none()
    {
        var isThere = false;
        server.Meddle = (_, _, answer) => isThere ? answer : null;
        Play(game =>
        {
            game.Frames(60 * 10);
            Assert.Equal(AppStateModule.State.Loading, RunningGame.State);
            isThere = true;
            game.StartUp();
            Assert.True(HasSounds);
        });
        server.Dispose();
        Play(game =>
        {
            game.StartUp();
            Assert.True(HasSounds);
        });
    }

    [Theory]
    [InlineData("sounds"), InlineData("Android")]
    public void A_copy_that_was_damaged_at_its_full_length_is_healed_by_the_next_start_at_the_latest(string name)
    {
        Play(game => game.StartUp());
        var file = Path.Combine(copy, "Bundles-Android", name);
        File.WriteAllBytes(file, [.. File.ReadAllBytes(file).Reverse()]);
        Play(game =>
        {
            game.Frames(60 * 20);
            game.Problems.Take();
        });
        Play(game =>
        {
            game.StartUp();
            game.Problems.Take();
            Assert.True(HasSounds);
        });
    }

    /// <summary>Starts the game and ends it. Each start finds the downloaded files of the one before.</summary>
    void Play(Action<RunningGame> play)
    {
        using var game = new RunningGame(data => FileEx.CopyFolder(copy, Path.Combine(data, "DLC"), overwrite: true, includeSubfolder: true),
            config: ["DLCDownload=True", "BundlePath=" + server.Address]);
        play(game);
        Directory.Delete(copy, recursive: true);
        FileEx.CopyFolder(Path.Combine(Application.PersistentFolder, "DLC"), copy, overwrite: true, includeSubfolder: true);
    }
}
