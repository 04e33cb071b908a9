namespace Varnok;

/// <summary>What worn clothes can recolour. Slots and Colors are filters; no override changes slots yet.</summary>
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
