namespace Varnok;

/// <summary>A body with its face: parts by id, colours, and where the parts of the face sit.</summary>
public class RigInfo
{
    public BodyType BodyType;
    public string? Head, Body, Eyebrow, Eye, Eyelashes, Pupil, Nose, Mouth, Jacket, Pants;

    /// <summary>How grown-up the body is, from 0 for a child to 1.</summary>
    public float Growth;
    public Color BaseColor, GradientColor, PupilColor, PupilColor2;
    public Vector2 EyeOffset, EyebrowOffset, NoseOffset, MouthOffset;
    public Vector2 EyebrowScale, NoseScale, MouthScale;
    public float EyebrowGap;

    public void CopyTo(RigInfo info)
    {
        info.BodyType = BodyType;
        (info.Head, info.Body, info.Jacket, info.Pants) = (Head, Body, Jacket, Pants);
        (info.Eyebrow, info.Eye, info.Eyelashes, info.Pupil, info.Nose, info.Mouth) = (Eyebrow, Eye, Eyelashes, Pupil, Nose, Mouth);
        info.Growth = Growth;
        (info.BaseColor, info.GradientColor, info.PupilColor, info.PupilColor2) = (BaseColor, GradientColor, PupilColor, PupilColor2);
        (info.EyeOffset, info.EyebrowOffset, info.NoseOffset, info.MouthOffset) = (EyeOffset, EyebrowOffset, NoseOffset, MouthOffset);
        (info.EyebrowScale, info.NoseScale, info.MouthScale) = (EyebrowScale, NoseScale, MouthScale);
        info.EyebrowGap = EyebrowGap;
    }
}
