using Newtonsoft.Json;

namespace Workbench;

/// <summary>A map as its author writes it, with what stands on which cell. See docs/town/maps.md.</summary>
sealed record MapLayout(int XLength, int YLength, MapLayout.View Camera, MapLayout.Border ScreenBorder, MapLayout.Item[] Objects, MapLayout.Person[] Characters)
{
    const float CAMERA_DEPTH = -10;

    /// <summary>When an object is shown: those marked always or old from the beginning, new ones once a scene shows them.</summary>
    public enum ItemState { Always, Old, New }

    public sealed record View(float[] Position, float OrthographicSize);

    public sealed record Border(float[] Position, float[] Size);

    public sealed record Item(
        string Name, string Sprite, TownViewType Layer, int[] Cell, int[] Size, ItemState State, bool IsMovable,
        int AncillaryOrder, float[]? Offset, string? Portal, TownPortalModule.IndicatorType Arrow);

    /// <summary>A person, who stands in the middle of a cell or at a position with fractions.</summary>
    public sealed record Person(string Name, int[]? Cell, float[]? Position, bool Flip);

    /// <summary>Reads a layout. Throws at unknown keys, as these are typing errors.</summary>
    public static MapLayout Read(string file) =>
        JsonConvert.DeserializeObject<MapLayout>(File.ReadAllText(file), new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error })!;

    /// <summary>Adds everything to a map. The editor computes places, walkable cells and drawing order.</summary>
    public TownWorld Fill(TownWorld world)
    {
        world.MainCameraInfo = new(new(new Vector2(Camera.Position), CAMERA_DEPTH), Quaternion.Identity, Camera.OrthographicSize);
        world.ScreenBorderInfo = new(new(new Vector2(ScreenBorder.Position), 0), new(ScreenBorder.Size));
        world.GridMapInfo = new(XLength, YLength, []);
        foreach (var item in Objects)
            world.SpritesOf(item.Layer).Add(new(world.Atlases)
            {
                Name = item.Name,
                ResourceName = item.Sprite,
                IsActive = item.State != ItemState.New,
                IsMovable = item.IsMovable,

                // Set here, since the editor doesn't move what lies outside of the grid.
                Position = GridMap.TransCellToWorldCoord(new(PointOf(item.Cell))) + new Vector3(item.Offset == null ? Vector2.Zero : new(item.Offset), 0),
                Bottom = PointOf(item.Cell),
                Size = PointOf(item.Size),
                Offset = item.Offset == null ? Vector2.Zero : new(item.Offset),
                AncillaryOrder = item.AncillaryOrder,
                ConnectedMap = item.Portal,
                IndicatorType = item.Arrow,
            });
        foreach (var person in Characters)
        {
            var place = person.Position == null ? GridMap.CenterOf(PointOf(person.Cell!)) : new(new Vector2(person.Position));
            world.CharacterList.Add(new() { Name = person.Name, FlipX = person.Flip, Position = GridMap.TransCellToWorldCoord(place) });
        }
        return world;
    }

    static PointI PointOf(int[] pair) => new(pair[0], pair[1]);
}
