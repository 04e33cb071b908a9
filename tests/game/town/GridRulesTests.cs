namespace Varnok.Tests;

public class GridRulesTests
{
    [Theory]
    [InlineData(0.5f, 0.25f, 1, 0)]
    [InlineData(-0.5f, 1.5f, 2.5f, 3.5f)]
    [InlineData(2, 1, -1, 0)]               // behind the last cell
    [InlineData(0, -0.25f, -0.5f, -0.5f)]   // before the first
    public void Points_of_the_world_lie_on_cells(float x, float y, float cellX, float cellY) =>
        Assert.Equal(new PointF(cellX, cellY), GridMap.TransWorldToCellCoord(new(x, y, 0), new(4, 4)));

    [Theory]
    [InlineData("S...E", "4,0")]
    [InlineData("S../.../..E", "2,2")]
    [InlineData("S#/.E", "0,1 1,1")]                // a way doesn't cut corners
    [InlineData("S#E/...", "0,1 2,1 2,0")]
    [InlineData("S..#/..../#..E", "3,2")]           // an obstacle far to the side is no reason to turn
    [InlineData("S#E", "")]
    public void Ways_are_straight_where_nothing_stands_in_between(string picture, string turns)
    {
        var rows = picture.Split('/');
        var search = new PathSearch(cell => rows.ElementAtOrDefault(cell.y)?.ElementAtOrDefault(cell.x) is '.' or 'S' or 'E');
        var path = search.Find(PlaceOf('S'), PlaceOf('E'));
        Assert.Contains(string.Join(' ', path.Select(point => $"{(int)point.x},{(int)point.y}")), turns.Split('|'));

        PointF PlaceOf(char mark) => rows.Index().Where(row => row.Item.Contains(mark)).Select(row => GridMap.CenterOf(new(row.Item.IndexOf(mark), row.Index))).Single();
    }

    [Theory]
    [InlineData(4, 3, "walker table")]
    [InlineData(2, 5, "walker table")]
    [InlineData(1, 4, "table walker")]
    [InlineData(3, 2, "table walker")]
    [InlineData(2, 3, "table walker")]
    public void People_are_drawn_behind_or_before_a_table(int x, int y, string order)
    {
        var table = new GridMap.TownObjectInfo { Name = "table", MinCell = new(2, 3), MaxCell = new(3, 4) };
        var walker = new GridMap.TownObjectInfo { Name = "walker", MinCell = new(x, y), MaxCell = new(x, y), AncillaryOrder = 10000 };
        foreach (var list in new List<GridMap.TownObjectInfo>[] { [table, walker], [walker, table] })
        {
            GridMap.SortDrawOrder(list);
            Assert.Equal(order, string.Join(' ', list.Select(info => info.Name)));
        }
    }
}
