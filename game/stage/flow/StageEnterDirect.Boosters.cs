using System.Collections;

namespace Varnok;

/// <summary>What the player brings lands on the board: the bonus of an advert, the three boosters, the pieces of the magic box.</summary>
public partial class StageEnterDirect
{
    const int BOOSTER_SLOTS = 3, FEWEST_CANDIDATES = 4;
    const float PIECE_TIME = 0.25f, PAUSE_TIME = 0.5f;

    // The partner doubles the bombs: the spell, the moment after it, the way out.
    const float CONJURING_TIME = 1.52f, ADMIRING_TIME = 0.3f, LEAVING_TIME = 1;

    /// <summary>The cells that are still to be had, the best first.</summary>
    readonly List<PointI> candidates = [];

    /// <summary>The boosters wait until the lesson of the first scene is over.</summary>
    bool isDelayedBoosterDeploy;

    /// <summary>Moves have been made: the board is no longer what its file says.</summary>
    bool isLate;

    /// <summary>The lesson of the first scene is over: boosters that have waited for it may come.</summary>
    public class DelayedDeployBoosters : MessageBase;

    /// <summary>Tells the batch tester how many cells could take a booster.</summary>
    public class VerifiedBoosterTargetsCount : MessageBase
    {
        public int Count;
    }

    /// <summary>All that the player has brought lies on the board.</summary>
    public class BoosterDeployed : MessageBase;

    public bool IsBoosterDeployed { get; private set; }

    /// <summary>For each slot: its pieces were placed.</summary>
    public bool[] BoosterApplied { get; } = new bool[BOOSTER_SLOTS];

    /// <summary>For each slot: placed, and to be taken from what the player owns.</summary>
    public bool[] BoosterUsed { get; } = new bool[BOOSTER_SLOTS];

    /// <summary>None for a play that is over.</summary>
    int FreeCellCount => stage.IsFinished ? 0 : candidates.Count;

    static BombType RandomRocket() => RandomEx.CoinToss() ? BombType.Horizontal : BombType.Vertical;

    static List<BombType> ListPieces(int rockets, int butterflies, int bombs, int cubes) =>
    [
        .. Enumerable.Range(0, rockets).Select(_ => RandomRocket()),
        .. Enumerable.Repeat(BombType.Homing, butterflies),
        .. Enumerable.Repeat(BombType.Round, bombs),
        .. Enumerable.Repeat(BombType.Cube, cubes),
    ];

    /// <summary>The log's line for a bonus piece that lands.</summary>
    static string ReportOf(BombType bombType) => bombType switch
    {
        BombType.Homing => "나비배치",
        BombType.Round => "폭탄배치",
        BombType.Cube => "큐브배치",
        _ => "로켓배치"
    };

    /// <summary>Its type stays saved until the first move, so that leaving before it draws no other.</summary>
    static BonusType TakeStageBonus()
    {
        if (!BasicStorage.UseStageBonus || Scouter.IsActive()) return BonusType.None;
        BasicStorage.UseStageBonus = false;
        StorageModule.SaveNow<BasicStorage>();
        return BasicStorage.StageBonusType;
    }

    void CleanupBoosters()
    {
        CleanupMagicBox();
        Array.Clear(BoosterApplied);
        Array.Clear(BoosterUsed);
        IsBoosterDeployed = isDelayedBoosterDeploy = isLate = false;
    }

    IEnumerator DeployBoosters()
    {
        if (!stage.IsFinished)
        {
            FindCandidates();
            yield return DeployBonus(TakeStageBonus());
            yield return DeployChosenBoosters();
            if (HasMagicBoxBonus) yield return DeployMagicBoxEventBonus(magicBoxEventModule!);
        }
        EndBoosterPhase();
    }

    void EndBoosterPhase()
    {
        IsBoosterDeployed = true;
        new BoosterDeployed().Dispatch();
    }

    /// <summary>Cells that the stage leaves to chance come first, those that it has laid out on purpose last.</summary>
    void FindCandidates()
    {
        candidates.Clear();
        AppendCells(grid.IsActive, CellType.Filled);
        AppendCells(cell => grid.IsActive(cell) && grid.GetTile(cell) == null, CellType.Empty);
        AppendCells(grid.IsActive, CellType.Color, CellType.Group);
        AppendCells(grid.IsActive, CellType.FilledLock);
        if (isLate) KeepPlainPieces();
        else if (candidates.Count < FEWEST_CANDIDATES) EngineConsole.Error("부스터를 배치할 수 있는 위치가 4개 미만입니다. " + PlayInfo.StageFileName);
        if (Scouter.IsActive()) new VerifiedBoosterTargetsCount { Count = candidates.Count }.Dispatch();
    }

    /// <summary>What the player has made or the stage has brought since it began is not replaced.</summary>
    void KeepPlainPieces() => candidates.RemoveAll(cell => grid.GetTile(cell) is not ColorTile tile || !tile.IsActive() || grid.IsLocked(cell));

    void AppendCells(Predicate<PointI> isFit, params ReadOnlySpan<CellType> types)
    {
        List<PointI> cells = [];
        foreach (var type in types) stageData.GetCells(type, cells, clearList: false, withoutOverlayTiles: true);
        cells.Shuffle();
        candidates.AddRange(cells.FindAll(isFit));
    }

    PointI Dequeue()
    {
        var cell = candidates[0];
        candidates.RemoveAt(0);
        return cell;
    }

    IEnumerator DeployBonus(BonusType bonus)
    {
        if (bonus.GetMoves() is > 0 and var moves)
        {
            yield return WaitFor.Seconds(PAUSE_TIME);
            if (!stage.IsFinished) yield return stage.AddActionCount(moves);
        }
        var pieces = ListPieces(PlayInfo.Rocket + One(BonusType.Rocket), PlayInfo.Butterfly + One(BonusType.Butterfly),
            PlayInfo.Bomb + One(BonusType.Bomb), PlayInfo.Cube + One(BonusType.Cube));
        if (pieces.Count > 0) yield return WaitFor.GameSeconds(PAUSE_TIME);
        foreach (var piece in pieces) yield return DeployNext(piece, ReportOf(piece));

        int One(BonusType type) => bonus == type ? 1 : 0;
    }

    /// <summary>A booster that finds no room is not paid for.</summary>
    IEnumerator DeployChosenBoosters()
    {
        if (!PlayInfo.UseBooster1 && !PlayInfo.UseBooster2 && !PlayInfo.UseBooster3) yield return WaitFor.GameSeconds(PAUSE_TIME);
        if (PlayInfo.UseBooster1 && FreeCellCount >= 2)
        {
            yield return DeployNext(BombType.Homing);
            yield return DeployNext(RandomRocket());
            MarkApplied(slot: 0, PlayInfo.InfiniteBooster1);
        }
        if (PlayInfo.UseBooster2 && FreeCellCount >= 1)
        {
            yield return DeployNext(BombType.Cube);
            MarkApplied(slot: 1, PlayInfo.InfiniteBooster2);
        }
        if (PlayInfo.UseBooster3 && FreeCellCount >= 1)
        {
            yield return DeployNext(BombType.Round);
            yield return DoubleBombs();
            MarkApplied(slot: 2, PlayInfo.InfiniteBooster3);
        }
    }

    void MarkApplied(int slot, bool isInfinite)
    {
        BoosterApplied[slot] = true;
        BoosterUsed[slot] = !isInfinite;
    }

    /// <summary>A round bomb lands plain: doubling it is the partner's show.</summary>
    IEnumerator DeployNext(BombType bombType, string? report = null)
    {
        if (FreeCellCount == 0) yield break;
        yield return WaitFor.GameSeconds(PIECE_TIME);
        if (isLate) KeepPlainPieces();
        if (candidates.Count == 0) yield break;
        if (report != null && !Scouter.IsActive()) EngineConsole.Info(report);
        DeployBomb(BombTile.Spawn(bombType, level: 1), Dequeue());
    }

    void DeployBomb(BombTile bomb, PointI cell)
    {
        grid.Lock(cell, stage);
        grid.GetTile(cell, allowNotActive: true)?.Exile(stage, Tile.DestroyAnimation.None);
        bomb.Deploy(cell);
        FXPlayer.PlayOneShot("FX/Template/Fx_item_creat_01", Coordinates.CellToWorld(cell), time: 0.5f, "2DRoot");
        SoundModule.PlaySound("Boost2");
        HapticModule.TriggerHaptic(HapticType.DeployBomb, 0);
        if (!Scouter.IsActive()) EngineConsole.Info($"DEPLOY BOOSTER {bomb.BombType}");
        grid.Unlock(cell, stage);
    }

    IEnumerator DoubleBombs()
    {
        yield return WaitFor.GameSeconds(PAUSE_TIME);
        if (!Scouter.IsActive()) ShowPartner(CharacterAnimation.AnimType.Change5);
        yield return WaitFor.GameSeconds(CONJURING_TIME);
        SoundModule.PlaySound("BonusCreate");
        HapticModule.TriggerHaptic(HapticType.DeployBomb, 0);
        foreach (var bomb in EntitySystem.GetSnapshotList<BombTile>())
        {
            if (bomb is not { BombType: BombType.Round, Level: 1 }) continue;
            bomb.AddLevel(1);
            bomb.UpdateSprite();
            bomb.Animator.PlayPopIn();
            FXPlayer.PlayOneShot("FX/Template/Fx_bomb_change", Coordinates.CellToWorld(bomb.Cell), time: 1.5f, "2DRoot");
        }
        yield return WaitFor.GameSeconds(ADMIRING_TIME);
        new UICharacterEffect.Hide().Dispatch();
        yield return WaitFor.GameSeconds(LEAVING_TIME);
    }

    [Handler]
    IEnumerator Handler(DelayedDeployBoosters msg)
    {
        if (!isDelayedBoosterDeploy) yield break;
        isDelayedBoosterDeploy = false;
        isLate = true;
        if (!BringsAnything())
        {
            EndBoosterPhase();
            yield break;
        }
        // The last move of the lesson may still be falling, and may end the scene or the play.
        while (!stage.IsStable || stageDirectorModule.IsChangingScene)
        {
            StageInputModule.IsEnabled = false;
            yield return WaitFor.Update();
        }
        HoldBoard();
        adviser.SetActive(false, true);
        yield return DeployBoosters();
        HandOverBoard();
    }

    bool BringsAnything() => PlayInfo.UseBooster1 || PlayInfo.UseBooster2 || PlayInfo.UseBooster3 || BasicStorage.UseStageBonus
        || PlayInfo.Rocket + PlayInfo.Butterfly + PlayInfo.Bomb + PlayInfo.Cube > 0
        || HasMagicBoxBonus;

    [Handler]
    void Handler(Stage.ActionCountChanged msg)
    {
        if (!IsBoosterDeployed || BasicStorage.UseStageBonus || BasicStorage.StageBonusType == BonusType.None) return;
        EngineConsole.Info("Reset StageBonusType");
        BasicStorage.StageBonusType = BonusType.None;
        StorageModule.SaveNow<BasicStorage>();
    }
}
