/*
 * Reads, writes and resets a stage with one set of member calls, which run over a JSON reader, a
 * JSON writer or neither, depending on how the SavedMembers was made. Deserialize, Serialize and
 * Reset each run Head and then Board, and these hand nested records to the static methods below.
 * The order of the calls is the order of the members in the JSON, so a member added or moved here
 * changes reading and writing together.
 */
using Newtonsoft.Json;
using Varnok.Model;

namespace Varnok;

// The part of a stage file that reads and writes it. One list of members, whose order the file must have, serves both.
public partial class StageFile
{
    /// <summary>
    /// With noDetail, reading stops after Head: the rest of the text is neither read nor checked.
    /// Exceptions from bad input reach the caller and leave this object partly filled.
    /// </summary>
    public void Deserialize(string json, bool noDetail)
    {
        // Without this, reading into a used object with noDetail would leave the board of the
        // earlier stage beside the new head.
        Reset();
        // Json.NET would otherwise turn strings that look like dates into date values.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        reader.Read();
        reader.StartObject();
        Head(new(reader));
        if (!noDetail)
        {
            // Continues on the same reader, at the place where Head stopped.
            Board(new(reader));
            reader.EndObject();
        }
        // Also applies with noDetail, when no scenes have been read; the added one has the default
        // Origin.
        if (Scenes.Count == 0) Scenes.Add(new());
    }

    public string Serialize()
    {
        var text = new StringWriter();
        using var writer = new JsonTextWriter(text);
        writer.StartObject();
        Head(new(writer));
        Board(new(writer));
        writer.EndObject();
        return text.ToString();
    }

    /// <summary>
    /// Runs the member lists with neither reader nor writer, so a member added to Head or Board is
    /// covered here too. The collections are not passed by reference and stay the same objects.
    /// </summary>
    public void Reset()
    {
        Head(new());
        Board(new());
    }

    /// <summary>Reads or writes the members that the dialogs before a stage need.</summary>
    void Head(SavedMembers file)
    {
        file.Required("Size", ref Size);
        file.Value("UsableColorCount", ref UsableColorCount);
        file.Value("MaxActionCount", ref MaxActionCount);
        // No field takes this member, so its value is lost when a stage is read and saved again.
        file.Dropped("IcecreamSpawnCount");
        file.Value("IcecreamSpawnMax", ref IcecreamSpawnMax);
        file.Value("SimpleGravityWave", ref SimpleGravityWave);
        file.Records("Objectives", Objectives, Objective, isRequired: true);
    }

    void Board(SavedMembers file)
    {
        file.RequiredList("Cells", Cells);
        file.RequiredList("SpawnCells", SpawnCells);
        file.RequiredList("VentCells", VentCells);
        file.Records("SpawnInfos", SpawnInfos, SpawnProgramme, isRequired: true);
        file.Records("Scenes", Scenes, Scene);
        file.CellMap("Gravity", Gravity, CellForm.Plain);
        file.CellMap("CellTypes", CellTypes, CellForm.Number);
        file.CellMap("SpawnTypes", SpawnTypes, CellForm.Number);
        file.CellMap("ColorInfo", ColorInfo, CellForm.Number);
        file.CellMap("BombInfo", BombInfo, CellForm.Number);
        // The maps with plain integers use Lenient, while those with enumerations use Number.
        file.CellMap("GroupInfo", GroupInfo, CellForm.Lenient);
        file.CellMap("LevelInfo", LevelInfo, CellForm.Lenient);
        file.CellMap("SpawnIndex", SpawnIndex, CellForm.Lenient);
        file.CellMap("MagicianHatInfos", MagicianHatInfos, (file, ref hat) => file.Item(ref hat, MagicianHat), isRequired: false);
        file.CellMap("DirectionInfo", DirectionInfo, CellForm.Plain, isRequired: false);
        file.CellMap("OverlayTiles", OverlayTiles, CellForm.ListOf<OverlayTileInfo>(Overlay));
        // A gimmick is stored as its type alone, so a cell with Dye and Wire holds 1 and 2.
        file.CellMap("Gimmicks", Gimmicks, CellForm.ListOf<GimmickInfo>((file, ref gimmick) => CellForm.Number(file, ref gimmick.Type)));
        file.Records("Mufflers", Mufflers, (file, ref muffler) => file.RequiredList("Cells", muffler.Cells));
        file.Records("Portals", Portals, Portal);
        Tutorial(file);
    }

    void Tutorial(SavedMembers file)
    {
        // The lesson may be missing when reading, so the next property name is checked first.
        // Writing includes it even when it has no steps. Reset has neither reader nor writer and
        // therefore ends in Clear.
        if (file.Writer != null || file.Reader?.IsPropertyName("Tutorial") == true) file.Object("Tutorial", ref StageTutorialInfo, StageTutorialInfo.Members);
        else StageTutorialInfo.Clear();
    }

    static void Objective(SavedMembers file, ref ObjectiveInfo objective)
    {
        // Properties of a record struct can't be passed by reference, so the values go through
        // locals and the record is rebuilt from them.
        var (type, color, value) = objective;
        file.RequiredNumber("ObjectiveType", ref type);
        file.Required("ObjectiveColor", ref color);
        file.Required("ObjectiveValue", ref value);
        objective = new(type, color, value);
    }

    static void Scene(SavedMembers file, ref SceneInfo scene) => file.Required("Origin", ref scene.Origin);

    static void SpawnProgramme(SavedMembers file, ref SpawnInfo spawn)
    {
        file.Required("Id", ref spawn.Id);
        file.Required("UseProbability", ref spawn.UseProbability);
        file.Records("Elements", spawn.Elements, (file, ref element) =>
        {
            file.RequiredNumber("SpawnTile", ref element.SpawnTile);
            file.Required("Value", ref element.Value);
        }, isRequired: true);
        file.Required("Length", ref spawn.Length);
        file.Required("Loop", ref spawn.Loop);
        file.Required("SpriteName", ref spawn.SpriteName);
    }

    static void MagicianHat(SavedMembers file, ref MagicianHatInfo hat) => file.Records("SummonGroups", hat.SummonGroups, SummonGroup, isRequired: true);

    static void SummonGroup(SavedMembers file, ref SummonGroup group)
    {
        file.Records("Elements", group.Elements, (file, ref element) =>
        {
            file.RequiredNumber("Type", ref element.Type);
            file.Required("Level", ref element.Level);
        }, isRequired: true);
        file.RequiredList("Cells", group.Cells);
        file.Required("Count", ref group.Count);
    }

    static void Portal(SavedMembers file, ref PortalInfo portal)
    {
        file.Required("In", ref portal.In);
        file.Required("Out", ref portal.Out);
    }

    /// <summary>Reads or writes an overlay as two numbers in a row, without names.</summary>
    static void Overlay(SavedMembers file, ref OverlayTileInfo overlay)
    {
        // The type must come before the level: a Box of level 3 is 4, then 3.
        CellForm.Number(file, ref overlay.Type);
        CellForm.Lenient(file, ref overlay.Level);
    }
}
