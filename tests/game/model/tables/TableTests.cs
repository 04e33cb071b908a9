/*
 * Checks how CSV tables become the rows of GameDB, and what a wrong head or cell does to the
 * loading. Each test describes its tables to a DataContent, calls Load and then asks the static
 * tables. File takes the whole text, with the line of names and the line of types, while Rows is
 * given the names and rows alone. xUnit makes a new instance for each test, so the content is
 * fresh and is disposed after it.
 */
namespace Varnok.Tests;

public sealed class TableTests : IDisposable
{
    readonly DataContent content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Columns_are_found_by_name_and_cells_read_by_type()
    {
        content.File("Stage",
            "ID,Note,Specialty,File,Group,StageNumber,TutorialGimmick",
            "TYPE,string,Enum.Varnok.StageSpecialty,string,string,int,string",
            " S1,for us,difficultlevel|InfinityHammer,Main/001, Main ,1,\"ice, thin\"");
        content.File("QuestGroup",
            "ID,ChapterNum,EpisodeNum,EntryStartTime,EntryEndTime,CountryCode,LastQosnDigit",
            "TYPE,int,int,DateTime(UTC),DateTime(UTC),List<string>,List<string>",
            "winter,1,2,2026-12-01 06:00,soon,KR| US||FR,");
        Assert.True(content.Load());

        var stage = GameDB.FindStage(1, "Main")!;
        // The id keeps its leading space, while the group " Main " was found as "Main". Quotes
        // keep the comma inside one cell.
        Assert.Equal((" S1", "Main/001", "ice, thin"), (stage.Id, stage.File, stage.TutorialGimmick));
        Assert.Equal(StageSpecialty.DifficultLevel | StageSpecialty.InfinityHammer, stage.Specialty);
        Assert.True(GameDB.IsDifficultStage(stage));
        Assert.Null(GameDB.FindStage(1, "main"));
        content.Problems.Expect("Cannot find stage");

        var group = GameDB.QuestGroupTable["winter"]!;
        Assert.Equal(new DateTime(2026, 12, 1, 6, 0, 0, DateTimeKind.Utc), group.EntryStartTime);
        // A date that can't be read is reported and becomes MinValue, and the table still loads.
        Assert.Equal(DateTime.MinValue, group.EntryEndTime);
        // Parts of a list are trimmed, and the empty one between the two bars is left out.
        Assert.Equal(["KR", "US", "FR"], group.CountryCode);
        content.Problems.Expect("DateTime parsing failed: soon");
    }

    [Fact]
    public void One_table_with_a_wrong_head_fails_the_start_and_the_others_load_all_the_same()
    {
        // The type is written "Int" where "int" is due, which is enough to refuse the whole table.
        content.File("Stage", "ID,StageNumber,File,Group,TutorialGimmick,Specialty", "TYPE,Int,string,string,string,Enum.Varnok.StageSpecialty", "S1,1,,,,");
        content.Rows("DailyReward", "Table,DayNumber", "New_1,New,1");
        Assert.False(content.Load());
        Assert.Equal((0, 1), (GameDB.StageTable.Count, GameDB.DailyRewardTable.Count));
        content.Problems.Expect("CSV Format Invalid: CSV/Stage/Stage");
    }

    [Fact]
    public void A_cell_that_holds_no_number_is_named()
    {
        content.Rows("Difficulty", "From", "Tier0,many");
        // Unlike a wrong head or date, a wrong number throws out of Load. The message names table,
        // row and column so that the cell can be found.
        var problem = Assert.Throws<FormatException>(() => content.Load());
        Assert.Contains("CSV/Difficulty/Difficulty, row Tier0: From", problem.Message);
    }

    [Fact]
    public void A_later_row_replaces_the_rewards_of_its_day()
    {
        content.Rows("DailyReward", "Table,DayNumber,Eraser,InfiniteHeart,Costume", "a,New,1,2,30,", "b,New,2,0,0,Jacket/ziriz/coat", "c,C,1,1,0,", "d,C,1,0,0,");
        Assert.True(content.Load());
        Assert.Equal([(ServerItemType.Eraser, 2), (ServerItemType.InfiniteHeart, 30)], GameDB.GetFirstDailyRewardItems(1)!.Select(pair => (pair.Key, pair.Value.IntArg)));
        Assert.Equal("Jacket/ziriz/coat", Assert.Single(GameDB.GetFirstDailyRewardItems(2)!).Value.StringArg);
        // Row d has the same table and day as c and replaces it. Its zeros give no rewards, so the
        // result is empty; a day without a row gives null instead.
        Assert.Empty(GameDB.GetBasicDailyRewardItems(BasicDailyRewardTable.C, 1)!);
        Assert.Null(GameDB.GetFirstDailyRewardItems(3));
    }
}
