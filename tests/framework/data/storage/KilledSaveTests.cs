namespace Quorin.Tests;

public sealed class KilledSaveTests : IDisposable
{
    const int KILLS = 200;
    const int AT_ONCE = 8;

    readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_process_killed_while_it_saves_leaves_the_last_file_or_the_one_before()
    {
        var files = Enumerable.Range(0, AT_ONCE).Select(i => Path.Combine(folder, i.ToString())).ToArray();
        Parallel.ForEach(files, new() { MaxDegreeOfParallelism = AT_ONCE }, file =>
        {
            var random = new Random(file.Length);
            for (var i = 0; i < KILLS / AT_ONCE; i++) KillOnce(file, TimeSpan.FromMilliseconds(random.NextDouble() * 10));
        });
    }

    static void KillOnce(string folder, TimeSpan after)
    {
        var reported = SavingProgram.RunAndKill(folder, after);
        var found = new SavingProgram.Storage(folder);
        Assert.True(found.Load(), $"{found.FullPath} is not whole after a kill");
        // The last save may have come through without its report.
        Assert.InRange(found.Number, reported, reported + 1);
    }
}
