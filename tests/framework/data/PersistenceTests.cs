/*
 * Checks the life cycle of the persistence system and the timing of the server module's messages.
 */
namespace Quorin.Tests;

public class PersistenceTests : RunningFrames
{
    [Fact]
    public void The_system_starts_once_and_holds_who_ends_it_until_it_is_cleaned_up()
    {
        Assert.True(PersistenceSystem.Initialize(new() { KeySeed = 500 }));
        ProtoServer.InitializePersistencySystem();
        // Terminate blocks until Cleanup is called, so it needs a thread of its own.
        var ending = new Thread(PersistenceSystem.Terminate) { IsBackground = true };
        ending.Start();
        var hasEndedEarly = ending.Join(30);
        PersistenceSystem.Cleanup();

        Assert.True(!hasEndedEarly && ending.Join(30_000));
        // The first key is the seed plus one.
        Assert.Equal(new IdKey(501), PersistenceSystem.KeyGen.Generate());
    }

    [Fact]
    public void The_server_module_speaks_every_five_seconds()
    {
        GameSystem.RegisterModule(new ProtoServerModule(), groupId: null, ModulePriority.Default);
        // At 50 frames a second this is eleven seconds, enough for two messages.
        Frames(11 * 50);
        Assert.Equal(["Periodic Text: 0", "Periodic Text: 1"], Lines);
    }
}
