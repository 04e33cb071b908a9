namespace Varnok;

/// <summary>Where on a character a part belongs.</summary>
public enum PartKind { None = -1, Head, Body, Hair, Accessory, Eyebrow, Eye, Eyelashes, Pupil, Nose, Mouth, Jacket, Pants }
