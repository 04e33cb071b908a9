/*
 * Builds one game of a stage and takes it down again. Setup fills StageData first, then sets up
 * the services, Stage and FlowControl, and finally registers a StageBuilder that builds the board.
 * Only when that has succeeded does it send Initialized and return true; an exception before that
 * point is logged, the setup is revoked and the result is false. OnCleanup sends CleaningUp and
 * then removes the entities and the builder that aren't members here.
 */
namespace Varnok;

/// <summary>Contains all objects of one game of a stage, which are set up and cleaned up together, in the order of the members.</summary>
public class StageDomain : Domain
{
    [DomainSetup] public readonly StageData StageData = new();
    [DomainSetup] public readonly TurnCounter TurnCounter = new();
    [DomainSetup] public readonly Grid Grid = new();
    [DomainSetup] public readonly TileCounter TileCounter = new();
    [DomainSetup] public readonly DifficultyController DifficultyController = new();
    [DomainSetup] public readonly Background Background = new();
    [DomainSetup] public readonly Frame Frame = new();
    [DomainSetup] public readonly Gravity Gravity = new();
    [DomainSetup] public readonly MatchTester MatchTester = new();
    [DomainSetup] public readonly SwapMatchRemover SwapMatchRemover = new();
    [DomainSetup] public readonly Adviser Adviser = new();
    [DomainSetup] public readonly MatchManager MatchManager = new();
    [DomainSetup] public readonly Judge Judge = new();
    [DomainSetup] public readonly CoffeeChecker CoffeeChecker = new();
    [DomainSetup] public readonly Muffler Muffler = new();
    [DomainSetup] public readonly Wire Wire = new();
    [DomainSetup] public readonly GiftBox GiftBox = new();
    [DomainSetup] public readonly BombSpawner BombSpawner = new();
    [DomainSetup] public readonly StageCameraController CameraController = new();
    [DomainSetup] public readonly Focusing Focusing = new();
    [DomainSetup] public readonly StageTutorial StageTutorial = new();
    [DomainSetup] public readonly GravityWave GravityWave = new();
    [DomainSetup] public readonly ButterflyControlTower ButterflyControlTower = new();
    [DomainSetup, Pulser] public readonly Stage Stage = new();
    [DomainSetup] public readonly FlowControl FlowControl = new();

    /// <summary>Sent when the board is complete and the game can begin.</summary>
    public class Initialized : MessageBase
    {
        public StageDomain Domain = null!;
    }

    /// <summary>
    /// Sent at the start of the cleanup, before the tiles, matches and other entities are removed,
    /// so handlers run while these still exist.
    /// </summary>
    public class CleaningUp : MessageBase;

    /// <summary>Sets up the stage. Returns false, after cleaning up, when it can't be built.</summary>
    /// <param name="file">The stage to play instead of the file that the info names; null for that file.</param>
    public bool Setup(StagePlayInfo playInfo, StageFile? file = null)
    {
        // Is closed by EndSetup on success or by RevokeSetup on failure.
        BeginSetup();
        try
        {
            // Comes before the services, so that their setup can already read the data of the
            // stage.
            if (file == null) StageData.Setup(playInfo);
            else StageData.Setup(playInfo, file);
            // This is also the order in which these objects receive messages.
            ResettableEntity[] services =
            [
                TurnCounter, Grid, TileCounter, DifficultyController, Background, Frame, Gravity, MatchTester, SwapMatchRemover, Adviser,
                MatchManager, Judge, CoffeeChecker, Muffler, Wire, GiftBox, BombSpawner, CameraController, Focusing, StageTutorial, GravityWave,
                ButterflyControlTower
            ];
            // A new service needs an entry in the array as well as a field, because this loop sets
            // up only what the array lists.
            foreach (var service in services) service.Setup();
            Stage.Setup();
            FlowControl.Setup();
            // The booster isn't kept in a field; OnCleanup finds it by its type.
            if (CubeBooster.IsGivenIn(playInfo.StageId)) new CubeBooster().Setup(false);
            var builder = new StageBuilder();
            // The builder works while it is being registered, which is why IsBuilt can be checked
            // on the next line.
            GameSystem.RegisterModule(builder, null, ModulePriority.Default);
            // Throwing leads into the catch below, so a failed build ends the same way as a
            // service that throws.
            if (!builder.IsBuilt) throw new InvalidDataException($"The stage {playInfo.StageFileName} can't be built");
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            // The exception isn't passed on, so callers learn of the failure only from the
            // returned false.
            RevokeSetup();
            return false;
        }
        new Initialized { Domain = this }.Dispatch();
        EndSetup();
        return true;
    }

    protected override void OnCleanup()
    {
        new CleaningUp().Dispatch();
        // These entities have no field here and are removed by type. A further type that belongs
        // to one game needs its own line.
        EntitySystem.Cleanup<Objective>();
        EntitySystem.Cleanup<Tile>();
        EntitySystem.Cleanup<Match>();
        EntitySystem.Cleanup<Bomb>();
        EntitySystem.Cleanup<Generator>();
        EntitySystem.Cleanup<Vent>();
        EntitySystem.Cleanup<Portal>();
        EntitySystem.Cleanup<Gimmick>();
        EntitySystem.Cleanup<FXPlayer>();
        EntitySystem.Cleanup<Fragment>();
        EntitySystem.Cleanup<FlyTrailEffect>();
        EntitySystem.Cleanup<TileLight>();
        EntitySystem.Cleanup<CubeBooster>();
        GameSystem.UnregisterModule<StageBuilder>();
    }
}
