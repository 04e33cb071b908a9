namespace Varnok;

/// <summary>Makes the piece for a cell of the stage.</summary>
delegate Tile PieceMaker(StageData stageData, PointI cell);

/// <summary>Makes an overlay around a piece, or over an empty cell when there is none.</summary>
delegate Tile OverlayMaker(int level, Tile? content);

/// <summary>
/// Builds the board that a stage file describes: pieces, then goals and generators. It builds when it is registered; registering it
/// while a stage is running starts the stage again.
/// </summary>
public partial class StageBuilder : Module
{
    /// <summary>Names for the log of pieces that stage authors often place wrongly.</summary>
    static readonly Dictionary<CellType, string> logNames = new()
    {
        [CellType.ButtonBox] = "단추 상자 타일",
        [CellType.YarnBasket] = "칼라단추 바구니",
        [CellType.Coffee] = "커피 타일",
        [CellType.Bulb] = "전구 타일",
        [CellType.Battery] = "배터리 타일",
        [CellType.Iron] = "다리미 타일",
    };

    [Injection] readonly StageDomain stageDomain = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly Judge judge = null!;
    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly MatchTester matchTester = null!;

    /// <summary>Whether the board is complete.</summary>
    public bool IsBuilt { get; private set; }

    public override void OnRegistered()
    {
        if (stageDomain.IsInitialized)
        {
            EngineConsole.Info("StageBuilder.OnRegistered: RESTART STAGE");
            new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = stageData.PlayInfo }.Dispatch();
            return;
        }
        DeployPlayableBoard();
        ReportMatches();
        if (stageData.ExistGimmick(GimmickType.Dye) || stageData.ExistCell(CellType.DyeBottle)) new Dye().Setup();
        new Stage.TileDeployed().Dispatch();
        foreach (var info in stageData.ObjectiveInfos) Objective.Create(info.ObjectiveType).Setup(info);
        foreach (var cell in stageData.SpawnCells) DeployGenerator(cell);
        foreach (var cell in stageData.VentCells) DeployVent(cell);
        foreach (var info in stageData.Portals) new Portal().Setup(info);
        IsBuilt = true;
        new Stage.DeployFinished().Dispatch();
    }

    public override void OnUnregistering()
    {
        usableColors.Clear();
        unusableColors.Clear();
        notProcessedCells.Clear();
        queue.Clear();
    }

    /// <summary>Builds boards until the player has a move. After too many attempts the last one stays, and the judge shuffles it.</summary>
    void DeployPlayableBoard()
    {
        usableColors.AddRange(stageData.UsableColors);
        var limit = StageOptions.StageBuilderRetryLimit;
        var isRandom = stageData.ExistCell(CellType.Filled) || stageData.ExistCell(CellType.FilledLock);
        for (var attempt = 0; ; attempt++)
        {
            var isLast = !isRandom || attempt >= limit - 1;
            if (DeployTiles(acceptMatches: isLast) && judge.AnyPlayable(true))
            {
                if (attempt > 0) EngineConsole.Info($"StageBuilder가 스테이지 생성을 {attempt}회 재시도 했음 (재시도 제한 = {limit})");
                return;
            }
            if (isLast)
            {
                EngineConsole.Error($"StageBuilder가 스테이지 생성 재시도 제한 {limit}회 모두 재시도 했으나 스테이지 생성에 실패함");
                return;
            }
            EntitySystem.Cleanup<Tile>();
            grid.Setup();
        }
    }

    /// <summary>Logs ready matches, which can only come from pieces with a fixed colour.</summary>
    void ReportMatches()
    {
        foreach (var cell in stageData.Cells)
            if (grid.GetTile(cell, allowNotActive: true) is ColorTile && matchTester.MatchTest(cell, true).Success)
                EngineConsole.Error($"매치가 존재함 {cell}");
    }

    void DeployPiece(PointI cell, PieceMaker make)
    {
        var tile = make(stageData, cell);
        var type = stageData.GetCellType(cell);
        var name = logNames.GetValueOrDefault(type, $"{type}");
        foreach (var covered in from y in Enumerable.Range(0, tile.Size.y) from x in Enumerable.Range(0, tile.Size.x) select cell + new PointI(x, y))
            if (covered != cell && (stageData.IsBlocked(covered) || stageData.GetCellType(covered) != CellType.Empty))
                EngineConsole.Error($"{name} 범위내에 빈칸이 아닌 셀이 있음 {covered.x},{covered.y}");
        if (tile is CoffeeTile or CircuitTile && stageData.GetOverlayInfos(cell) != null)
            EngineConsole.Error($"{name} 위에 장애물이 있습니다!! {cell.x} {cell.y}");
        DeployTile(cell, tile);
    }

    /// <summary>Puts a piece on the board with all its overlays; ice comes first, directly around the piece.</summary>
    void DeployTile(PointI cell, Tile? tile)
    {
        foreach (var overlay in stageData.GetOverlayInfos(cell)?.OrderBy(overlay => overlay.Type.GetPriority()) ?? Enumerable.Empty<OverlayTileInfo>())
        {
            var make = Makers<OverlayTileType, OverlayMaker>.Find(overlay.Type) ?? throw new NotSupportedException($"There is no overlay {overlay.Type}");
            tile = make(overlay.Level, tile);
        }
        tile?.Deploy(cell);
    }

    void DeployGenerator(PointI cell)
    {
        if (!grid.IsInside(cell) || stageData.IsBlocked(cell))
        {
            EngineConsole.Warning($"이 위치에는 Generator를 생성할 수 없습니다. {cell}");
            return;
        }
        var above = cell - gravity.GetGravityDir(cell);
        if (grid.IsInside(above) && !stageData.IsBlocked(above))
        {
            EngineConsole.Warning($"이 위치에는 Generator를 생성할 수 없습니다. 상위 셀이 막혀있지 않음 {cell}");
            return;
        }
        switch (stageData.GetSpawnType(cell))
        {
            case SpawnType.Basic:
                new BasicGenerator().Setup(cell);
                break;
            case SpawnType.Icecream:
                new IcecreamGenerator().Setup(cell);
                break;
            case SpawnType.Special when stageData.GetSpawnInfo(cell) is { } spawnInfo:
                if (spawnInfo.UseProbability) new ProbabilityGenerator().Setup(cell, spawnInfo);
                else new SequentialGenerator().Setup(cell, spawnInfo);
                break;
        }
    }

    /// <summary>Shows the arrow of a vent. Ice creams can leave at every vent, but only one at an edge has room for the arrow.</summary>
    void DeployVent(PointI cell)
    {
        if (!grid.IsInside(cell) || stageData.IsBlocked(cell)) EngineConsole.Warning($"이 위치에는 Vent를 생성할 수 없습니다. {cell}");
        else if (stageData.IsBlocked(cell + gravity.GetGravityDir(cell))) new Vent().Setup(cell);
    }

    [Makes(CellType.Bomb)]
    static BombTile MakeBomb(StageData stageData, PointI cell) => BombTile.Spawn(stageData.GetBombType(cell), 1);
}
