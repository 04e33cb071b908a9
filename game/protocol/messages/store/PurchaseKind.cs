namespace Varnok.Protocol;

/// <summary>The things that coins can buy.</summary>
public enum PurchaseKind
{
    HeartFull,
    BoosterRocketAndButterfly,
    BoosterBomb,
    BoosterCube,
    Eraser,
    Scissor,
    Hammer,
    MoreTurnLv1,
    MoreTurnLv2,
    MoreTurnLv3,
    MoreTurnLv4,
    MoreTurnLv5,
    BatteryFull,
}
