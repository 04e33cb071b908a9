using static Varnok.CharacterParts;

namespace Varnok;

// The part of a character that changes its proportions, from a child to a tall adult.
public partial class RigCharacter
{
    static readonly GrowingBone[] growingBones =
    [
        new(PELVIS_CONTROL, new(new(0.75f), new(0, -2)), new(new(1.3f), new(0, 2.7f))),
        new(HEAD_CONTROL, new(new(1.15f), new(-0.05f, -0.1f)), new(new(0.85f), new(0.05f, 0.1f))),
        new(LEG_UPPER_FRONT_CONTROL, GrownBone.Scaled(1, 0.85f), GrownBone.Scaled(0.9f, 1.11f)),
        new(LEG_UPPER_REAR_CONTROL, GrownBone.Scaled(1, 0.85f), GrownBone.Scaled(0.9f, 1.11f)),
        new(LEG_UPPER_MID_CONTROL, GrownBone.Scaled(1, 0.85f), GrownBone.Scaled(0.9f, 1.11f)),
        new(ARM_UPPER_FRONT_CONTROL, GrownBone.Scaled(1, 0.95f), GrownBone.Scaled(0.9f, 1.1f)),
        new(ARM_UPPER_REAR_CONTROL, GrownBone.Scaled(1, 0.95f), GrownBone.Scaled(0.9f, 1.1f)),
        new(FOOT_FRONT_CONTROL, GrownBone.Scaled(0.95f, 1.12f), GrownBone.Scaled(1.11f, 0.9f)),
        new(FOOT_REAR_CONTROL, GrownBone.Scaled(0.95f, 1.12f), GrownBone.Scaled(1.11f, 0.9f)),
        // The feet of a tall character end slightly above the ground, so the shadow moves up with them.
        new(SHADOW, GrownBone.AsDrawn, new(Vector2.One, new(0, 0.3f)))
    ];

    /// <summary>How grown the character is: 0 for a child, 1 for the body as it is drawn, 2 for a tall one.</summary>
    public float Growth;

    public void SetGrowth(float growth)
    {
        Growth = growth;
        ApplyGrowth();
    }

    /// <summary>Sets the growth for an age, with 17 as the normal body and 24 as the tallest, and returns it.</summary>
    public float SetAge(int age)
    {
        SetGrowth((Math.Clamp(age, 10, 24) - 10) / 7f);
        return Growth;
    }

    /// <summary>Scales and moves the bones to fit the growth; children have short legs and large heads.</summary>
    public void ApplyGrowth()
    {
        var rig = GetRigSkeleton();
        foreach (var bone in growingBones)
        {
            var (from, to, t) = Growth <= 1 ? (bone.Small, GrownBone.AsDrawn, Growth) : (GrownBone.AsDrawn, bone.Tall, Growth - 1);
            t = Math.Clamp(t, 0, 1);
            var (scale, offset) = (Vector2.Lerp(from.Scale, to.Scale, t), Vector2.Lerp(from.Offset, to.Offset, t));
            rig.SetScale(bone.Name, scale.X, scale.Y);
            if (bone.IsMoved) rig.SetOffset(bone.Name, offset.X, offset.Y);
        }
        rig.UpdateWorldTransform();
    }

    /// <summary>How a bone changes with growth: factors for its scale, and an offset from its normal place.</summary>
    readonly record struct GrownBone(Vector2 Scale, Vector2 Offset)
    {
        public static readonly GrownBone AsDrawn = new(Vector2.One, Vector2.Zero);
        public static GrownBone Scaled(float x, float y) => new(new(x, y), Vector2.Zero);
    }

    readonly record struct GrowingBone(string Name, GrownBone Small, GrownBone Tall)
    {
        public bool IsMoved => Small.Offset != Tall.Offset;
    }
}
