namespace Varnok.Protocol;

/// <summary>What a new account owns. The boosters and tools wait there until the player gets to know them, one after the other.</summary>
public static class FirstBalances
{
    const int TO_TRY = 3;

    public static List<ServerItem> Items =>
    [
        ServerItem.NewCoin(2000),
        ServerItem.NewStackable(ServerItemType.BoosterRocketAndButterfly, TO_TRY),
        ServerItem.NewStackable(ServerItemType.BoosterCube, TO_TRY),
        ServerItem.NewStackable(ServerItemType.BoosterBomb, TO_TRY),
        ServerItem.NewStackable(ServerItemType.Eraser, TO_TRY),
        ServerItem.NewStackable(ServerItemType.Scissors, TO_TRY),
        ServerItem.NewStackable(ServerItemType.Hammer, TO_TRY),
        ServerItem.NewStackable(ServerItemType.Mannequin, 1),
    ];
}
