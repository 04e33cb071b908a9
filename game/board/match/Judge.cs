namespace Varnok;

/// <summary>
/// The referee of the board: carries out the player's moves, starts the matches and explosions that follow, removes destroyed pieces,
/// and shuffles the board when no move is left.
/// </summary>
public partial class Judge : ResettableEntity, IBombSpawnable
{
    const string MOVE_SOUND = "item_move";
    const string MATCH_SOUND = "ElementMatch_comp";
    const string BOMB_CREATE_SOUND = "BonusCreate";

    /// <summary>Seconds between the start of a match and its sound, so that the sound comes when the pieces are seen to vanish.</summary>
    const float MATCH_SOUND_DELAY = 0.1f;

    // Injected late, because the stage is set up after the judge.
    [PostInjection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly MatchTester tester = null!;
    [Injection] readonly MatchManager matchManager = null!;
    [Injection] readonly SwapMatchRemover swapMatchRemover = null!;
    [Injection] readonly Adviser adviser = null!;

    public static bool IsColorTileDestroyedByMatch(Tile tile, DestroyType destoryType) => tile is ColorTile && destoryType == DestroyType.Match;
    public static bool IsColorTileDestroyedByBomb(Tile tile, DestroyType destoryType) => tile is ColorTile && destoryType == DestroyType.Bomb;
    public static bool IsRocketTile(Tile tile) => tile is BombTile { BombType: BombType.Horizontal or BombType.Vertical };

    public static bool IsColorTileDestoryedByCube(Tile tile, EntityBase? orderEntity, DestroyType destoryType) =>
        destoryType == DestroyType.Bomb && orderEntity is Bomb { IsColorCube: true } && tile is ColorTile or BombTile { BombType: BombType.Cube };

    /// <summary>Starts every match in the current scene; returns false when there is none.</summary>
    public bool MatchTestAll()
    {
        var results = tester.MatchTest(grid.ActiveArea);
        if (results == null) return false;
        foreach (var result in results) matchManager.SpawnMatch(result, false);
        return results.Count > 0;
    }

    protected override bool OnSetup()
    {
        GameSystem.CommandManager.RegisterMethods(this);
        return true;
    }

    protected override void OnCleanup() => GameSystem.CommandManager.UnregisterMethods(this);

    [Handler] void Handler(Tile.Dropped msg) => matchManager.TryMatch(msg.Tile);
    [Handler] void Handler(Tile.Idled msg) => matchManager.TryMatch(msg.Tile);
    [Handler] void Handler(Tile.Deployed msg) => matchManager.TryMatch(msg.Tile);
    [Handler] void Handler(Muffler.Destroyed msg) => matchManager.TryMatch(grid.GetTile(msg.Cell));

    [Handler]
    void Handler(Grid.Unlocked msg)
    {
        foreach (var cell in msg.Cells)
            if (!grid.IsLocked(cell))
                matchManager.TryMatch(grid.GetTile(cell));
    }

    [Handler]
    void Handler(Match.MatchBegin msg)
    {
        var isBomb = msg.Match.BombType != BombType.None;
        SoundModule.PlaySound(MATCH_SOUND, delay: MATCH_SOUND_DELAY);
        if (isBomb) SoundModule.PlaySound(BOMB_CREATE_SOUND, delay: MATCH_SOUND_DELAY);
        HapticModule.TriggerHaptic(isBomb ? HapticType.DeployBomb : HapticType.StageDefault, MATCH_SOUND_DELAY);
    }

    [Handler] void Handler(Match.BetterResultFound msg) => matchManager.SpawnMatch(msg.MatchTestResult, true);

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (!msg.StillAlive) Release(msg.Tile);
    }

    [Handler] void Handler(Tile.Exiled msg) => Release(msg.Tile);
    [Handler] void Handler(Tile.FadedOut msg) => msg.Tile.Cleanup();
    [Handler] void Handler(Bomb.Complete msg) => Bomb.Despawn(msg.Bomb);

    [Handler]
    bool Handler(MatchTestAllQuery query)
    {
        query.Matched = MatchTestAll();
        return true;
    }

    void Release(Tile tile)
    {
        grid.Unoccupy(tile);
        tile.Cleanup();
    }
}
