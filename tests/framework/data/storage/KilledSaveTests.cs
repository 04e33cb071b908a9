/*
 * Kills a child process while it saves and checks that what remains on disk is whole and not older
 * than the child reported. The same program plays both parts: when SavingProgram.Folder is set,
 * the module initializer saves until killed, before any test can start. Each lane keeps one folder
 * for all its rounds, so a child goes on from the number that the last one left.
 */
using System.Runtime.CompilerServices;

namespace Quorin.Tests;

public sealed class KilledSaveTests : IDisposable
{
    const int KILLS = 200;
    const int AT_ONCE = 8;

    readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    class Storage(string folder, string name) : CountStorage
    {
        public override string BasePath => folder;
        public override string SavePath => name;
    }

    /// <summary>Three files, of which two have to be saved together.</summary>
    class Saves(string folder)
    {
        public readonly Storage Alone = new(folder, "alone"), Gift = new(folder, "gift"), Mark = new(folder, "mark");

        public void Save(int number)
        {
            Alone.Number = Gift.Number = Mark.Number = number;
            Alone.Save();
            SafeFile.Prepare(() => _ = Gift.Save() && Mark.Save())();
        }

        public void Load()
        {
            // Has to come before the loading, so that a joint save cut off by the kill is settled
            // first.
            SafeFile.FinishTogether(folder);
            foreach (var storage in (Storage[])[Alone, Gift, Mark]) Assert.True(storage.Load(), $"{storage.FullPath} is not whole after a kill");
        }
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_process_killed_while_it_saves_leaves_the_last_file_or_the_one_before() => Parallel.For(0, AT_ONCE, lane =>
    {
        var own = Path.Combine(folder, lane.ToString());
        var saves = new Saves(own);
        for (var i = 0; i < KILLS / AT_ONCE; i++)
        {
            var reported = SavingProgram.RunAndKill(own);
            saves.Load();
            Assert.InRange(saves.Alone.Number, reported, reported + 1);
            // Alone is saved before the pair. A kill between them after report 41 leaves Alone at
            // 42 and both others at 41.
            Assert.InRange(saves.Gift.Number, reported, saves.Alone.Number);
            Assert.Equal(saves.Gift.Number, saves.Mark.Number);
        }
    });

    [ModuleInitializer]
    internal static void BeTheChild()
    {
        if (SavingProgram.Folder is not { } folder) return;
        var saves = new Saves(folder);
        // The result may be ignored: without a file Number stays 0 and the first save is 1.
        saves.Alone.Load();
        SavingProgram.SaveUntilKilled(saves.Alone.Number, saves.Save);
    }
}
