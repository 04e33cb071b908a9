using System.Runtime.CompilerServices;

namespace Quorin.Tests;

public sealed class KilledSaveTests : IDisposable
{
    const int KILLS = 200;
    const int AT_ONCE = 8;

    readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    class Storage(string folder) : CountStorage
    {
        public override string BasePath => folder;
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_process_killed_while_it_saves_leaves_the_last_file_or_the_one_before() => Parallel.For(0, AT_ONCE, lane =>
    {
        var storage = new Storage(Path.Combine(folder, lane.ToString()));
        for (var i = 0; i < KILLS / AT_ONCE; i++)
        {
            var reported = SavingProgram.RunAndKill(storage.BasePath);
            Assert.True(storage.Load(), $"{storage.FullPath} is not whole after a kill");
            Assert.InRange(storage.Number, reported, reported + 1);
        }
    });

    [ModuleInitializer]
    internal static void BeTheChild()
    {
        if (SavingProgram.Folder is not { } folder) return;
        var storage = new Storage(folder);
        storage.Load();
        SavingProgram.SaveUntilKilled(storage.Number, number =>
        {
            storage.Number = number;
            storage.Save();
        });
    }
}
