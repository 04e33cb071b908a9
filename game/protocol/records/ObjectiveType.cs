/*
 * Values count up from None, 0, to Yarn, 19; inserting a name shifts those after it.
 */
namespace Varnok.Protocol;

public enum ObjectiveType
{
    None,
    Color,
    Group,
    Cherry,
    Box,
    Dye,
    Icecream,
    Pudding,
    FlowerPot,
    Gemstone,
    Button,
    Coffee,
    BombBalloon,
    Bulb,
    Ice,
    Pin,
    Bomb,
    Muffler,
    Balloon,
    Yarn,
}
