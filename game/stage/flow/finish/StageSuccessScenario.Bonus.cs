/*
 * Runs the paying stretch of a win as three states of the scenario's state machine.
 * ScatterBasicReward spreads the basic reward over occupied cells, DeployBombs turns leftover
 * moves into bombs, and UseAllBombs sets bombs off in rounds until none is active or a round
 * achieves nothing. Meanwhile message handlers keep the running bombs in spawnedBombs and pay
 * coins as each one bursts. Coins go through AddGold into the running total, and PayLeftovers
 * settles what is still on the board when UseBombs ends, be it by a skip or in the normal way.
 */
using System.Collections;

namespace Varnok;

// The part of a win that pays coins: the basic reward, and more for every bomb that goes off.
public partial class StageSuccessScenario
{
    const string STAGE_BONUS_BGM = "StageBgm_Bonus";
    const int FEWEST_COIN_SPOTS = 10, MOST_COIN_SPOTS = 20;

    /// <summary>After this many matches that make new bombs, all colours come into play, so that the explosions end.</summary>
    const int CALMING_MATCH = 5, ALL_COLORS = 6;

    /// <summary>The bombs that leftover moves can become, each with the first main stage where it can appear.</summary>
    static readonly (BombType Type, int Level)[] RANDOM_DEPLOY_BOMB_LEVEL =
        [(BombType.Homing, 4), (BombType.Horizontal, 2), (BombType.Vertical, 2), (BombType.Round, 3)];

    /// <summary>
    /// Kept so that DeployBombs can wait for all of them, and so that cleanup can cancel those
    /// still running.
    /// </summary>
    readonly List<Chore> bombDeployChores = [];

    /// <summary>Bombs that have been set off but haven't exploded yet.</summary>
    readonly HashSet<Bomb> spawnedBombs = [];

    [Injection] readonly Grid grid = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    /// <summary>
    /// The first decides when all colours come into play; the second lets UseAllBombs notice a
    /// round that set off nothing.
    /// </summary>
    int bombMatchCount, usedBombCount;

    /// <summary>Splits a reward into random shares, of which some may be 0.</summary>
    public static IEnumerable<int> Split(int reward, int spots)
    {
        for (int i = 1, given = 0; i <= spots; i++)
        {
            // The total due after spot i is reward * i / spots, rounded up, less what was given.
            // Three coins on ten spots give totals of 1, 1, 1, 2, 2, 2, 3 and so on, so a spot
            // with nothing due gets 0. The last spot takes the whole remainder, which makes the
            // shares add up to the reward.
            var due = (reward * i + spots - 1) / spots - given;
            var share = i < spots && due > 0 ? EngineRandom.ForLooks.Range(1, due + 1) : due;
            given += share;
            yield return share;
        }
    }

    /// <summary>
    /// Prices bombs still lying on the board as pieces. BombToGold prices running ones, so the
    /// rates must be changed in both, or a skipped bonus would pay differently from a watched one.
    /// </summary>
    static int BombTypeToGold(BombType type) => type switch
    {
        BombType.Homing or BombType.Horizontal or BombType.Vertical => 1,
        BombType.Round => 2,
        BombType.Cube => 5,
        _ => 0
    };

    static int BombToGold(Bomb bomb) => bomb switch
    {
        HomingBomb or LineBomb => 1,
        RoundBomb => 2,
        CubeBomb => 5,
        _ => 0
    };

    void AddBonusGoldEffect(PointI cell, int gold)
    {
        // The burst shows as many coins as are paid. The total rises at once, without waiting for
        // the effect to end.
        SoundModule.PlaySound("Match3BonusGoldAppear");
        var scale = EngineRandom.ForLooks.Range(2, 2.5f);
        var coins = FXPlayer.Spawn("FX/Template/Fx_result_coin", Coordinates.CellToWorld(cell), angle: 0, scale, "2DRoot");
        coins.Fx?.GetComponent<ParticleSystem>()!.SetBurstCount(index: 0, gold);
        coins.RunAndDespawn(time: 2);
        StageEffectCanvasController.Play("FX/Template/Fx_coin_get_02", Coordinates.CellToUIWorld(cell, camera2D, cameraUI), seconds: 1);
        AddGold(gold);
        SoundModule.PlaySound("Match3BonusGoldCount");
        HapticModule.TriggerHaptic(HapticType.StageDefault, delay: 0);
    }

    [FSM(State.BasicGoldReward)]
    IEnumerator ScatterBasicReward(Updating evt)
    {
        var reward = FinishDirect.Reporter.BasicReward;
        var cells = grid.GetCells(FindOptions.CurrentAreaOnly | FindOptions.Occupied);
        cells.Shuffle();
        // Up to ten cells, each one is a spot; beyond that the number is random, limited by
        // MOST_COIN_SPOTS and the cell count. There must not be more spots than cells, since Zip
        // would drop the surplus shares and their coins.
        var spots = cells.Count <= FEWEST_COIN_SPOTS ? cells.Count
            : EngineRandom.ForLooks.Range(FEWEST_COIN_SPOTS, Math.Min(MOST_COIN_SPOTS, cells.Count));
        // Without an occupied cell there is nothing to scatter on, and the loop below gets no
        // shares, so the reward is added directly.
        if (spots == 0) AddGold(reward);
        foreach (var (cell, gold) in cells.Zip(Split(reward, spots)).Where(spot => spot.Second > 0).ToList())
        {
            AddBonusGoldEffect(cell, gold);
            yield return WaitFor.Seconds(0.05f);
        }
        yield return Exit.SwitchTo(fsm, State.DeployBombs);
    }

    [FSM(State.DeployBombs)]
    IEnumerator DeployBombs(Updating evt)
    {
        // Only main stages filter by level: stage 2 allows the two line bombs, stage 4 all four
        // types, and stage 1 none, which skips the loop below and leaves its moves unused.
        List<BombType> types =
        [
            .. from bomb in RANDOM_DEPLOY_BOMB_LEVEL
               where PlayInfo.Kind != StageKind.Main || bomb.Level <= PlayInfo.StageNumber
               select bomb.Type
        ];
        if (types.Count > 0 && (Stage.RemainActionCount > 0 || EntitySystem.IsExist<BombTile>())) SoundModule.PlayBGM(STAGE_BONUS_BGM);
        yield return WaitFor.Reply(new GiftBox.DespawnRequest());
        // Cells are picked only once the board rests, after the gift boxes have been asked to go.
        yield return WaitForStable();

        // Each round spends one move, so the loop ends when the moves run out, or earlier if no
        // cell can be picked. The deployments overlap, starting 0.2 seconds apart, and are awaited
        // together afterwards.
        while (types.Count > 0 && Stage.RemainActionCount > 0 && BonusBombs.PickCell(grid) is { } cell)
        {
            Stage.ConsumeActionCount(1);
            bombDeployChores.Add(Chore.Execute(BonusBombs.Deploy(Stage, grid, cell, RandomEx.Range(types))));
            yield return WaitFor.GameSeconds(0.2f);
        }
        while (bombDeployChores.Exists(chore => chore.IsExecuting)) yield return WaitFor.Update();
        yield return Exit.SwitchTo(fsm, State.UseBombs);
    }

    [FSM(State.DeployBombs)]
    void EndDeployBombs(EndState evt)
    {
        new StageFinishDirect.RemainTurnUseStepFinished().Dispatch();
        // The skip is offered no earlier than this, because its message is handled in UseBombs.
        if (IsSkippable) resultCanvas.ShowSkip();
    }

    /// <summary>Sets off all bombs on the board, including those that appear meanwhile.</summary>
    [FSM(State.UseBombs)]
    IEnumerator UseAllBombs(Updating evt)
    {
        while (EntitySystem.GetSnapshotList<BombTile>() is var tiles && tiles.Exists(tile => tile.IsActive()))
        {
            foreach (var tile in tiles) tile.IsUsed = false;
            var usedBefore = usedBombCount;
            yield return WaitFor.GameSeconds(0.5f);
            yield return UseBombs(atOnce: true, BombType.Homing);
            yield return UseBombs(atOnce: false, BombType.Round, BombType.Horizontal, BombType.Vertical);
            yield return UseBombs(atOnce: false, BombType.Cube);
            // Bombs in locked cells can stay active without being usable. Without this exit, a
            // round that sets off none would repeat forever.
            if (usedBombCount == usedBefore) break;
        }
        while (EntitySystem.IsExist<Bomb>()) yield return WaitFor.Update();
        yield return WaitFor.GameSeconds(2);
        yield return Exit.SwitchTo(fsm, State.DisplayResult);
    }

    /// <summary>Sets off the bombs of these types, and waits until the board rests after the last explosion.</summary>
    IEnumerator UseBombs(bool atOnce, params BombType[] types)
    {
        var tiles = EntitySystem.GetSnapshotList<BombTile>().FindAll(tile => types.Contains(tile.BombType));
        tiles.Shuffle();
        // Marks which pieces existed when the snapshot was taken. If 120 had been deployed by
        // then, a tile with order 124 came during the waits below and isn't the piece that was
        // listed.
        var beginDeployOrder = Stage.DeployedTileCount;
        foreach (var tile in tiles)
        {
            if (tile.DeployOrder > beginDeployOrder)
            {
                // The piece was destroyed meanwhile, and its object is used again for a new one.
                EngineConsole.Info(
                    $"Skipped reused tile -> {tile.BombType}(cell={tile.Cell}, deployOrder={tile.DeployOrder}) beginDeployOrder={beginDeployOrder}");
                continue;
            }
            // Conditions are checked again here because earlier explosions may have changed the
            // board. Use comes last, so it is called only for an active tile in an unlocked cell.
            if (!tile.IsActive() || grid.IsLocked(tile.Cell) || !tile.Use()) continue;
            usedBombCount++;
            var bomb = Bomb.Spawn(this, tile.BombType, tile.Cell)!;
            if (atOnce) continue;
            // Bomb objects can be reused, so a changed life number also ends the wait; otherwise
            // it could go on for a different bomb.
            for (var life = bomb.LifeNumber; bomb.IsInitialized && bomb.LifeNumber == life;) yield return WaitFor.Update();
            yield return WaitFor.GameSeconds(0.05f);
        }
        yield return WaitForStable();
    }

    IEnumerator WaitForStable()
    {
        // The message is awaited only while the board is moving, as a board already at rest might
        // not send another.
        if (!Stage.IsStable) yield return WaitFor.Message<Stage.Stabled>();
    }

    [FSM(State.UseBombs)] void OnBombSpawned(Bomb.Spawned msg) => spawnedBombs.Add(msg.Bomb);

    [FSM(State.UseBombs)]
    void OnBombBursted(Bomb.Bursted msg)
    {
        // Taking the bomb out before paying keeps PayLeftovers from paying for it a second time.
        spawnedBombs.Remove(msg.Bomb);
        if (BombToGold(msg.Bomb) is > 0 and var gold) AddBonusGoldEffect(msg.Cell, gold);
    }

    [FSM(State.UseBombs)]
    void OnMatchBegin(Match.MatchBegin msg)
    {
        // The count rises only for matches that make a bomb, and the equality lets the colour
        // change happen once, at the fifth.
        if (msg.Match.BombType != BombType.None && ++bombMatchCount == CALMING_MATCH) StageData.SetUsableColorCount(ALL_COLORS);
    }

    [FSM(State.UseBombs)] void OnSkipped(StageResultCanvas.Skipped msg) => fsm.SwitchTo(State.DisplayResult);

    /// <summary>Pays for the bombs that haven't gone off, and counts them for events.</summary>
    [FSM(State.UseBombs)]
    void PayLeftovers(EndState evt)
    {
        // This has to run before BeginResult cleans up the running bombs, which are still counted
        // and priced here.
        var tiles = EntitySystem.GetSnapshotList<BombTile>();
        foreach (var tile in tiles.Where(tile => !tile.IsUsed))
        {
            UserRecord.Increase(UserRecordType.UseBomb, 1);
            if (tile.BombType == BombType.Homing) UserRecord.Increase(UserRecordType.UseButterfly, 1);
        }
        // Bombs that are just going off have yet to let their butterflies go.
        UserRecord.Increase(UserRecordType.UseButterfly, EntitySystem.GetSnapshotList<HomingBomb>().Count(bomb => !bomb.HasReleased));
        AddGold(tiles.Sum(tile => BombTypeToGold(tile.BombType)) + spawnedBombs.Sum(BombToGold));
    }
}
