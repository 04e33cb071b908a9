using Newtonsoft.Json;

namespace Varnok;

/// <summary>The description of a stage, as it is saved in a file.</summary>
public partial class StageFile
{
    public PointI Size;
    public int UsableColorCount;
    public int MaxActionCount;
    public int IcecreamSpawnMax;
    public bool SimpleGravityWave;
    public List<ObjectiveInfo> Objectives = [];

    /// <summary>The cells of the board; all others are blocked.</summary>
    public List<PointI> Cells = [];
    public List<PointI> SpawnCells = [];
    public List<PointI> VentCells = [];
    public List<SpawnInfo> SpawnInfos = [];

    /// <summary>The scenes of the stage; there is at least one after reading.</summary>
    public List<SceneInfo> Scenes = [];

    /// <summary>The directions in which pieces fall, for cells where they don't fall down.</summary>
    public Dictionary<PointI, PointI> Gravity = [];
    public Dictionary<PointI, CellType> CellTypes = [];
    public Dictionary<PointI, SpawnType> SpawnTypes = [];
    public Dictionary<PointI, TileColor> ColorInfo = [];
    public Dictionary<PointI, BombType> BombInfo = [];

    /// <summary>The colour groups of cells, counted from 1.</summary>
    public Dictionary<PointI, int> GroupInfo = [];
    public Dictionary<PointI, int> LevelInfo = [];
    public Dictionary<PointI, PointI> DirectionInfo = [];

    /// <summary>The index of the programme in <see cref="SpawnInfos"/> that each generator follows.</summary>
    public Dictionary<PointI, int> SpawnIndex = [];
    public Dictionary<PointI, MagicianHatInfo> MagicianHatInfos = [];

    /// <summary>The overlays of each cell, in the order of the file.</summary>
    public Dictionary<PointI, List<OverlayTileInfo>> OverlayTiles = [];
    public Dictionary<PointI, List<GimmickInfo>> Gimmicks = [];
    public List<MufflerInfo> Mufflers = [];
    public List<PortalInfo> Portals = [];
    public StageTutorialInfo StageTutorialInfo = new();

    public static bool Exists(string path) => Resources.Exists($"Level/{path}", typeof(TextResource));

    /// <summary>Returns the path of a stage's file. A name that ends with ".json" is a path already.</summary>
    public static string PathOf(string name) => name.EndsWith(".json", StringComparison.Ordinal) ? name : $"Assets/Varnok/Resources/Level/{name}.json";

    /// <summary>Loads a stage; null, with an error in the log, when it doesn't exist or can't be read.</summary>
    /// <param name="path">The name of the file, without folder and extension.</param>
    /// <param name="noDetail">Reads only sizes, numbers and goals.</param>
    /// <param name="loadFromHdd">Reads the file from the disk below the working folder, not from the game's resources.</param>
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

    /// <summary>Loads the file for a game, with the server's changes if it is a main stage.</summary>
    public static StageFile? Load(StagePlayInfo info, bool noDetail)
    {
        var file = Load(info.StageFileName, noDetail, info.LoadFromHdd);
        if (file != null && info.Kind == StageKind.Main) GameSystem.FindModule<StageAdjustModule>()?.AdjustStage(info.StageNumber, file);
        return file;
    }
}
