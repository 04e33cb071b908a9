namespace Varnok;

/// <summary>A hair style with its accessory and the colours of hair and face.</summary>
public class CosmeticInfo
{
    public string Id = "";
    public string? Hair, Accessory;
    public Color HairColor = Color.White, HairColor2 = Color.White, CapColor = Color.White, EyebrowColor = Color.White;

    /// <summary>Transparent by default, so there is no make-up unless somebody chooses it.</summary>
    public Color EyelashesColor = new(1, 1, 1, 0), LipsColor = new(1, 1, 1, 0);

    public CosmeticInfo Clone()
    {
        var copy = new CosmeticInfo();
        CopyTo(copy);
        return copy;
    }

    public void CopyTo(CosmeticInfo info)
    {
        (info.Id, info.Hair, info.Accessory) = (Id, Hair, Accessory);
        (info.HairColor, info.HairColor2, info.CapColor) = (HairColor, HairColor2, CapColor);
        (info.EyebrowColor, info.EyelashesColor, info.LipsColor) = (EyebrowColor, EyelashesColor, LipsColor);
    }
}
