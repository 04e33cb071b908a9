namespace Engine;

/// <summary>One figure: its bones in their present pose, and what its slots show.</summary>
public sealed class Skeleton
{
    readonly Bone[] bones;
    readonly Slot[] slots;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        Skin = data.DefaultSkin;
        bones = new Bone[data.Bones.Length];
        for (var i = 0; i < bones.Length; i++) bones[i] = new(data.Bones[i], data.Bones[i].Parent < 0 ? null : bones[data.Bones[i].Parent]);
        slots = new Slot[data.Slots.Length];
        for (var i = 0; i < slots.Length; i++) slots[i] = new(i, data.Slots[i], bones[data.Slots[i].Bone]);
        SetSlotsToSetupPose(true);
        UpdateWorldTransform();
    }

    public SkeletonData Data { get; }

    /// <summary>The skin in which slots look first, before the default one. What they show changes only when they are set again.</summary>
    public Skin Skin { get; set; }

    /// <summary>The horizontal scale of the whole figure; -1 mirrors it.</summary>
    public float ScaleX
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateWorldTransform();
        }
    } = 1;

    public float Alpha { get; set; } = 1;

    public ReadOnlySpan<Bone> Bones => bones;

    /// <summary>The slots in drawing order.</summary>
    public ReadOnlySpan<Slot> Slots => slots;

    public Bone? FindBone(string name) => Data.FindBone(name) is >= 0 and var number ? bones[number] : null;
    public Slot? FindSlot(string name) => Data.FindSlot(name) is >= 0 and var number ? slots[number] : null;
    public SkinAttachment? FindAttachment(Slot slot, string name) => Skin.Find(slot.Index, name) ?? Data.DefaultSkin.Find(slot.Index, name);

    public void SetBonesToSetupPose()
    {
        foreach (var bone in bones) bone.SetToSetupPose();
    }

    /// <summary>Lets every slot show what it shows at rest, from the current skin.</summary>
    public void SetSlotsToSetupPose(bool resetColors)
    {
        foreach (var slot in slots)
        {
            ShowSetup(slot);
            if (resetColors) slot.Color = slot.Data.Color;
        }
    }

    /// <summary>Updates the places of all bones, and with them of everything attached.</summary>
    public void UpdateWorldTransform()
    {
        var root = Matrix3x2.CreateScale(ScaleX, 1);
        foreach (var bone in bones) bone.World = bone.Pose.ToParent * (bone.Parent?.World ?? root);
    }

    internal void ShowSetup(Slot slot) => slot.Attachment = slot.Data.Attachment is { } name ? FindAttachment(slot, name) : null;
}

public sealed class Bone
{
    internal BonePose Pose;

    internal Bone(BoneData data, Bone? parent) => (Data, Parent, Pose) = (data, parent, data.Pose);

    public string Name => Data.Name;

    /// <summary>The place as seen from the parent bone; rotation and scale refer to the parent, too.</summary>
    public Vector2 Position { get => Pose.Position; set => Pose.Position = value; }

    /// <summary>The rotation in degrees, counter-clockwise.</summary>
    public float Rotation { get => Pose.Rotation; set => Pose.Rotation = value; }
    public Vector2 Scale { get => Pose.Scale; set => Pose.Scale = value; }
    public Vector2 SetupPosition => Data.Pose.Position;
    public Vector2 SetupScale => Data.Pose.Scale;

    /// <summary>The place in the figure's own coordinates, as of the last <see cref="Skeleton.UpdateWorldTransform"/>.</summary>
    public Vector2 Point => World.Translation;

    internal BoneData Data { get; }
    internal Bone? Parent { get; }
    internal Matrix3x2 World { get; set; }

    public void SetToSetupPose() => Pose = Data.Pose;
}

public sealed class Slot
{
    internal Slot(int index, SlotData data, Bone bone) => (Index, Data, Bone, Color) = (index, data, bone, data.Color);

    public string Name => Data.Name;
    public int Index { get; }
    public Bone Bone { get; }

    /// <summary>The colour that multiplies what the slot shows; white changes nothing.</summary>
    public Color Color { get; set; }
    public SkinAttachment? Attachment { get; set; }

    internal SlotData Data { get; }
}
