namespace Varnok;

/// <summary>What worn clothes recolour. The last two are filters: nothing overrides slots yet.</summary>
[Flags]
public enum OverrideType
{
    None = 0,
    BodyColor = 1,
    JacketColor = 2,
    PantsColor = 4,
    FootColor = 8,
    Slots = 0,
    Colors = BodyColor | JacketColor | PantsColor | FootColor
}
