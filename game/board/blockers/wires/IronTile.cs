/*
 * Heats an iron up, sends off its explosion and then turns the tile into a flat panel. PoweredTile
 * starts TurnOn as a chore when the current arrives; TurnOn fades in the hot sprite, spawns an
 * IronBomb with the stored direction and lowers the panel after a delay. The sliding iron belongs
 * to the bomb, which picks its arrow from the same Arrows table. While the chore runs, IsAtRest
 * stays false.
 */
using System.Collections;

namespace Varnok;

/// <summary>An iron that clears the cells along its arrow when the current reaches it. After that, pieces fall through its cell.</summary>
public class IronTile : PoweredTile, IPoolableEntity<PointI>, IBombSpawnable
{
    const string TEMPLATE = "Stage/IronTile";
    const float HEATING_TIME = 0.3f, LYING_DOWN_DELAY = 0.5f;
    const int PANEL_ORDER = (int)StageSortingOrder.Tile - 1;

    /// <summary>The names of the arrows in an iron's templates, with their directions.</summary>
    internal static readonly (string Name, PointI Direction)[] Arrows =
        [("up", PointI.Top), ("right", PointI.Right), ("down", PointI.Bottom), ("left", PointI.Left)];

    PointI ironDirection;

    public class TurnedOn : MessageBase
    {
        public PointI Cell;
    }

    [TemplatePool(TEMPLATE, "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    /// <summary>
    /// True as soon as the current arrives, at least 0.3 + 0.5 = 0.8 seconds before the panel lies
    /// flat.
    /// </summary>
    public bool IsPanelOn => IsOn;

    [TemplatePool(TEMPLATE, ChildPath = "Sprite/On")] SpriteRenderer OnRenderer { get; set; } = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Sprite/Off")] SpriteRenderer OffRenderer { get; set; } = null!;

    public bool Setup(PointI direction)
    {
        // The direction must be stored first, since the other Setup calls OnSetup, which shows the
        // arrow for it.
        ironDirection = direction;
        return Setup();
    }

    /// <summary>False while the iron switches on, since what it is about to clear may still win the stage.</summary>
    public override bool IsAtRest() => !IsTurningOn && base.IsAtRest();

    protected override void OnSetup()
    {
        base.OnSetup();
        SetTapSound("IronTap");
        ShowArrow(ironDirection);
        OnRenderer.Node.SetActive(false);
        OffRenderer.Node.SetActive(true);
    }

    protected override IEnumerator TurnOn()
    {
        SoundModule.PlaySound("IronActive");
        OnRenderer.SetSortingOrder(StageSortingOrder.Tile_1);
        OnRenderer.Node.SetActive(true);
        for (var heating = TimeTracker.Create(HEATING_TIME, ClockType.EngineFrameTime); !heating.IsIntervalOver;)
        {
            OnRenderer.Color = Color.White with { a = heating.IntervalRate01 };
            yield return WaitFor.Update();
        }
        // The loop ends without drawing the full rate, so the last alpha may be below 1.
        OnRenderer.Color = Color.White;
        // No arrow has the direction zero, so this hides all four; the bomb's iron shows the arrow
        // from here on.
        ShowArrow(PointI.Zero);
        Bomb<IronBomb>.Spawn(this, Cell, ironDirection);
        yield return WaitFor.GameSeconds(LYING_DOWN_DELAY);
        OffRenderer.Node.SetActive(false);
        // One below the order of tiles, so that pieces in this cell are drawn over the panel.
        OnRenderer.SortingOrder = PANEL_ORDER;
        Place(Cell);
    }

    protected override void DispatchTurnedOn() => new TurnedOn { Cell = Cell }.Dispatch();

    void ShowArrow(PointI shown)
    {
        foreach (var (name, direction) in Arrows) View.SpriteTr.FindBelow(name)!.Node.SetActive(direction == shown);
    }

    [Makes(CellType.Iron)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<IronTile>.SpawnSetup(stageData.GetDirection(cell))!;
}
