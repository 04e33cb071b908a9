namespace Varnok;

/// <summary>
/// Converts between cells, the world and the screen. Cells count to the right and down, the world to the right and up; the position of
/// a cell is its centre.
/// </summary>
public static class Coordinates
{
    public const float PIXEL_PER_UNIT = 100;
    public const float CELL_PIXEL_SIZE = 128;
    public const float CELL_SIZE = CELL_PIXEL_SIZE / PIXEL_PER_UNIT;
    public const float CELL_SIZE_HALF = CELL_SIZE / 2;

    /// <summary>Width of a scene, the part of a stage that is played at a time, in cells.</summary>
    public const int SCENE_WIDTH = 11;
    public const int SCENE_HEIGHT = 9;

    /// <summary>What searches return when they find no cell.</summary>
    public static readonly PointI INVALID_CELL = new(-100, -100);

    public static readonly PointI SceneSize = new(SCENE_WIDTH, SCENE_HEIGHT);

    /// <summary>The steps to the four neighbours of a cell, clockwise from the top.</summary>
    public static readonly PointI[] Sides = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];

    public static IEnumerable<PointI> GetNeighbours(PointI cell) => Sides.Select(side => cell + side);

    /// <summary>Returns the degrees by which to turn a picture drawn for one direction on the grid, so that it shows another.</summary>
    public static float GetAngle(PointI drawn, PointI shown) => float.RadiansToDegrees(MathF.Atan2(drawn.y, drawn.x) - MathF.Atan2(shown.y, shown.x));

    public static Vector3 CellToWorld(PointI cell, float z = 0) => new(cell.x * CELL_SIZE, -cell.y * CELL_SIZE, z);
    public static Vector3 CellToWorld(Vector3 cell, float z = 0) => new(cell.X * CELL_SIZE, -cell.Y * CELL_SIZE, z);
    public static Vector3 CellToWorld(Vector2 cell, float z = 0) => new(cell.X * CELL_SIZE, -cell.Y * CELL_SIZE, z);

    public static PointI WorldToCell(Vector3 pos) => RoundToCell(WorldToCellPos(pos));

    /// <summary>Converts a world position to cells, with fractions.</summary>
    public static Vector2 WorldToCellPos(Vector3 pos) => new(pos.X / CELL_SIZE, -pos.Y / CELL_SIZE);

    /// <summary>Returns the nearest cell; exact halves go to the even one.</summary>
    public static PointI RoundToCell(Vector2 pos) => new((int)MathF.Round(pos.X), (int)MathF.Round(pos.Y));

    public static PointI ScreenToCell(Vector2 pos, Camera camera2D) => WorldToCell(camera2D.ScreenToWorld(new(pos, 0)));
    public static Vector2 ScreenToCellPos(Vector2 pos, Camera camera2D) => WorldToCellPos(camera2D.ScreenToWorld(new(pos, 0)));

    /// <summary>Returns the world position at which the interface, with its own camera, covers the cell.</summary>
    public static Vector3 CellToUIWorld(PointI cell, Camera camera2D, Camera cameraUI, float z = 0) =>
        cameraUI.ScreenToWorld(camera2D.WorldToScreen(CellToWorld(cell, z)));

    public static void SetCell(Transform tr, PointI cell, float z = 0) => tr.LocalPosition = CellToWorld(cell, z);
    public static void SetCellPos(Transform tr, Vector2 cell, float z = 0) => tr.LocalPosition = CellToWorld(cell, z);
    public static PointI GetCell(Transform tr) => WorldToCell(tr.LocalPosition);
    public static Vector2 GetCellPos(Transform tr) => WorldToCellPos(tr.LocalPosition);

    /// <param name="p">The size of the area, which begins at 0, 0.</param>
    public static bool IsInside(PointI p, PointI point) => IsInside(p, PointI.Zero, point);

    /// <param name="p">The bottom right corner of the area, which itself lies just outside.</param>
    public static bool IsInside(PointI p, PointI origin, PointI point) =>
        origin.x <= point.x && point.x < p.x && origin.y <= point.y && point.y < p.y;
}
