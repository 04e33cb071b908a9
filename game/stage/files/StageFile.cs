namespace Varnok;

/// <summary>The description of a stage, as its file holds it.</summary>
public partial class StageFile
{
    public PointI Size;
    public int UsableColorCount;
    public int MaxActionCount;
    public int IcecreamSpawnMax;
    public bool SimpleGravityWave;
    public List<ObjectiveInfo> Objectives = [];

    /// <summary>What belongs to the board; everything else is blocked.</summary>
    public List<PointI> Cells = [];
    public List<PointI> SpawnCells = [];
    public List<PointI> VentCells = [];
    public List<SpawnInfo> SpawnInfos = [];
    public List<SceneInfo> Scenes = [];

    /// <summary>Where pieces fall that don't fall down.</summary>
    public Dictionary<PointI, PointI> Gravity = [];
    public Dictionary<PointI, CellType> CellTypes = [];
    public Dictionary<PointI, SpawnType> SpawnTypes = [];
    public Dictionary<PointI, TileColor> ColorInfo = [];
    public Dictionary<PointI, BombType> BombInfo = [];

    /// <summary>Colour groups count from 1.</summary>
    public Dictionary<PointI, int> GroupInfo = [];
    public Dictionary<PointI, int> LevelInfo = [];
    public Dictionary<PointI, PointI> DirectionInfo = [];
    public Dictionary<PointI, int> SpawnIndex = [];
    public Dictionary<PointI, MagicianHatInfo> MagicianHatInfos = [];
    public Dictionary<PointI, List<OverlayTileInfo>> OverlayTiles = [];
    public Dictionary<PointI, List<GimmickInfo>> Gimmicks = [];
    public List<MufflerInfo> Mufflers = [];
    public List<PortalInfo> Portals = [];
    public StageTutorialInfo StageTutorialInfo = new();

    /// <summary>None when there is no such stage or it can't be read.</summary>
    public static StageFile? Load(string path, bool noDetail, bool loadFromHdd) => null;
}
