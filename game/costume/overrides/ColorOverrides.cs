/*
 * Paints a skeleton's skin, jacket, pants or shoes with the colours that ColorOverride.Parse has
 * read. Each ApplyTo first checks the number of colours; when it doesn't fit, HasCount reports an
 * error and the skeleton stays as it is. Pants and shoes share the PANTS group and are told apart
 * by FootColorOverride.PREFIX, so either can change without the other.
 */
using static Varnok.CharacterParts;

namespace Varnok;

/// <summary>Colours the skin; a second colour is for its blush and shadows.</summary>
public class BodyColorOverride : ColorOverride<BodyColorOverride>
{
    static readonly string[] slots =
    [
        RIG, SPINE, CHEST, NECK, ARM_UPPER_FRONT, ARM_LOWER_FRONT, HAND_FRONT, ARM_UPPER_REAR, ARM_LOWER_REAR, HAND_REAR,
        LEG_UPPER_FRONT, LEG_LOWER_FRONT, FOOT_FRONT, LEG_UPPER_REAR, LEG_LOWER_REAR, FOOT_REAR, HEAD, EYE, NOSE
    ];

    public override void ApplyTo(RigSkeleton skeleton)
    {
        if (!HasCount(1, 2)) return;
        foreach (var slot in slots) skeleton.SetColor(slot, Colors[0]);
        // With "#ffccaa,#cc8877", the slots above get #ffccaa and SKIN gets #cc8877; with one
        // colour, SKIN isn't set here.
        if (Colors.Count > 1) skeleton.SetColors(SKIN, Colors[1]);
    }
}

public class JacketColorOverride : ColorOverride<JacketColorOverride>
{
    public override void ApplyTo(RigSkeleton skeleton)
    {
        if (HasCount(1, 1)) skeleton.SetColors(JACKET, Colors[0]);
    }
}

/// <summary>Colours the pants without the shoes.</summary>
public class PantsColorOverride : ColorOverride<PantsColorOverride>
{
    public override void ApplyTo(RigSkeleton skeleton)
    {
        if (HasCount(1, 1)) skeleton.SetColors(PANTS, Colors[0], ignorePrefix: FootColorOverride.PREFIX);
    }
}

/// <summary>Colours only the shoes.</summary>
public class FootColorOverride : ColorOverride<FootColorOverride>
{
    public const string PREFIX = "foot-";

    public override void ApplyTo(RigSkeleton skeleton)
    {
        if (HasCount(1, 1)) skeleton.SetColors(PANTS, Colors[0], allowPrefix: PREFIX);
    }
}
