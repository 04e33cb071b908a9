namespace Engine;

/// <summary>What all skeletons of one body share: bones and slots, the pictures to put into the slots, and the clips.</summary>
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

    /// <summary>Worn under every other skin.</summary>
    public Skin DefaultSkin { get; }
    public IReadOnlyCollection<SkeletonClip> Clips => clips.Values;
    public IReadOnlyCollection<Skin> Skins => skins.Values;

    /// <summary>Parents before their children.</summary>
    internal BoneData[] Bones { get; }

    /// <summary>What lies behind comes first.</summary>
    internal SlotData[] Slots { get; }

    public Skin? FindSkin(string name) => skins.GetValueOrDefault(name);
    public SkeletonClip? FindClip(string name) => clips.GetValueOrDefault(name);

    /// <summary>-1 when there is none, as for slots.</summary>
    internal int FindBone(string name) => boneNumbers.GetValueOrDefault(name, -1);
    internal int FindSlot(string name) => slotNumbers.GetValueOrDefault(name, -1);

    internal void Add(Skin skin) => skins.Add(skin.Name, skin);
    internal void Add(SkeletonClip clip) => clips.Add(clip.Name, clip);
}

/// <summary>A bone at rest; place, turn and scale are measured in its parent's space.</summary>
/// <param name="Parent">Its number; -1 for a root.</param>
internal sealed record BoneData(string Name, int Parent, BonePose Pose)
{
    /// <summary>From the figure's space into the bone's, at rest.</summary>
    public Matrix3x2 FromFigure { get; init; }
}

/// <summary>Where a bone stands in its parent's space; the turn is in degrees, against the clock.</summary>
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

/// <summary>A place for one picture.</summary>
/// <param name="Attachment">What it shows at rest; null for nothing.</param>
internal sealed record SlotData(string Name, int Bone, string? Attachment, Color Color);
