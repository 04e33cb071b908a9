namespace Varnok;

/// <summary>The stage that is being played: its layout, colours and rules. First of a play's services.</summary>
public class StageData : EntityBase, IResettableEntity<StagePlayInfo>
{
    static readonly TileColor[] colors = Enum.GetValues<TileColor>();

    readonly List<TileColor> usableColors = [];
    readonly HashSet<PointI> cells = [];
    readonly HashSet<PointI> mufflerCells = [];
    StageFile file = new();

    /// <summary>Another number of colours is in use.</summary>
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

    public bool Setup(StagePlayInfo playInfo) => Setup(playInfo, StageFile.Load(playInfo.StageFileName, false, playInfo.LoadFromHdd) ?? new());

    /// <summary>For a stage that stands in no file.</summary>
    public bool Setup(StagePlayInfo playInfo, StageFile stageFile)
    {
        BeginSetup();
        PlayInfo = playInfo;
        file = stageFile;
        cells.UnionWith(file.Cells);
        foreach (var muffler in file.Mufflers) mufflerCells.UnionWith(muffler.Cells);
        SetUsableColorCount(file.UsableColorCount);
        return EndSetup();
    }

    public void SetUsableColorCount(int count)
    {
        if (count == usableColors.Count) return;
        usableColors.Clear();
        usableColors.AddRange(colors.AsSpan(0, count));
        new UsableColorChanged().Dispatch();
    }

    /// <summary>Groups count from 1.</summary>
    public TileColor GetGroupColor(int group) => usableColors[group - 1];
    public TileColor RandomPickUsableTileColor() => usableColors[EngineRandom.Range(0, usableColors.Count)];
    public TileColor PickUsableTileColorByColorOrder() => usableColors[0];

    /// <summary>Not a cell of the stage.</summary>
    public bool IsBlocked(PointI cell) => !cells.Contains(cell);
    public bool IsMufflerCell(PointI cell) => mufflerCells.Contains(cell);
    public CellType GetCellType(PointI cell) => file.CellTypes[cell];
    public TileColor GetCellColor(PointI cell) => file.ColorInfo[cell];
    public BombType GetBombType(PointI cell) => file.BombInfo[cell];
    public int GetCellGroup(PointI cell) => file.GroupInfo[cell];
    public SpawnType GetSpawnType(PointI cell) => file.SpawnTypes.GetValueOrDefault(cell, SpawnType.Basic);
    public int GetLevel(PointI cell) => file.LevelInfo.GetValueOrDefault(cell);
    public PointI GetGravity(PointI cell) => file.Gravity.GetValueOrDefault(cell, PointI.Bottom);
    public PointI GetDirection(PointI cell) => file.DirectionInfo.GetValueOrDefault(cell, PointI.Bottom);
    public List<OverlayTileInfo>? GetOverlayInfos(PointI cell) => file.OverlayTiles.GetValueOrDefault(cell);
    public OverlayTileInfo? GetOverlayInfo(PointI cell, OverlayTileType type) => GetOverlayInfos(cell)?.Find(info => info.Type == type);
    public GimmickInfo? GetGimmickInfo(PointI cell, GimmickType type) => file.Gimmicks.GetValueOrDefault(cell)?.Find(info => info.Type == type);
    public MagicianHatInfo? GetMagicianHatInfo(PointI cell) => file.MagicianHatInfos.GetValueOrDefault(cell);

    public SpawnInfo? GetSpawnInfo(PointI cell) =>
        file.SpawnIndex.TryGetValue(cell, out var index) && index >= 0 && index < file.SpawnInfos.Count ? file.SpawnInfos[index] : null;

    protected override void OnCleanup()
    {
        file = new();
        usableColors.Clear();
        cells.Clear();
        mufflerCells.Clear();
    }
}
