/*
 * Checks that a program killed in the middle of saving leaves four storages that still load and
 * have lost no reported number. The test runs and kills such a program again and again on one
 * folder. In that program BeTheChild runs as the assembly loads, finds SavingProgram.Folder set
 * and saves one number after another; in a normal test run the folder is null and it returns at
 * once.
 */
using System.Runtime.CompilerServices;
using Quorin.Tests;
using Varnok.Model;

namespace Varnok.Tests;

public sealed class KilledGameTests : SaveFiles
{
    const int KILLS = 20;

    /// <summary>The number that was saved, as each of the four storages has it.</summary>
    static int[] Progress =>
    [
        BasicStorage.LevelTryCount, CostumeStorage.Mannequins.GetValueOrDefault("m")?.PoseFrame ?? 0, StoryStorage.CurrentDayNumber, StashStorage.GetInt("n", 0)
    ];

    [Fact]
    public void A_game_killed_while_it_saves_loses_no_progress()
    {
        LocalStorage[] storages = [new BasicStorage(), new CostumeStorage(), new StoryStorage(), new StashStorage()];
        for (var i = 0; i < KILLS; i++)
        {
            var reported = SavingProgram.RunAndKill(Folder);
            Assert.All(storages, storage => Assert.True(storage.Load()));
            // With 7 reported, a storage may hold 7 or already 8, since the kill can fall between
            // a write and its report.
            Assert.All(Progress, number => Assert.InRange(number, reported, reported + 1));
        }
    }

    [ModuleInitializer]
    internal static void BeTheChild()
    {
        if (SavingProgram.Folder is not { } folder) return;
        using var host = new EngineHost(new() { Headless = true, PersistentFolder = folder });
        GameSystem.Initialize();
        Start<BasicStorage>();
        Start<CostumeStorage>();
        Start<StoryStorage>();
        Start<StashStorage>();
        // A kill can leave the storages one apart, so the next run goes on from the highest
        // number.
        SavingProgram.SaveUntilKilled(Progress.Max(), number =>
        {
            BasicStorage.LevelTryCount = StoryStorage.CurrentDayNumber = number;
            CostumeStorage.Mannequins["m"] = new() { PoseFrame = number };
            StashStorage.SetInt("n", number);
            StorageModule.SaveAllNow();
            StorageModule.FinishSaves();
        });
    }
}
