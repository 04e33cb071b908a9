/*
 * Keeps one looping effect at the battery's cell from deployment on, and swaps it for another when
 * Wire, searching along lit cells from a bulb or an iron, first names this battery in a message.
 */
namespace Varnok;

/// <summary>A battery, from which current flows through lit wires. It pulses at first, and crackles once it feeds something.</summary>
public class BatteryTile : CircuitTile
{
    const float FX_SCALE = 1.23f, FX_Y = 0.12f;

    [Managed] FXPlayer? loop;

    bool turnedOn;

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public override bool Deploy(PointI cell)
    {
        if (!base.Deploy(cell)) return false;
        // The effect is placed by Cell, so the base has to deploy the tile first.
        Loop("FX/Template/Fx_consent_light_01");
        return true;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        turnedOn = false;
        View.SetSprite("Tile/battery");
        View.SetSortingOrder(StageSortingOrder.Tile);
    }

    void Loop([Names(NameKind.Template)] string effect)
    {
        loop?.Cleanup();
        loop = FXPlayer.Spawn(effect, Coordinates.CellToWorld(Cell.ToVector2() + new Vector2(0, FX_Y)), angle: 0, FX_SCALE, "2DRoot");
        loop.Run();
    }

    [Makes(CellType.Battery)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<BatteryTile>.SpawnSetup()!;

    [Handler]
    void Handler(Wire.TurnOnBattery msg)
    {
        // Several bulbs or irons can reach the same battery, and Wire sends a message for each;
        // turnedOn keeps later ones from restarting the effect.
        if (turnedOn || msg.Cell != Cell) return;
        turnedOn = true;
        Loop("FX/Template/Fx_consent_light_02");
    }
}
