namespace Engine;

/// <summary>Everything that all figures of one body share: bones, slots, skins with the pictures for the slots, and clips.</summary>
public sealed class SkeletonData
{
    readonly Dictionary<string, int> boneNumbers = [], slotNumbers = [];
    readonly Dictionary<string, Skin> skins = [];
    readonly Dictionary<string, SkeletonClip> clips = [];

    internal SkeletonData(string name, BoneData[] bones, SlotData[] slots)
    {
        (Name, Bones, Slots) = (name, bones, slots);
        for (var i = 0; i < bones.Length; i++) boneNumbers.Add(bones[i].Name, i);
        for (var i = 0; i < slots.Length; i++) slotNumbers.Add(slots[i].Name, i);
        DefaultSkin = new("default", slots.Length);
    }

    public string Name { get; }

    /// <summary>The skin that is worn under every other one.</summary>
    public Skin DefaultSkin { get; }
    public IReadOnlyCollection<SkeletonClip> Clips => clips.Values;
    public IReadOnlyCollection<Skin> Skins => skins.Values;

    /// <summary>All bones; each comes after its parent.</summary>
    internal BoneData[] Bones { get; }

    /// <summary>All slots in drawing order, the rearmost first.</summary>
    internal SlotData[] Slots { get; }

    public Skin? FindSkin(string name) => skins.GetValueOrDefault(name);
    public SkeletonClip? FindClip(string name) => clips.GetValueOrDefault(name);

    /// <summary>The number of a bone; -1 when there is none of that name.</summary>
    internal int FindBone(string name) => boneNumbers.GetValueOrDefault(name, -1);
    internal int FindSlot(string name) => slotNumbers.GetValueOrDefault(name, -1);

    internal void Add(Skin skin) => skins.Add(skin.Name, skin);
    internal void Add(SkeletonClip clip) => clips.Add(clip.Name, clip);
}

/// <summary>A bone at rest. Its place, rotation and scale are as seen from its parent.</summary>
/// <param name="Parent">The number of the parent bone; -1 for a root.</param>
internal sealed record BoneData(string Name, int Parent, BonePose Pose)
{
    /// <summary>Turns the figure's coordinates into those of the bone at rest.</summary>
    public Matrix3x2 FromFigure { get; init; }
}

/// <summary>A bone's place, rotation and scale as seen from its parent. The rotation is in degrees, counter-clockwise.</summary>
internal record struct BonePose(Vector2 Position, float Rotation, Vector2 Scale)
{
    public readonly Matrix3x2 ToParent
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Rotation * EngineMath.DegToRad);
            return new(cos * Scale.X, sin * Scale.X, -sin * Scale.Y, cos * Scale.Y, Position.X, Position.Y);
        }
    }

    public static BonePose Lerp(in BonePose from, in BonePose to, float t) =>
        new(Vector2.Lerp(from.Position, to.Position, t), from.Rotation + (to.Rotation - from.Rotation) * t, Vector2.Lerp(from.Scale, to.Scale, t));
}

/// <summary>A place on the figure that shows one picture at a time.</summary>
/// <param name="Attachment">What the slot shows at rest; null for nothing.</param>
internal sealed record SlotData(string Name, int Bone, string? Attachment, Color Color);
