namespace Varnok.Tests;

public class BoardLayoutTests
{
    [Theory]
    [InlineData("#", 4, 4, 0)]
    // Where two cells meet, the rim has one more side above and one below.
    [InlineData("##", 8, 4, 0)]
    // The rim has an inner corner only at the missing cell.
    [InlineData("#./##", 10, 5, 1)]
    // A hole has four inner corners; a gap between two separate parts has none.
    [InlineData("###/#.#/###", 24, 4, 4)]
    [InlineData("#.#", 8, 8, 0)]
    [InlineData(".#./###/.#.", 12, 8, 4)]
    public void The_rim_follows_the_shape(string drawing, int sides, int outerCorners, int innerCorners)
    {
        var rows = drawing.Split('/');
        var size = new PointI(rows[0].Length, rows.Length);
        var parts = BoardLayout.Parts(size, cell => Coordinates.IsInside(size, cell) && rows[cell.y][cell.x] == '#').ToList();
        Assert.Equal(
            (sides, outerCorners, innerCorners, drawing.Count(c => c == '#')),
            (Count("BoardSide"), Count("BoardCornerOut"), Count("BoardCornerIn"), Count("Cell")));
        Assert.Equal(parts.Count, parts.Distinct().Count());

        int Count(string kind) => parts.Count(part => part.Template.StartsWith(kind, StringComparison.Ordinal));
    }
}
