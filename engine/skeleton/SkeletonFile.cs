/*
 * Turns JSON resources into a SkeletonData with its skins, cutting shapes and clips. A Source
 * finds its resource when constructed and parses it later, so LoadAhead can leave the parsing to a
 * worker thread. ReadSkeleton goes through bones, slots, skins and clipping in this order, as each
 * step looks up names from earlier ones; the clips follow. Helpers report bad input by throwing,
 * which Source.Read turns into an error line and null.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Reads skeletons and clips from their JSON files.</summary>
public static class SkeletonFile
{
    /// <summary>Reads a body. Null, with an error line, when its file is missing or damaged; a clip like that is only left out.</summary>
    /// <param name="path">The resource with bones, slots, skins and clipping shapes.</param>
    /// <param name="clips">The resources of the clips.</param>
    public static SkeletonData? Load(string path, IEnumerable<string> clips) => Read(new(path), [.. clips.Select(clip => new Source(clip))]);

    /// <summary>Loads a skeleton on another thread, as the clips of one body take longer than a frame.</summary>
    public static Task<SkeletonData?> LoadAhead(string path, IEnumerable<string> clips)
    {
        // ToArray constructs the sources here and now. A lazy query would run inside of the task
        // and look up the resources on the worker thread.
        var (skeleton, moves) = (new Source(path), clips.Select(clip => new Source(clip)).ToArray());
        return Task.Run(() => Read(skeleton, moves));
    }

    static SkeletonData? Read(Source skeleton, Source[] clips)
    {
        if (skeleton.Read(root => ReadSkeleton(skeleton.Path, root)) is not { } data) return null;
        foreach (var clip in clips)
            if (clip.Read(ReadClip) is { } read)
                data.Add(read);
        return data;
    }

    static SkeletonData ReadSkeleton(string name, JsonElement root)
    {
        var bones = new List<BoneData>();
        foreach (var entry in root.GetProperty("bones").EnumerateArray())
        {
            var pose = new BonePose(
                new(Number(entry, "x"), Number(entry, "y")), Number(entry, "rotation"), new(Number(entry, "scaleX", 1), Number(entry, "scaleY", 1)));
            // BoneOf searches the bones read so far, so a parent listed after its child fails the
            // body. Skeleton needs parents first, as it makes and updates its bones in one pass. A
            // JSON null marks a root.
            var parent = entry.GetProperty("parent").GetString() is { } above ? BoneOf(above) : -1;
            var toFigure = pose.ToParent;
            // Nearer parents are multiplied first, as these matrices transform row vectors. A
            // child at (5, 0) of an unrotated root at (0, 10) is shifted by (5, 10), and its
            // FromFigure takes (5, 10) back to (0, 0).
            for (var up = parent; up >= 0; up = bones[up].Parent) toFigure *= bones[up].Pose.ToParent;
            bones.Add(new(NameOf(entry), parent, pose) { FromFigure = Inverse(toFigure) });
        }

        var slots = new List<SlotData>();
        // The order in the file becomes both slot number and drawing order.
        foreach (var entry in root.GetProperty("slots").EnumerateArray())
            slots.Add(new(NameOf(entry), BoneOf(Text(entry, "bone")), entry.GetProperty("attachment").GetString(), ColorOf(Text(entry, "color"))));

        var data = new SkeletonData(name, [.. bones], [.. slots]);
        foreach (var skin in root.GetProperty("skins").EnumerateObject()) data.Add(ReadSkin(data, skin));
        foreach (var shape in root.GetProperty("clipping").EnumerateObject()) AddClipping(data, shape);
        return data;

        int BoneOf(string name) => bones.FindIndex(bone => bone.Name == name) is >= 0 and var found ? found : throw new FormatException($"there is no bone {name}");
    }

    static Skin ReadSkin(SkeletonData data, JsonProperty entry)
    {
        var skin = new Skin(entry.Name, data.Slots.Length);
        foreach (var slot in entry.Value.EnumerateObject())
            foreach (var picture in slot.Value.EnumerateObject())
                skin.Add(SlotOf(data, slot.Name), ReadPicture(picture, data.Bones[data.Slots[SlotOf(data, slot.Name)].Bone]));
        return skin;
    }

    /// <summary>Reads a picture, placed on the figure at rest; rotation and scale go about a pivot, mostly that of the bone.</summary>
    static PictureAttachment ReadPicture(JsonProperty entry, BoneData bone)
    {
        var box = Numbers(entry.Value.GetProperty("box"), 4);
        // Without a pivot of its own, the picture turns about the bone's origin in the figure.
        var pivot = entry.Value.TryGetProperty("pivot", out var own) ? Vector(own) : Inverse(bone.FromFigure).Translation;
        var scale = entry.Value.TryGetProperty("scale", out var factors) ? Vector(factors) : Vector2.One;
        var offset = entry.Value.TryGetProperty("offset", out var way) ? Vector(way) : Vector2.Zero;
        // The offset comes after scale and rotation, so neither changes it; last, the result goes
        // into bone coordinates. With box 0, 0, 2, 4, scale 2, 2, pivot 0, 0, offset 1, 0 and an
        // unrotated bone at (1, 0), the corner ends at (0, 0) and the edges are (4, 0) and (0, 8).
        var place = Matrix3x2.CreateScale(scale, pivot) * Matrix3x2.CreateRotation(Number(entry.Value, "rotation") * EngineMath.DegToRad, pivot)
            * Matrix3x2.CreateTranslation(offset) * bone.FromFigure;
        return new(entry.Name, Text(entry.Value, "image"), Vector2.Transform(new(box[0], box[1]), place),
            Vector2.TransformNormal(new(box[2], 0), place), Vector2.TransformNormal(new(0, box[3]), place));
    }

    /// <summary>Adds a shape that cuts pictures. It goes into the default skin, so that it works whatever the figure wears.</summary>
    static void AddClipping(SkeletonData data, JsonProperty entry)
    {
        var bone = data.FindBone(Text(entry.Value, "bone"));
        if (bone < 0) throw new FormatException($"there is no bone for {entry.Name}");
        // -1 matches no slot, so the shape then cuts up to the last slot or the next shape.
        var until = entry.Value.GetProperty("until").GetString() is { } last ? SlotOf(data, last) : -1;
        Vector2[] points = [.. entry.Value.GetProperty("points").EnumerateArray().Select(point => Vector2.Transform(Vector(point), data.Bones[bone].FromFigure))];
        // SkeletonMesh places the corners in a buffer of MostEdges, so 12 corners pass and 13 fail
        // the whole body.
        if (points.Length is < 3 or > SkeletonMesh.MostEdges) throw new FormatException($"{entry.Name} has {points.Length} corners");
        data.DefaultSkin.Add(SlotOf(data, Text(entry.Value, "slot")), new ClippingAttachment(entry.Name, bone, points, until));
    }

    static SkeletonClip ReadClip(JsonElement root)
    {
        // A rotation is kept in X, where BoneCurves.At reads it. Names stay unresolved until
        // SkeletonClip.TargetsIn, so a clip may name bones that a body lacks.
        BoneCurves[] bones = [.. root.GetProperty("bones").EnumerateObject().Select(bone => new BoneCurves(
            bone.Name, Keys(bone.Value, "rotate", key => new(Number(key, "value"), 0)), Keys(bone.Value, "translate", Point), Keys(bone.Value, "scale", Point)))];

        var slots = new List<AttachmentKeys>();
        foreach (var slot in root.GetProperty("slots").EnumerateObject())
            if (HasKeys(slot.Value, "attachment", out var keys))
                slots.Add(new(slot.Name, [.. keys.EnumerateArray().Select(key => (Number(key, "time"), key.GetProperty("name").GetString()))]));

        var events = root.GetProperty("events").EnumerateArray().Select(moment =>
            new ClipEvent(Number(moment, "time"), NameOf(moment), Text(moment, "string"), Number(moment, "float")));
        // OrderBy is stable, so events at the same time keep their order in the file.
        return new(NameOf(root), Number(root, "duration"), bones, [.. slots], [.. events.OrderBy(moment => moment.Time)]);

        static Vector2 Point(JsonElement key) => new(Number(key, "x"), Number(key, "y"));
    }

    /// <summary>
    /// Keys stay in the order of the file, and ClipKey.At relies on rising times.
    /// </summary>
    static ClipKey[]? Keys(JsonElement bone, string channel, Func<JsonElement, Vector2> valueOf) => !HasKeys(bone, channel, out var keys) ? null
        : [.. keys.EnumerateArray().Select(key => new ClipKey(Number(key, "time"), valueOf(key), CurveOf(key)))];

    /// <summary>
    /// An empty list counts as none, since ClipKey.At and AttachmentKeys.At need at least one key.
    /// </summary>
    static bool HasKeys(JsonElement target, string channel, out JsonElement keys) => target.TryGetProperty(channel, out keys) && keys.GetArrayLength() > 0;

    /// <summary>
    /// An unknown name makes Enum.Parse throw an ArgumentException, which Source.Read reports.
    /// </summary>
    static KeyCurve CurveOf(JsonElement key) =>
        key.TryGetProperty("curve", out var curve) ? Enum.Parse<KeyCurve>(curve.GetString()!, ignoreCase: true) : KeyCurve.Linear;

    static int SlotOf(SkeletonData data, string name) => data.FindSlot(name) is >= 0 and var found ? found : throw new FormatException($"there is no slot {name}");
    static string NameOf(JsonElement entry) => Text(entry, "name");
    static string Text(JsonElement entry, string name) => entry.GetProperty(name).GetString() ?? throw new FormatException($"{name} is empty");
    /// <summary>
    /// The default stands in for an absent property; a null or a text makes GetSingle throw.
    /// </summary>
    static float Number(JsonElement entry, string name, float otherwise = 0) => entry.TryGetProperty(name, out var value) ? value.GetSingle() : otherwise;
    static Vector2 Vector(JsonElement pair) => new(Numbers(pair, 2));

    static float[] Numbers(JsonElement list, int count)
    {
        float[] numbers = [.. list.EnumerateArray().Select(number => number.GetSingle())];
        return numbers.Length == count ? numbers : throw new FormatException($"{count} numbers belong where there are {numbers.Length}");
    }

    static Color ColorOf(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException($"{text} is no colour");
    /// <summary>
    /// A scale of 0 on a bone or one above it can't be inverted, so such a body is refused.
    /// </summary>
    static Matrix3x2 Inverse(Matrix3x2 place) => Matrix3x2.Invert(place, out var inverse) ? inverse : throw new FormatException("a bone has no size");

    /// <summary>A JSON file that is found on the main thread, and can then be read on any.</summary>
    sealed class Source(string path)
    {
        readonly TextResource? file = Resources.Load<TextResource>(path);

        public string Path => path;

        public T? Read<T>(Func<JsonElement, T> read) where T : class
        {
            if (file == null)
            {
                EngineConsole.Error($"There is no file {path}");
                return null;
            }
            // The exceptions caught below are those of damaged content, such as an
            // ArgumentException for two bones of one name. Others reach the caller.
            try
            {
                // The document is disposed when read returns, so the result must not hold elements
                // or unfinished queries.
                using var document = JsonDocument.Parse(file.Text);
                return read(document.RootElement);
            }
            catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or ArgumentException)
            {
                EngineConsole.Error($"{path}: {e.Message}");
                return null;
            }
        }
    }
}
