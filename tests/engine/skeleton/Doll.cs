namespace Engine.Tests;

/// <summary>A skeleton for tests: a body with an arm, and a hand that can be a fist.</summary>
static class Doll
{
    public static readonly SkeletonData Data = new(
        "doll",
        [Bone("root", -1, 0, 0), Bone("arm", 0, 0, 2), Bone("head-control", 0, 0, 4)],
        [new("clipping", 0, null, Color.White), new("body", 0, "body", Color.White), new("hand", 1, "hand", Color.White)]);

    public static readonly Skin Bare = Worn("bare", "body", "hand", "hand-fist"), Gloves = Worn("gloves", "hand", "hand-fist");

    /// <summary>A clip that lifts the arm to 90 degrees in its first half, after which the hand is a fist.</summary>
    public static readonly SkeletonClip Wave = new("wave", 1,
        [new("arm", [new(0, new(0, 0), KeyCurve.Linear), new(0.5f, new(90, 0), KeyCurve.Linear)], null, null)],
        [new("hand", [(0, "hand"), (0.5f, "hand-fist")])],
        [new(0, "Sound", "Swish", 0), new(0.75f, "Sound", "Clap", 0)]);

    /// <summary>A clip in which the body leans forward and the arm doesn't move.</summary>
    public static readonly SkeletonClip Bow = new("bow", 1, [new("root", [new(0, new(-30, 0), KeyCurve.Linear)], null, null)], [], []);

    public static Skeleton Dressed(Skin skin)
    {
        var skeleton = new Skeleton(Data) { Skin = skin };
        skeleton.SetSlotsToSetupPose(true);
        return skeleton;
    }

    static BoneData Bone(string name, int parent, float x, float y) =>
        new(name, parent, new(new(x, y), 0, Vector2.One)) { FromFigure = Matrix3x2.CreateTranslation(-x, -y) };

    static Skin Worn(string name, params string[] attachments)
    {
        var skin = new Skin(name, Data.Slots.Length);
        foreach (var attachment in attachments)
            skin.Add(Data.FindSlot(attachment.Split('-')[0]), new PictureAttachment(attachment, name + "/" + attachment, default, default, default));
        return skin;
    }
}
