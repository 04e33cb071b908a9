/*
 * Fixes which renderers on the board cover which, as numbers that the extension method casts
 * straight into the renderer's sorting order. Only their relation matters: Tile_2 at 13 covers
 * Tile at 11 but stays beneath OverlayGroup1 at 16.
 */
namespace Varnok;

/// <summary>The drawing order on the board: a higher value covers a lower one.</summary>
public enum StageSortingOrder
{
    Plate = -20,
    Board = -17,
    Cell = -14,
    Dye = -7,
    Wire = -3,
    Highlight = -1,
    PortalBack = 5,
    Tile = 11,
    Tile_1 = 12,
    Tile_2 = 13,
    OverlayGroup1 = 16,
    OverlayGroup1_1 = 17,
    OverlayGroup1_2 = 18,
    OverlayGroup2 = 21,
    OverlayGroup2_1 = 22,
    OverlayGroup2_2 = 23,
    OverlayGroup3 = 26,
    OverlayGroup3_1 = 27,
    OverlayGroup3_2 = 28,
    PortalFront = 35,
    Muffler = 40,
    SwapTile = 45,
    Vent = 48,
    Frame = 50,
    Generator = 52,
    Fragment = 81,
    HitByNewClear = 96,
    Focusing = 99,
    Cover = 100,
}

public static class StageSortingOrderEx
{
    /// <summary>
    /// Needs no lookup table, so changing an enum value directly changes what is drawn on top.
    /// </summary>
    public static void SetSortingOrder(this Renderer renderer, StageSortingOrder value) => renderer.SortingOrder = (int)value;
}
