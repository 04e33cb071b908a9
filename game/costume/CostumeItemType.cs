namespace Varnok.Common;

/// <summary>The part of the look that a costume item changes.</summary>
public enum CostumeItemType { Unknown, Jacket, Pants, Cosmetic, BodyColor, HairColor, EyebrowColor, EyelashesColor, LipsColor, PupilColor }
