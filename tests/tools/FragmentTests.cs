/*
 * Checks how content split over several files is joined into one, for tables, lists and scenes,
 * and which message appears when two fragments clash. Everything happens in memory; the file names
 * only decide the format, the order and the places named in messages.
 */
using System.Text;

namespace Packing.Tests;

public class FragmentTests
{
    /// <summary>
    /// The table keeps one header, gets the missing line break after x,1 and loses its carriage
    /// returns, while the break inside the quotes stays. The date in the list must remain the same
    /// text. The scenes share one root element, and each part is preceded by a mark with its first
    /// line and file.
    /// </summary>
    [Theory]
    [InlineData("T.csv", "ID,A\nTYPE,int\nx,1", "T.b.csv", "ID,A\r\nTYPE,int\r\ny,\"2\n3\"\r\n", "ID,A\nTYPE,int\nx,1\ny,\"2\n3\"\n")]
    [InlineData("L.json", "[{\"id\":\"a\",\"when\":\"2020-01-01T00:00:00Z\"}]", "L.b.json", "[{\"id\":\"b\"}]", "[{\"id\":\"a\",\"when\":\"2020-01-01T00:00:00Z\"},{\"id\":\"b\"}]")]
    [InlineData("S.xml", "<Scene><Node name=\"Root\"/></Scene>", "S.b.xml", "<Scene>\n<Node path=\"Root\"><Node name=\"A\"/></Node></Scene>",
        "<Scene><?part 1 S.xml?><Node name=\"Root\"/><?part 1 S.b.xml?>\n<Node path=\"Root\"><Node name=\"A\"/></Node></Scene>")]
    public void Fragments_follow_the_whole_they_belong_to(string file, string text, string otherFile, string otherText, string joined)
    {
        Assert.Equal(Fragments.WholeOf(file), Fragments.WholeOf(otherFile));
        // The parts are handed over in the wrong order on purpose: the file without a middle name
        // must still come first.
        Assert.Equal(joined, Join((otherFile, otherText), (file, text)));
    }

    [Theory]
    [InlineData("T.a.csv", "ID,A\nTYPE,int\nx,1\nx,2", "T.b.csv", "ID,A\nTYPE,int\ny,2\n\"x\",3", "T.b.csv:4: \"x\" is already in T.a.csv:3")]
    [InlineData("T.a.csv", "ID,A\nTYPE,int", "T.b.csv", "ID,B\nTYPE,int", "T.b.csv:1: the columns differ from those of T.a.csv")]
    [InlineData("L.a.json", "[{\"id\":\"a\"}]", "L.b.json", "[\n{\"id\":\"a\"}]", "L.b.json:2: \"a\" is already in L.a.json:1")]
    [InlineData("S.a.xml", "<Scene><Node path=\"Root\"><Node name=\"A\"/></Node></Scene>", "S.b.xml", "<Scene>\n<Node path=\"Root\">\n<Node name=\"A\"/></Node></Scene>",
        "S.b.xml:3: \"Root/A\" is already in S.a.xml:1")]
    public void What_cannot_be_joined_names_both_files(string file, string text, string otherFile, string otherText, string mistake) =>
        Assert.Equal(mistake, Assert.Throws<ContentException>(() => Join((file, text), (otherFile, otherText))).Message);

    static string Join(params (string File, string Text)[] parts) =>
        Encoding.UTF8.GetString(Fragments.Join(parts.Select(part => new Fragments.Part(part.File, Encoding.UTF8.GetBytes(part.Text)))));
}
