namespace Varnok.Common;

/// <summary>Where on a character a piece belongs.</summary>
public enum CostumeItemType { Unknown, Jacket, Pants, Cosmetic, BodyColor, HairColor, EyebrowColor, EyelashesColor, LipsColor, PupilColor }
