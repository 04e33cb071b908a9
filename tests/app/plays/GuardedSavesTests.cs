/*
 * Starts the whole program on a prepared folder of saves and checks its exit code, its complaint
 * and that the save is left as it was.
 */
using Varnok.Model;

namespace Tessaly.Tests;

/// <summary>Tests that the program ends when going on could damage a player's progress.</summary>
public sealed class GuardedSavesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("program").FullName;

    string MainSave => Path.Combine(folder, "Storage.json");

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public async Task A_second_game_on_the_same_saves_says_so_and_leaves()
    {
        // Holds the lock until the test ends, so the program finds the folder taken.
        using var first = SaveLock.TryTake(folder);
        var (code, _, told) = await Play();
        Assert.Equal(3, code);
        Assert.Contains("running already", told);
        Assert.False(File.Exists(MainSave));
    }

    [Fact]
    public async Task A_game_older_than_its_save_says_so_and_leaves_it_alone()
    {
        // Compared as text at the end, so even a rewrite with the same content would fail.
        const string NEWER = """{"Meta": {"Version": 2, "Timestamp": 5}, "Body": {}}""";
        File.WriteAllText(MainSave, NEWER);
        var (code, _, told) = await Play();
        Assert.Equal(LocalJsonStorage.NEWER_SAVE_EXIT, code);
        Assert.Contains("newer version", told);
        Assert.Equal(NEWER, File.ReadAllText(MainSave));
    }

    /// <summary>
    /// The short script makes a program that wrongly goes on end soon.
    /// </summary>
    Task<(int Code, string Output, string Complaints)> Play()
    {
        var script = Path.Combine(folder, "play.txt");
        File.WriteAllText(script, "wait 1");
        return ProgramRun.Whole("--data", folder, "--play", script);
    }
}
