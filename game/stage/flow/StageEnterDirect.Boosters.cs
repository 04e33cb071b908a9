using System.Collections;

namespace Varnok;

// The part of the entrance that puts boosters and bonus pieces on the board.
public partial class StageEnterDirect
{
    const int BOOSTER_SLOTS = 3, FEWEST_CANDIDATES = 4;
    const float PIECE_TIME = 0.25f, PAUSE_TIME = 0.5f;

    // Seconds of the scene in which the partner doubles the bombs: the spell, a pause and the way out.
    const float CONJURING_TIME = 1.52f, ADMIRING_TIME = 0.3f, LEAVING_TIME = 1;

    /// <summary>The cells that can still take a booster, best first.</summary>
    readonly List<PointI> candidates = [];

    /// <summary>Whether the boosters wait until the lesson of the first scene is over.</summary>
    bool isDelayedBoosterDeploy;

    /// <summary>Whether the player has already made moves, so that the board isn't as its file describes it any more.</summary>
    bool isLate;

    /// <summary>Sent when the lesson of the first scene is over, so that boosters which waited for it can come.</summary>
    public class DelayedDeployBoosters : MessageBase;

    /// <summary>Tells the automatic tester how many cells could take a booster.</summary>
    public class VerifiedBoosterTargetsCount : MessageBase
    {
        public int Count;
    }

    /// <summary>Sent when all boosters and bonus pieces are on the board.</summary>
    public class BoosterDeployed : MessageBase;

    public bool IsBoosterDeployed { get; private set; }

    /// <summary>Whether the booster in each slot has been placed.</summary>
    public bool[] BoosterApplied { get; } = new bool[BOOSTER_SLOTS];

    /// <summary>Whether the booster in each slot has been placed and must be taken from the player's stock.</summary>
    public bool[] BoosterUsed { get; } = new bool[BOOSTER_SLOTS];

    /// <summary>The number of cells that can still take a booster; 0 when the stage is over.</summary>
    int FreeCellCount => stage.IsFinished ? 0 : candidates.Count;

    static BombType RandomRocket() => RandomEx.CoinToss() ? BombType.Horizontal : BombType.Vertical;

    static List<BombType> ListPieces(int rockets, int butterflies, int bombs, int cubes) =>
    [
        .. Enumerable.Range(0, rockets).Select(_ => RandomRocket()),
        .. Enumerable.Repeat(BombType.Homing, butterflies),
        .. Enumerable.Repeat(BombType.Round, bombs),
        .. Enumerable.Repeat(BombType.Cube, cubes),
    ];

    /// <summary>Returns the text for the log when a bonus piece is placed.</summary>
    static string ReportOf(BombType bombType) => bombType switch
    {
        BombType.Homing => "나비배치",
        BombType.Round => "폭탄배치",
        BombType.Cube => "큐브배치",
        _ => "로켓배치"
    };

    /// <summary>Takes the bonus of an advert. Its type stays saved until the first move, so leaving earlier draws no other.</summary>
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
        yield return AtEnd.GoOn(EndBoosterPhase);
        if (stage.IsFinished) yield break;
        FindCandidates();
        yield return DeployBonus(TakeStageBonus());
        yield return DeployChosenBoosters();
        if (HasMagicBoxBonus) yield return DeployMagicBoxEventBonus(magicBoxEventModule!);
    }

    void EndBoosterPhase()
    {
        IsBoosterDeployed = true;
        new BoosterDeployed().Dispatch();
    }

    /// <summary>Lists the cells for boosters: first those with random pieces, last those that the stage's author has locked.</summary>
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

    /// <summary>Removes the cells without a plain piece, so that boosters replace nothing that the player has made.</summary>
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

    /// <summary>Places the boosters that the player has chosen. One that finds no room isn't taken from the stock.</summary>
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

    /// <summary>Places a bomb on the next free cell. A round bomb is small at first, as the partner may double it later.</summary>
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
        yield return AtEnd.GoOn(HandOverBoard);
        // The last move of the lesson may still make pieces fall, or end the scene or the stage.
        while (!stage.IsStable || stageDirectorModule.IsChangingScene)
        {
            StageInputModule.IsEnabled = false;
            yield return WaitFor.Update();
        }
        HoldBoard();
        adviser.SetActive(false, true);
        yield return DeployBoosters();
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
