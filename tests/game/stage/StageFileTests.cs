namespace Varnok.Tests;

public sealed class StageFileTests
{
    // The shortest valid file.
    const string BARE = """
        {"Size":{"x":3,"y":2},"Objectives":[],"Cells":[{"x":0,"y":1}],"SpawnCells":[],"VentCells":[],"SpawnInfos":[],"Gravity":[],
        "CellTypes":[],"SpawnTypes":[],"ColorInfo":[],"BombInfo":[],"GroupInfo":[],"LevelInfo":[],"SpawnIndex":[],"OverlayTiles":[],"Gimmicks":[]}
        """;

    static StageFile Read(string json)
    {
        var file = new StageFile();
        file.Deserialize(json, false);
        return file;
    }

    [Fact]
    public void What_is_written_is_read_again()
    {
        var file = StageFile.NewFile();
        file.Scenes.Add(new() { Origin = new(12, 0) });
        file.Objectives.Add(new(ObjectiveType.Color, (int)TileColor.Blue, 30));
        file.SetTileColor(new(1, 2), TileColor.Cyan);
        file.SetTile(new(3, 3), CellType.Iron, PointI.Left, 0);
        file.SetGravity(new(2, 3), PointI.Right);
        file.AddOverlayTile(new(4, 4), OverlayTileType.Box, 3);
        file.AddOverlayTile(new(4, 4), OverlayTileType.Ice, 1);
        file.AddGimmick(new(5, 5), GimmickType.Dye);
        file.Mufflers.Add(new() { Cells = [new(6, 6), new(6, 7)] });
        file.Portals.Add(new() { In = new(0, 8), Out = new(1, 0) });
        file.MagicianHatInfos[new(7, 7)] = new() { SummonGroups = [new() { Count = 2, Cells = [new(0, 0)], Elements = [new() { Type = SummonType.Cube, Level = 1 }] }] };
        file.StageTutorialInfo.Actions.Add(new() { Condition = TutorialClearCondition.UseHammer, TextBoxes = [new("tutorial_hammer", new(7, 1.5f), new(2, 0))] });

        var text = file.Serialize();
        var read = Read(text);

        Assert.Equal(text, read.Serialize());
        Assert.Equal((PointI.Right, TileColor.Cyan, PointI.Left), (read.GetGravity(new(2, 3)), read.ColorInfo[new(1, 2)], read.DirectionInfo[new(3, 3)]));
        Assert.Equal([(OverlayTileType.Box, 3), (OverlayTileType.Ice, 1)], read.OverlayTiles[new(4, 4)].Select(overlay => (overlay.Type, overlay.Level)));
        Assert.Equal(new("tutorial_hammer", new(7, 1.5f), new(2, 0)), read.StageTutorialInfo.Actions[0].TextBoxes[0]);
    }

    [Fact]
    public void A_bare_file_has_one_scene_and_no_colours()
    {
        var file = Read(BARE);
        Assert.Equal((0, 0, 1, PointI.Zero), (file.UsableColorCount, file.MaxActionCount, file.Scenes.Count, file.Scenes[0].Origin));
    }

    [Theory]
    [InlineData("\"Objectives\":[]", "\"MaxActionCount\":\"12\",\"IcecreamSpawnCount\":{\"a\":1},\"Objectives\":[]")]   // another type, and a member of old files
    [InlineData("\"LevelInfo\":[]", "\"LevelInfo\":[{\"x\":0,\"y\":1},\"2\"]")]                                          // a number in quotes
    public void Files_of_other_hands_are_read(string part, string other) => Assert.Equal(0, Read(BARE.Replace(part, other)).MaxActionCount);

    [Theory]
    [InlineData("\"Gravity\":[]", "\"Gravity\":[{\"x\":0,\"y\":1}]")]                    // half a pair
    [InlineData("\"VentCells\":[],", "")]                                               // a member is missing
    [InlineData("\"VentCells\":[]", "\"VentCells\":[],\"IcecreamSpawnCount\":1")]       // in the wrong place
    [InlineData("\"Gimmicks\":[]", "\"Gimmicks\":[],\"Tutorial\":{\"ClearedStageId\":[],\"Actions\":[{\"Id\":\"1\"}]}")]
    [InlineData("\"CellTypes\":[]", "\"CellTypes\":[{\"x\":0,\"y\":1},1,{\"x\":0,\"y\":1},2]")]
    public void Broken_files_are_refused(string part, string broken) => Assert.ThrowsAny<Exception>(() => Read(BARE.Replace(part, broken)));

    [Fact]
    public void The_head_can_be_read_alone()
    {
        var file = new StageFile();
        file.Deserialize("""{"Size":{"x":3,"y":2},"UsableColorCount":4,"Objectives":[{"ObjectiveType":14,"ObjectiveColor":0,"ObjectiveValue":9}],"Cells":oops""", true);
        Assert.Equal((4, new ObjectiveInfo(ObjectiveType.Ice, 0, 9)), (file.UsableColorCount, file.Objectives[0]));
    }
}
