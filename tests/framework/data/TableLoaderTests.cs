/*
 * Checks a loader that turns CSV text into typed rows, from cutting a line into cells to reading
 * numbers, vectors, flags and times. PetTable passes the wanted columns, their expected types and
 * a function that builds a row from the cells. Structural errors make loading return false and
 * leave a log line, while an unreadable number throws.
 */
using static Quorin.Tests.Cultures;

namespace Quorin.Tests;

public sealed class TableLoaderTests() : GameOverContent(
    ("CSV/Pets/Pets.csv", "ID,Note,Age,Traits\r\nTYPE,string,int,Enum.Traits\r\n\r\ncat,\"soft, warm\",3,Wild|small\r\ndog\r\ncat,again,4,"),
    ("CSV/Odd/Odd.csv", "ID,Age\nTYPE,int\ncat,three"))
{
    [Flags]
    public enum Traits { Wild = 1, Small = 2 }

    record Pet(string Id, string Age, Traits Traits, string Note);

    class PetTable : TableLoader<Pet>
    {
        /// <summary>
        /// The cells come in the order asked for here, not in the file's: Note is the second column
        /// there but cells[3] here.
        /// </summary>
        public bool Load(string types) => LoadRows("CSV/Pets/Pets", "ID,Age,Traits,Note", types, cells => new(cells[0], cells[1], ReadEnum<Traits>(cells[2]), cells[3]));
        public bool LoadOdd() => LoadRows("CSV/Odd/Odd", "ID,Age", "TYPE,int", cells => new(cells[0], ReadInt(cells[1]).ToString(), default, ""));
    }

    readonly PetTable table = new();

    [Fact]
    public void Columns_are_found_by_name_and_short_lines_end_in_empty_cells()
    {
        Assert.True(table.Load("TYPE,int,Enum.Traits,string"));
        // The repeated cat is logged but keeps its row, and Find returns the first of the two. An
        // empty Traits cell reads as 0.
        Assert.Equal([new("cat", "3", Traits.Wild | Traits.Small, "soft, warm"), new("dog", "", 0, ""), new("cat", "4", 0, "again")], table.Rows);
        Assert.Same(table.Rows[0], table.Find("cat"));
        Assert.Null(table["cow"]);
        Assert.Contains("PetTable.LoadCSV(): Id Conflict: cat", Lines);
    }

    [Fact]
    public void A_column_of_another_type_refuses_the_file()
    {
        Assert.False(table.Load("TYPE,float,Enum.Traits,string"));
        Assert.Equal("TableLoaderBase.LoadCSV(): CSV Format Invalid: CSV/Pets/Pets", Lines.Last());
    }

    [Fact]
    public void A_bad_number_names_its_row() => Assert.Contains("CSV/Odd/Odd, row cat", Assert.Throws<FormatException>(() => table.LoadOdd()).Message);

    [Theory]
    [InlineData("a,\"b,c\",d", "a|b,c|d")]
    [InlineData(",,", "||")]
    [InlineData(@"a\,b,c", @"a\,b|c|-")]
    [InlineData("""
        "x\""y",z
        """, """
        x\"y|z|-
        """)]
    [InlineData("""
        a\"b,c",d
        """, """
        a\"b|c",d|-
        """)]
    [InlineData("\",\",a,b,c", ",|a|b")]
    public void Lines_are_cut_into_cells(string line, string cells) => Everywhere(() =>
    {
        // A dash that survives marks a cell that was never written. Cells beyond the array's
        // length are dropped, such as the c of the last case.
        string[] values = ["-", "-", "-"];
        TableLoader.ParseLine(line, values);
        Assert.Equal(cells, string.Join('|', values));
    });

    [Fact]
    public void Numbers_have_a_point() => Everywhere(() =>
    {
        // ReadVector2 skips the empty part and ignores the surplus 9, but too few parts throw.
        Assert.Equal((1.5f, new Vector2(0.5f, -2), new Vector3(1, 2, 3)), (TableLoader.ReadFloat("1.5"), TableLoader.ReadVector2("0.5||-2|9"), TableLoader.ReadVector3("1|2|3")));
        Assert.Throws<FormatException>(() => TableLoader.ReadVector3("1|2"));
    });

    /// <summary>
    /// A time without an offset counts as UTC, and 03:04:05+02:00 becomes 01:04:05. Unreadable text
    /// gives the smallest DateTime, without the Z.
    /// </summary>
    [Theory]
    [InlineData("2026-01-02 03:04:05", "2026-01-02T03:04:05.0000000Z")]
    [InlineData("2026-01-02T03:04:05+02:00", "2026-01-02T01:04:05.0000000Z")]
    [InlineData("01/02/2026", "2026-01-02T00:00:00.0000000Z")]
    [InlineData("soon", "0001-01-01T00:00:00.0000000")]
    public void Times_are_utc(string cell, string time) => Everywhere(() => Assert.Equal(time, TableLoader.ReadDateTimeUtc(cell).ToString("O")));
}
