/*
 * Times injection alone, then whole spawns and cleanups, then the frame update of entities that
 * live on. The town module has to be registered first, since the ten members of a piece are of its
 * type and OnSetup returns false when one is null. The pieces are spawned again for the last part,
 * because the part before leaves none set up.
 */
namespace Workbench;

/// <summary>Measures how entities come and go: a thousand from the pool, with ten injected members each.</summary>
[Bench("entities", "a thousand entities that come and go")]
public static class EntityBench
{
    const int ENTITY_COUNT = 1000;

    public static int Run(Arguments arguments)
    {
        GameSystem.Initialize();
        Console.WriteLine($"{"",-46}{"each",12}{"bytes each",12}   goal");
        GameSystem.RegisterModule(new Town(), null, ModulePriority.Default);

        var piece = new Piece();
        KernelBench.Measure("ten members, injected and emptied", 100_000, () =>
        {
            GameSystem.Inject(piece);
            GameSystem.Uninject(piece);
        }, "1 us, 0 bytes");

        var pieces = new List<Piece>(ENTITY_COUNT);
        KernelBench.Measure($"{ENTITY_COUNT:N0} entities, set up and cleaned up", 100, () =>
        {
            for (var i = 0; i < ENTITY_COUNT; i++) pieces.Add(EntityPool<Piece>.SpawnSetup()!);
            pieces.EntityCleanupAll();
        }, "3 ms");

        for (var i = 0; i < ENTITY_COUNT; i++) pieces.Add(EntityPool<Piece>.SpawnSetup()!);
        // Piece overrides no update, so the figure is what the system itself spends on 1,000
        // entities.
        KernelBench.Measure($"frame update of {ENTITY_COUNT:N0} entities", 1000, EntitySystem.Update<Piece>, "10 us, 0 bytes");
        pieces.EntityCleanupAll();
        GameSystem.Cleanup();
        return 0;
    }

    sealed class Called : MessageBase;
    sealed class Town : Module;

    sealed class Piece : PoolableEntity
    {
        [Injection] readonly Town m1 = null!, m2 = null!, m3 = null!, m4 = null!, m5 = null!, m6 = null!, m7 = null!, m8 = null!, m9 = null!, m10 = null!;

        protected override bool OnSetup() => m1 != null && m2 != null && m3 != null && m4 != null && m5 != null && m6 != null && m7 != null && m8 != null && m9 != null && m10 != null;
        protected override void OnCleanup() { }

        /// <summary>
        /// Nothing here sends this message, so the body doesn't run; what the handler costs lies in
        /// setup and cleanup.
        /// </summary>
        [Handler] void Handle(Called msg) { }
    }
}
