namespace Varnok;

/// <summary>The layout, colours and rules of the stage that is being played. It is set up before the other objects of the stage.</summary>
public class StageData : EntityBase, IResettableEntity<StagePlayInfo>
{
    const int STAND_IN_TARGET = 30;

    static readonly TileColor[] colors = Enum.GetValues<TileColor>();

    readonly List<TileColor> usableColors = [];
    readonly HashSet<PointI> cells = [];
    readonly HashSet<PointI> mufflerCells = [];
    StageFile file = new();
    int usedButterflyCountAtStart;

    /// <summary>Sent when another number of colours is used.</summary>
    public class UsableColorChanged : MessageBase;

    public StagePlayInfo PlayInfo { get; private set; } = new();
    public IReadOnlyList<TileColor> UsableColors => usableColors;
    public int UsableColorCount => usableColors.Count;
    public List<PointI> Cells => file.Cells;
    public List<ObjectiveInfo> ObjectiveInfos => file.Objectives;
    public List<PointI> SpawnCells => file.SpawnCells;
    public List<PointI> VentCells => file.VentCells;
    public List<SceneInfo> Scenes => file.Scenes;
    public List<MufflerInfo> Mufflers => file.Mufflers;
    public List<PortalInfo> Portals => file.Portals;
    public PointI Size => file.Size;
    public int MaxActionCount => file.MaxActionCount;
    public int IcecreamSpawnMax => file.IcecreamSpawnMax;
    public bool SimpleGravityWave => file.SimpleGravityWave;
    public StageTutorialInfo StageTutorialInfo => file.StageTutorialInfo;
    public int UsedButterflyCountOnStage => UserRecord.Get(UserRecordType.UseButterfly).IntArg - usedButterflyCountAtStart;

    public bool Setup(StagePlayInfo playInfo) => Setup(playInfo, StageFile.Load(playInfo, noDetail: false) ?? MakeStandIn(playInfo));

    /// <summary>Sets up the stage from a description that doesn't come from a file of the game.</summary>
    public bool Setup(StagePlayInfo playInfo, StageFile stageFile)
    {
        BeginSetup();
        PlayInfo = playInfo;
        file = stageFile;
        cells.UnionWith(file.Cells);
        foreach (var muffler in file.Mufflers) mufflerCells.UnionWith(muffler.Cells);
        SetUsableColorCount(Math.Clamp(file.UsableColorCount, 0, colors.Length));
        PlaceRandomCherries();
        usedButterflyCountAtStart = UserRecord.Get(UserRecordType.UseButterfly).IntArg;
        return EndSetup();
    }

    public void SetUsableColorCount(int count)
    {
        if (count == usableColors.Count) return;
        usableColors.Clear();
        usableColors.AddRange(colors.AsSpan(0, count));
        new UsableColorChanged().Dispatch();
    }

    /// <summary>Returns the colour of a group, counted from 1.</summary>
    public static TileColor ColorOfGroup(int group) => colors[group - 1];

    /// <summary>Returns the colour of a group, counted from 1, which must be one that the stage uses.</summary>
    public TileColor GetGroupColor(int group) => usableColors[group - 1];
    public TileColor RandomPickUsableTileColor() => usableColors[EngineRandom.Range(0, usableColors.Count)];
    public TileColor PickUsableTileColorByColorOrder() => usableColors[0];

    /// <summary>Whether the cell doesn't belong to the stage.</summary>
    public bool IsBlocked(PointI cell) => !cells.Contains(cell);
    public bool IsMufflerCell(PointI cell) => mufflerCells.Contains(cell);

    /// <param name="cell">One of <see cref="Cells"/>. Only cells of the right type have a colour, bomb or group.</param>
    public CellType GetCellType(PointI cell) => file.CellTypes[cell];
    public TileColor GetCellColor(PointI cell) => file.ColorInfo[cell];
    public BombType GetBombType(PointI cell) => file.BombInfo[cell];
    public int GetCellGroup(PointI cell) => file.GroupInfo[cell];
    public SpawnType GetSpawnType(PointI cell) => file.SpawnTypes.GetValueOrDefault(cell, SpawnType.Basic);
    public int GetLevel(PointI cell) => file.LevelInfo.GetValueOrDefault(cell);
    public PointI GetGravity(PointI cell) => file.GetGravity(cell);
    public PointI GetDirection(PointI cell) => file.DirectionInfo.GetValueOrDefault(cell, PointI.Bottom);
    public List<OverlayTileInfo>? GetOverlayInfos(PointI cell) => file.OverlayTiles.GetValueOrDefault(cell);
    public OverlayTileInfo? GetOverlayInfo(PointI cell, OverlayTileType type) => GetOverlayInfos(cell)?.Find(info => info.Type == type);
    public GimmickInfo? GetGimmickInfo(PointI cell, GimmickType type) => file.Gimmicks.GetValueOrDefault(cell)?.Find(info => info.Type == type);
    public bool ExistGimmick(GimmickType type) => file.Gimmicks.Values.Any(list => list.Exists(info => info.Type == type));
    public MagicianHatInfo? GetMagicianHatInfo(PointI cell) => file.MagicianHatInfos.GetValueOrDefault(cell);
    public bool ExistCell(CellType cellType) => file.CellTypes.ContainsValue(cellType);

    /// <summary>Returns the programme of a generator; null when it has none.</summary>
    public SpawnInfo? GetSpawnInfo(PointI cell) =>
        file.SpawnIndex.TryGetValue(cell, out var index) && index >= 0 && index < file.SpawnInfos.Count ? file.SpawnInfos[index] : null;

    /// <summary>Adds all cells of a type to the list.</summary>
    public void GetCells(CellType type, List<PointI> list, bool clearList, bool withoutOverlayTiles)
    {
        if (clearList) list.Clear();
        foreach (var (cell, cellType) in file.CellTypes)
            if (cellType == type && !(withoutOverlayTiles && file.OverlayTiles.ContainsKey(cell)))
                list.Add(cell);
    }

    protected override void OnCleanup()
    {
        file = new();
        usableColors.Clear();
        cells.Clear();
        mufflerCells.Clear();
    }

    /// <summary>Makes a plain board for a stage whose file can't be read, with a goal if players need to win the stage.</summary>
    static StageFile MakeStandIn(StagePlayInfo playInfo)
    {
        EngineConsole.Warning("기본 스테이지 로드");
        var file = new StageFile
        {
            Size = Coordinates.SceneSize,
            UsableColorCount = StageOptions.UsableColorCount,
            MaxActionCount = StageOptions.MaxActionCount,
            Scenes = [new()]
        };
        file.FillBoard();
        for (var x = 0; x < file.Size.x; x++) file.SpawnCells.Add(new(x, 0));
        if (playInfo.Kind != StageKind.Etc) file.Objectives.Add(new(ObjectiveType.Color, (int)TileColor.Red, STAND_IN_TARGET));
        return file;
    }

    /// <summary>Hides cherries under random pieces of cotton, when the stage file has fewer cells for them than the goal needs.</summary>
    void PlaceRandomCherries()
    {
        for (var i = 0; i < file.Objectives.Count; i++)
        {
            var objective = file.Objectives[i];
            if (objective.ObjectiveType != ObjectiveType.Cherry) continue;
            var missing = objective.ObjectiveValue - file.CellTypes.Values.Count(type => type == CellType.Cherry);
            if (missing <= 0) return;

            List<PointI> candidates = [.. from pair in file.OverlayTiles
                                          where pair.Value.Exists(overlay => overlay.Type == OverlayTileType.Cotton)
                                              && file.CellTypes.GetValueOrDefault(pair.Key) == CellType.Filled
                                          select pair.Key];
            if (candidates.Count < missing)
            {
                EngineConsole.Error($"체리를 랜덤 배치할 자리가 모자랍니다. {candidates.Count} < {missing}");
                file.Objectives[i] = objective with { ObjectiveValue = objective.ObjectiveValue - (missing - candidates.Count) };
                missing = candidates.Count;
            }
            for (; missing > 0; missing--)
            {
                var at = EngineRandom.Range(0, candidates.Count);
                file.CellTypes[candidates[at]] = CellType.Cherry;
                candidates.RemoveAt(at);
            }
        }
    }
}
