/*
 * Tests the table check from both sides: the shipped tables must give no problem, and tables with
 * planted faults must give problems that name the file, the line and the row. xUnit makes a new
 * instance for each test, so the folder and the options are not shared, and the content folder
 * that one test adds doesn't reach the other.
 */
using Tessaly.Checks;

namespace Tessaly.Tests;

public sealed class TableCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;
    readonly HostOptions options;

    public TableCheckTests()
    {
        options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, PersistentFolder = folder };
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Every_row_of_the_shipped_tables_finds_what_it_names() => Assert.Empty(CheckTables.Problems(options, ""));

    [Fact]
    public void What_is_missing_or_doubled_is_named_with_its_line()
    {
        Write("CSV/ClearReward/ClearReward.csv", """
            ID,ChapterNum,EpisodeNum,Coin,Item
            TYPE,int,int,int,List<string>
            first,1,1,100,Eraser
            first,9,1,100,Star_2
            """);
        Write("CSV/Region/Region.extra.csv", """
            ID,IconName,Maps,WorldMapVisible,IconOffsetX,IconOffsetY,TouchMinX,TouchMinY,TouchMaxX,TouchMaxY,BgmName,StageBgName
            TYPE,string,List<string>,bool,float,float,float,float,float,float,string,string
            Moon,region_Moon,,False,0,0,0,0,0,0,,
            """);
        options.ContentFolders.Add(folder);
        var problems = CheckTables.Problems(options, folder);
        Assert.Contains(Path.Combine(folder, "CSV/ClearReward/ClearReward.csv") + "(4): first: the id is there twice", problems);
        Assert.Contains(Path.Combine(folder, "CSV/Region/Region.extra.csv") + "(3): Moon: IconName names region_Moon, which is missing", problems);
        Assert.Contains(problems, problem => problem.Contains("its episode has no quests"));
        Assert.Contains(problems, problem => problem.Contains("StartRegionId names ZirizHouse"));
    }

    void Write(string file, string text)
    {
        var path = Path.Combine(folder, file);
        // WriteAllText doesn't create folders, so the nested ones must exist before it runs.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
