using Newtonsoft.Json;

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

    /// <summary>At least one after reading.</summary>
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

    /// <summary>Which of <see cref="SpawnInfos"/> a generator follows.</summary>
    public Dictionary<PointI, int> SpawnIndex = [];
    public Dictionary<PointI, MagicianHatInfo> MagicianHatInfos = [];

    /// <summary>In file order.</summary>
    public Dictionary<PointI, List<OverlayTileInfo>> OverlayTiles = [];
    public Dictionary<PointI, List<GimmickInfo>> Gimmicks = [];
    public List<MufflerInfo> Mufflers = [];
    public List<PortalInfo> Portals = [];
    public StageTutorialInfo StageTutorialInfo = new();

    public static bool Exists(string path) => Resources.Exists($"Level/{path}", typeof(TextResource));

    /// <summary>Where a stage lies on the disk. A name with the extension is a path already.</summary>
    public static string PathOf(string name) => name.EndsWith(".json", StringComparison.Ordinal) ? name : $"Assets/Varnok/Resources/Level/{name}.json";

    /// <summary>None, with a log line, when there is no such stage or it can't be read.</summary>
    /// <param name="path">The file's name, without folder and extension.</param>
    /// <param name="noDetail">Only sizes, counts and objectives.</param>
    /// <param name="loadFromHdd">Below the working folder instead of the game's own resources.</param>
    public static StageFile? Load(string path, bool noDetail, bool loadFromHdd)
    {
        var projectPath = PathOf(path);
        var text = loadFromHdd ? File.ReadAllText(projectPath) : ResourcesEx.LoadText(projectPath);
        if (string.IsNullOrEmpty(text))
        {
            EngineConsole.Error($"잘못된 경로: 텍스트를 불러올 수 없습니다. (경로:{path})");
            return null;
        }
        var file = new StageFile();
        try
        {
            file.Deserialize(text, noDetail);
            GameSystem.FindModule<StageAdjustModule>()?.FixStage(path, file);
            return file;
        }
        catch (Exception e) when (e is JsonException or ArgumentException or FormatException or OverflowException)
        {
            EngineConsole.Error($"File: {path} / {e.Message}\n{e.StackTrace}");
            return null;
        }
    }

    /// <summary>The file of a play, with what the server has changed about a main stage.</summary>
    public static StageFile? Load(StagePlayInfo info, bool noDetail)
    {
        var file = Load(info.StageFileName, noDetail, info.LoadFromHdd);
        if (file != null && info.Kind == StageKind.Main) GameSystem.FindModule<StageAdjustModule>()?.AdjustStage(info.StageNumber, file);
        return file;
    }
}
