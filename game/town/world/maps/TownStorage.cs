/*
 * Turns a TownWorld into JSON text and back, in one forward pass each way. Load and Save handle
 * the file, and Read and Write walk the map in the same sequence: camera, screen border, grid, the
 * layers of pictures, then the characters. The helpers share no state but the reader or writer
 * passed to them, and each continues where the last one stopped. So a member that is added, moved
 * or renamed on one side needs the same change at the same place on the other.
 */
using Newtonsoft.Json;

namespace Varnok;

/// <summary>Reads and writes map files. Their members have a fixed order, and floats are always written with a fraction.</summary>
public static class TownStorage
{
    /// <summary>
    /// Stands in only when a file has no OrthographicSize; a size in the file, even 0, is taken as
    /// it is.
    /// </summary>
    const float DEFAULT_CAMERA_SIZE = 3;

    /// <summary>The most cells on a side of a map, far more than any room has. A damaged file mustn't ask for gigabytes of cells.</summary>
    const int MAX_GRID_LENGTH = 1000;

    /// <summary>Reads a map file. Returns false when that fails; the map is then only partly filled and can't be used.</summary>
    public static bool Load(string filePath, TownWorld? townWorld)
    {
        // A null map is refused quietly, before the file is touched; the failures caught below are
        // logged.
        if (townWorld == null) return false;
        try
        {
            // A missing file and an empty one end up in the same handler as malformed JSON, so the
            // caller sees one kind of failure.
            if (ResourcesEx.LoadText(filePath) is not { Length: > 0 } text) throw new JsonException("It is missing or empty.");
            using var reader = new JsonTextReader(new StringReader(text));
            // A new reader stands before the first token. This step puts it on the opening brace,
            // which Read expects.
            reader.Read();
            Read(reader, townWorld);
            return true;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException or OverflowException)
        {
            EngineConsole.Error($"TownStorage load FAILED. {filePath}: {e.Message}");
            return false;
        }
    }

    public static bool Save(string filePath, TownWorld townWorld)
    {
        using var text = new StringWriter();
        // The inner using closes the writer before the text is taken. The whole map is built in
        // memory first, so an exception in Write leaves an existing file as it was.
        using (var writer = new JsonTextWriter(text)) Write(writer, townWorld);
        if (!ResourcesEx.SaveTextFile(filePath, text.ToString())) return false;
        EngineConsole.Info("Export successful!");
        return true;
    }

    static void Read(JsonReader r, TownWorld world)
    {
        r.StartObject();
        r.StartObjectProperty("Camera");
        // C# evaluates arguments from left to right, so these calls read the members in the file's
        // order. Swapping them would change the format, not only the style.
        world.MainCameraInfo = new(
            Optional(r, "Position", Vector3.Zero), Optional(r, "Rotation", Quaternion.Identity), Optional(r, "OrthographicSize", DEFAULT_CAMERA_SIZE));
        r.EndObject();

        r.StartObjectProperty("ScreenBorder");
        world.ScreenBorderInfo = new(Optional(r, "Position", Vector3.Zero), Optional(r, "Size", Vector2.One));
        r.EndObject();

        r.StartObjectProperty("GridMap");
        world.GridMapInfo = new(ReadLength(r, "XLength"), ReadLength(r, "YLength"), []);
        // Fills the list that was just put into GridMapInfo. ApplyGridMapInfo pairs it with the
        // cells by index, so a grid of 4 by 3 needs 12 values.
        r.Property("CellInfo", world.GridMapInfo.CellInfo);
        r.EndObject();

        // The names of the enum's values are the keys in the file, so renaming a layer makes
        // existing maps unreadable. SpritesOf returns the map's own list, which ReadList fills in
        // place.
        foreach (var layer in TownWorld.SPRITE_LAYERS) ReadList(r, layer.ToString(), world.SpritesOf(layer), () => ReadSprite(r, world));
        ReadList(r, nameof(TownViewType.Character), world.CharacterList, () => ReadCharacter(r));
        r.EndObject();
    }

    /// <summary>
    /// A missing length counts as 0, and both limits are allowed: 0 and 1000 pass, while -1 and
    /// 1001 throw the exception that Load turns into false.
    /// </summary>
    static int ReadLength(JsonReader r, string key) =>
        Optional(r, key, 0) is >= 0 and <= MAX_GRID_LENGTH and var length ? length : throw new JsonException($"{key} is out of range.");

    static TownSprite ReadSprite(JsonReader r, TownWorld world)
    {
        // The sprite gets the map's dictionary of atlases, so all sprites share what is loaded. No
        // atlas is loaded here; that waits until CreateObject asks for a picture.
        var sprite = new TownSprite(world.Atlases) { Name = Required<string>(r, "Name") ?? "" };
        r.Property("ResourceName", out sprite.ResourceName);
        r.Property("SortingLayer", out sprite.SortingLayer);
        r.Property("SortingOrder", out sprite.SortingOrder);
        r.Property("SpriteSortingOrder", out sprite.SpriteSortingOrder);
        r.Property("FlipX", out sprite.FlipX);
        r.Property("FlipY", out sprite.FlipY);
        r.Property("IsActive", out sprite.IsActive);
        // A file may lack this array, and the new sprite's list then stays empty. The name is
        // checked first because ReadList demands the array.
        if (r.IsPropertyName("ChildTemplateInfos")) ReadList(r, "ChildTemplateInfos", sprite.ChildTemplateInfos, () => ReadChild(r));
        ReadTransform(r, sprite);
        r.Property("IsMovable", out sprite.IsMovable);
        sprite.Size = ReadPoint(r, "Size");
        sprite.Bottom = ReadPoint(r, "Bottom");
        r.Property("Offset", out sprite.Offset);
        r.Property("AncillaryOrder", out sprite.AncillaryOrder);
        // The last two members are only tried, so a sprite without them still loads.
        r.TryProperty("ConnectedMap", out sprite.ConnectedMap);
        r.TryPropertyEnum("IndicatorType", out sprite.IndicatorType);
        return sprite;
    }

    static TownSprite.ChildTemplateInfo ReadChild(JsonReader r) =>
        new(Required<string>(r, "Path") ?? "", Required<Vector3>(r, "Position"), Required<Quaternion>(r, "Rotation"), Required<Vector3>(r, "Scale"));

    static TownCharacter ReadCharacter(JsonReader r)
    {
        var character = new TownCharacter { Name = Required<string>(r, "Name") ?? "", FlipX = Required<bool>(r, "FlipX") };
        ReadTransform(r, character);
        return character;
    }

    static void ReadTransform(JsonReader r, TownObject item)
    {
        r.StartObjectProperty("Transform");
        item.Position = Optional(r, "Position", Vector3.Zero);
        item.Rotation = Optional(r, "Rotation", Quaternion.Identity);
        item.Scale = Optional(r, "Scale", Vector3.One);
        r.EndObject();
    }

    /// <summary>
    /// The object must be there, but a coordinate may be missing and becomes -1: an object with
    /// only X = 2 gives (2, -1).
    /// </summary>
    static PointI ReadPoint(JsonReader r, string key)
    {
        r.StartObjectProperty(key);
        var point = new PointI(Optional(r, "X", -1), Optional(r, "Y", -1));
        r.EndObject();
        return point;
    }

    /// <summary>
    /// Replaces the list's content. It consumes the braces around each item, so readMembers must
    /// read exactly the members between them. If an item fails, the earlier ones stay in the list.
    /// </summary>
    static void ReadList<T>(JsonReader r, string key, List<T> list, Func<T> readMembers)
    {
        list.Clear();
        r.StartArrayProperty(key);
        while (!r.TryEndArray())
        {
            r.StartObject();
            list.Add(readMembers());
            r.EndObject();
        }
    }

    /// <summary>
    /// The member must be present, yet its value can still be null, which is why callers add a
    /// fallback for strings.
    /// </summary>
    static T? Required<T>(JsonReader r, string key)
    {
        r.Property(key, out T? value);
        return value;
    }

    /// <summary>
    /// Lets a member be absent, not out of order: without Position, the fallback is used and the
    /// next call finds Rotation.
    /// </summary>
    static T Optional<T>(JsonReader r, string key, T otherwise) where T : struct => r.TryProperty(key, out T value) ? value : otherwise;

    static void Write(JsonWriter w, TownWorld world)
    {
        w.StartObject();
        w.ObjectProperty("Camera", world.MainCameraInfo, camera =>
        {
            w.Property("Position", camera.Position);
            w.Property("Rotation", camera.Rotation);
            w.Property("OrthographicSize", camera.OrthographicSize);
        });
        w.ObjectProperty("ScreenBorder", world.ScreenBorderInfo, border =>
        {
            w.Property("Position", border.Position);
            w.Property("Size", border.Size);
        });
        w.ObjectProperty("GridMap", world.GridMapInfo, grid =>
        {
            w.Property("XLength", grid.XLength);
            w.Property("YLength", grid.YLength);
            w.Property("CellInfo", grid.CellInfo);
        });
        foreach (var layer in TownWorld.SPRITE_LAYERS) w.ObjectArrayProperty(layer.ToString(), world.SpritesOf(layer), sprite => WriteSprite(w, sprite));
        w.ObjectArrayProperty(nameof(TownViewType.Character), world.CharacterList, character =>
        {
            w.Property("Name", character.Name);
            w.Property("FlipX", character.FlipX);
            WriteTransform(w, character);
        });
        w.EndObject();
    }

    static void WriteSprite(JsonWriter w, TownSprite sprite)
    {
        w.Property("Name", sprite.Name);
        w.Property("ResourceName", sprite.ResourceName);
        w.Property("SortingLayer", sprite.SortingLayer);
        w.Property("SortingOrder", sprite.SortingOrder);
        w.Property("SpriteSortingOrder", sprite.SpriteSortingOrder);
        w.Property("FlipX", sprite.FlipX);
        w.Property("FlipY", sprite.FlipY);
        w.Property("IsActive", sprite.IsActive);
        w.ObjectArrayProperty("ChildTemplateInfos", sprite.ChildTemplateInfos, child =>
        {
            w.Property("Path", child.Path);
            // A child's place lies directly beside its Path, as ReadChild expects, while sprites
            // and characters nest theirs in a Transform object.
            WritePlace(w, child.Position, child.Rotation, child.Scale);
        });
        WriteTransform(w, sprite);
        w.Property("IsMovable", sprite.IsMovable);
        WritePoint(w, "Size", sprite.Size);
        WritePoint(w, "Bottom", sprite.Bottom);
        w.Property("Offset", sprite.Offset);
        w.Property("AncillaryOrder", sprite.AncillaryOrder);
        w.Property("ConnectedMap", sprite.ConnectedMap);
        w.PropertyEnum("IndicatorType", sprite.IndicatorType);
    }

    static void WriteTransform(JsonWriter w, TownObject item) =>
        w.ObjectProperty("Transform", item, _ => WritePlace(w, item.Position, item.Rotation, item.Scale));

    static void WritePlace(JsonWriter w, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        w.Property("Position", position);
        w.Property("Rotation", rotation);
        w.Property("Scale", scale);
    }

    static void WritePoint(JsonWriter w, string key, PointI point)
    {
        w.StartObjectProperty(key);
        w.Property("X", point.x);
        w.Property("Y", point.y);
        w.EndObject();
    }
}
