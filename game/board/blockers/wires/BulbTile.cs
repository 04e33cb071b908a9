/*
 * Takes a bulb from dark to lit in timed steps once PoweredTile finds it connected. PoweredTile
 * sets IsOn, starts TurnOn as a chore and calls DispatchTurnedOn without waiting for its end, so
 * the current passes on while the bulb still looks dark. The glow and the light come last, and
 * OnCleanup puts the light out.
 */
using System.Collections;

namespace Varnok;

/// <summary>A bulb that lights up when the current reaches it, and shines on the pieces around it.</summary>
public class BulbTile : PoweredTile
{
    const string TEMPLATE = "Stage/BulbTile";
    const float FX_SCALE = 1.3f;

    static readonly Color lightColor = new(1, 0.75f, 0.2f);

    readonly BulbTileLight bulbTileLight = new();

    [Managed] FXPlayer? glow;

    public class TurnedOn : MessageBase
    {
        public PointI Cell;
    }

    [TemplatePool(TEMPLATE, "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    [TemplatePool(TEMPLATE, ChildPath = "Sprite/On")] Transform OnSprite { get; set; } = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Sprite/Off")] Transform OffSprite { get; set; } = null!;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetTapSound("BulbTap");
        UpdateSprite();
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        // This also runs for a bulb that never switched on, so the light's Cleanup can come
        // without a Setup before it.
        bulbTileLight.Cleanup();
    }

    protected override IEnumerator TurnOn()
    {
        var pos = Coordinates.CellToWorld(Cell);
        yield return WaitFor.GameSeconds(0.3f);
        SoundModule.PlaySound("BulbActive");
        FXPlayer.PlayOneShot("FX/Template/Fx_bulb_active_01", pos, time: 3, angle: 0, FX_SCALE, "2DRoot");
        yield return WaitFor.GameSeconds(0.4f);
        // IsOn was set before the routine began, but the sprite follows only here, 0.3 + 0.4 = 0.7
        // seconds in.
        UpdateSprite();
        glow = FXPlayer.Spawn("FX/Template/Fx_bulb_light_01", pos, angle: 0, FX_SCALE, "2DRoot");
        glow.Run();
        bulbTileLight.Setup(new(Cell.ToVector2(), lightColor, Range: new(1, 5)));
    }

    /// <summary>
    /// Wire answers by lighting the bulb's own cell in the network, so that searches from other
    /// pieces can pass through it.
    /// </summary>
    protected override void DispatchTurnedOn() => new TurnedOn { Cell = Cell }.Dispatch();

    void UpdateSprite()
    {
        OnSprite.Node.SetActive(IsOn);
        OffSprite.Node.SetActive(!IsOn);
    }

    [Makes(CellType.Bulb)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<BulbTile>.SpawnSetup()!;
}
