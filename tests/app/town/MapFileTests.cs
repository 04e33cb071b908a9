/*
 * Holds the shipped maps against the layouts they are made from, and tests what TownStorage
 * refuses to read and what MapCheck complains about. Each test case gets its own engine host and
 * editor. Converted, saved and altered maps go to Copy in the test's folder, so the shipped files
 * are only read.
 */
namespace Tessaly.Tests;

public sealed class MapFileTests : GameFixture
{
    static readonly string project = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../.."));

    readonly EngineHost host;
    readonly TownEditorManager editor;

    public MapFileTests()
    {
        host = new EngineHost(Launch.GameOptions(["--headless", "--data", Folder]));
        editor = MakeMaps.OpenEditor(host);
    }

    string Copy => Path.Combine(Folder, "map.json");

    [Fact]
    public void The_maps_are_what_their_layouts_make_and_survive_the_editor()
    {
        foreach (var map in GameDB.RegionTable.Rows.SelectMany(region => region.Maps))
        {
            var shipped = File.ReadAllText(MapFile(map));
            Assert.True(MakeMaps.Convert(editor, Path.Combine(project, MakeMaps.Layouts, map + ".json"), Copy));
            Assert.True(shipped == File.ReadAllText(Copy), $"{map} is out of date: ./run --make-maps");
            // Copy now gets what the editor saves after loading the shipped map, so anything lost
            // on the way shows as a difference.
            Assert.True(editor.LoadFromJson(MapFile(map)) && editor.SaveToJson(Copy));
            Assert.Equal(shipped, File.ReadAllText(Copy));
        }
    }

    /// <summary>
    /// A missing ChildTemplateInfos and an unknown IndicatorType are forgiven. A missing FlipY, an
    /// unknown property, an enormous length and a file cut short are not.
    /// </summary>
    [Theory]
    [InlineData("\"ChildTemplateInfos\":[],", "", true)]
    [InlineData("\"IndicatorType\":\"Bottom\"", "\"IndicatorType\":\"Sideways\"", true)]
    [InlineData("\"FlipY\":false,", "", false)]
    [InlineData("\"UnderProp\":[", "\"Extra\":1,\"UnderProp\":[", false)]
    [InlineData("\"XLength\":6", "\"XLength\":2000000000", false)]
    [InlineData("}]}", "", false)]
    public void The_reader_forgives_only_what_is_optional(string part, string replacement, bool isRead)
    {
        // Replace needs the exact compact text of the file and changes nothing when the part does
        // not occur in it.
        File.WriteAllText(Copy, File.ReadAllText(MapFile("ZirizAttic")).Replace(part, replacement));
        Assert.Equal(isRead, TownStorage.Load(Copy, new([])));
        if (!isRead) Problems.Expect("TownStorage load FAILED.");
    }

    [Theory]
    [InlineData("ZirizHouse/attic_hatch", "ZirizHouse/trapdoor", "trapdoor, which is missing")]
    [InlineData("\"Name\":\"vudivu\"", "\"Name\":\"ziriz\"", "twice")]
    [InlineData("\"ConnectedMap\":\"ZirizHouse\"", "\"ConnectedMap\":\"Showroom\"", "ConnectedMap names Showroom")]
    [InlineData("\"Name\":\"vudivu\"", "\"Name\":\"nobody\"", "nobody, which is missing")]
    [InlineData("\"IsMovable\":true,\"Size\":{\"X\":1,\"Y\":1}", "\"IsMovable\":false,\"Size\":{\"X\":3,\"Y\":3}", "attic_hatch blocks")]
    public void The_check_names_what_is_wrong_with_a_map(string part, string replacement, string complaint)
    {
        File.WriteAllText(Copy, File.ReadAllText(MapFile("ZirizAttic")).Replace(part, replacement));
        var world = new TownWorld([]);
        // These maps are well-formed, so loading must succeed and leave the mistake for MapCheck
        // to find.
        Assert.True(TownStorage.Load(Copy, world));
        var problems = new TableProblems(Folder);
        MapCheck.Check(problems, GameDB.RegionTable.Find("ZirizHouse")!, "ZirizAttic", world);
        Assert.Contains(problems.Found, line => line.Contains(complaint));
    }

    protected override void Stop()
    {
        // The editor was opened on the host, so its turn comes while the host still lives.
        editor.InitializeSceneObjects();
        host.Dispose();
    }

    static string MapFile(string map) => Path.Combine(project, MakeMaps.Maps, map + ".json");
}
