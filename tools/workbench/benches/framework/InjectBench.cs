/*
 * Times how pooled entities get their marked members filled and emptied, with a real scene and
 * template behind them. Run writes the template, starts the host and the framework, and builds the
 * Board nodes before the first spawn, because the attributes of Piece refer to them by path and
 * name. Inject sets up 1,000 pieces, and InjectAndRelease also cleans them up, so that the next
 * round can take them from the pool.
 */
namespace Workbench;

/// <summary>Measures marked members: a thousand pooled entities with ten of them each come and go.</summary>
[Bench("inject", "filling marked members")]
public static class InjectBench
{
    const int Entities = 1000, Rounds = 31;

    sealed class Piece : PoolableEntity<int>
    {
        [SceneObject("Board")] public SceneNode Board = null!;
        [SceneObject("Board/Tiles")] public Transform Tiles = null!;
        [SceneObject("Board/Effects")] public Transform Effects = null!;
        [TemplatePool("Piece", "Board/Tiles")] public SceneNode Body = null!;
        [TemplatePool("Piece", ChildPath = "Face")] public TagComponent Face = null!;
        [TemplatePool("Piece", ChildPath = "Shadow")] public Transform Shadow = null!;
        [TemplatePool("Piece", ChildPath = "Badge")] public Transform Badge = null!;
        /// <summary>
        /// Nothing in this bench fills the managed members, so they are released empty.
        /// </summary>
        [Managed] public List<Chore> Moves = [];
        [Managed] public Chore? Fall;
        [Managed] public SceneNode? Effect;

        protected override bool OnSetup(int number) => true;
        protected override void OnCleanup() { }
    }

    public static int Run(Arguments arguments)
    {
        var folder = Directory.CreateTempSubdirectory("inject").FullName;
        try
        {
            // The names Face, Shadow and Badge must match the ChildPath values in Piece.
            File.WriteAllText(Path.Combine(folder, "Piece.xml"), """
                <Node name="Piece"><Node name="Face"><TagComponent/></Node> <Node name="Shadow"/> <Node name="Badge"/></Node>
                """);
            var options = new HostOptions { Headless = true, PersistentFolder = folder, ContentFolders = { folder }, Assemblies = { typeof(GameSystem).Assembly } };
            using var host = new EngineHost(options);
            GameSystem.Initialize();
            var board = new SceneNode("Board");
            board.AddChild("Tiles");
            board.AddChild("Effects");

            var pieces = new List<Piece>(Entities);
            // Runs once, because only the first batch finds the pool empty.
            BenchLine.Print($"{Entities} entities made and injected", BenchLine.Milliseconds(1, () => Inject(pieces)), "ms", 100);
            pieces.EntityCleanupAll();
            // These rounds aren't timed: they let the pools and the compiled code settle before
            // the measurement.
            for (var i = 0; i < Rounds; i++) InjectAndRelease(pieces);
            BenchLine.Print("out of their pool, and released again", BenchLine.Milliseconds(Rounds, () => InjectAndRelease(pieces)), "ms", 10);
            var before = GC.GetAllocatedBytesForCurrentThread();
            InjectAndRelease(pieces);
            BenchLine.Print("allocated in it", GC.GetAllocatedBytesForCurrentThread() - before, "bytes", 1);
            // Comes before the host is disposed at the end of the try block; the folder, which is
            // also the host's persistent one, goes last.
            GameSystem.Cleanup();
            return 0;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static void InjectAndRelease(List<Piece> pieces)
    {
        Inject(pieces);
        pieces.EntityCleanupAll();
    }

    static void Inject(List<Piece> pieces)
    {
        for (var i = 0; i < Entities; i++) pieces.Add(EntityPool<Piece>.SpawnSetup(i)!);
    }
}
