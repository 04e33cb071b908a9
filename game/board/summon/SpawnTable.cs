/*
 * Turns a kind into a piece that is set up but not yet on the board; Generator.Deploy then places
 * it, or cleans it up if that fails. A kind without a row logs an error and still gives a coloured
 * piece.
 */
namespace Varnok;

/// <summary>Makes the piece for each kind that a generator can spawn. A new kind needs a row here.</summary>
static class SpawnTable
{
    public static Tile Create(SpawnTile kind, StageData stageData, DifficultyController difficulty)
    {
        // The range rows turn a kind into a number counted from 1: PuddingLv1 gives 0 + 1 = 1. The
        // kinds in such a range must therefore keep consecutive values in the enum.
        return kind switch
        {
            SpawnTile.Color => Color(difficulty.GetRandomColor()),
            SpawnTile.ColorRed => Color(TileColor.Red),
            SpawnTile.ColorGreen => Color(TileColor.Green),
            SpawnTile.ColorBlue => Color(TileColor.Blue),
            SpawnTile.ColorCyan => Color(TileColor.Cyan),
            SpawnTile.ColorYellow => Color(TileColor.Yellow),
            SpawnTile.ColorMagenta => Color(TileColor.Magenta),
            >= SpawnTile.Group1 and <= SpawnTile.Group6 => Color(stageData.GetGroupColor(kind - SpawnTile.Group1 + 1)),
            SpawnTile.Homing => BombTile.Spawn(BombType.Homing),
            SpawnTile.Horizontal => BombTile.Spawn(BombType.Horizontal),
            SpawnTile.Vertical => BombTile.Spawn(BombType.Vertical),
            SpawnTile.Round => BombTile.Spawn(BombType.Round),
            SpawnTile.Cube => BombTile.Spawn(BombType.Cube),
            SpawnTile.Icecream => EntityPool<IcecreamTile>.SpawnSetup()!,
            >= SpawnTile.PuddingLv1 and <= SpawnTile.PuddingLv3 => EntityPool<PuddingTile>.SpawnSetup(kind - SpawnTile.PuddingLv1 + 1)!,
            >= SpawnTile.GemstoneLv1 and <= SpawnTile.GemstoneLv3 => EntityPool<GemstoneTile>.SpawnSetup(kind - SpawnTile.GemstoneLv1 + 1)!,
            _ => ColorInstead(),
        };

        Tile Color(TileColor color) => EntityPool<ColorTile>.SpawnSetup(color)!;

        // Generator.Deploy uses the result without a null check, so a piece must come back even
        // here.
        Tile ColorInstead()
        {
            EngineConsole.Error($"No piece to spawn for {kind}");
            return Color(difficulty.GetRandomColor());
        }
    }
}
