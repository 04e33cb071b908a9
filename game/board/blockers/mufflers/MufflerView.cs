using System.Collections;

namespace Varnok;

/// <summary>Shows the part of a muffler that lies on one cell.</summary>
public class MufflerView : PoolableEntity<PointI, PointI, PointI>
{
    const float DISAPPEAR_TIME = 0.3f;

    [TemplatePool("Stage/TileView", "2DRoot/Stage")] readonly TileView view = null!;
    [Managed] Chore? destroyingChore;

    // The directions towards the head and the tail; zero where the muffler ends.
    PointI cell, from, to;

    /// <summary>Sent when the part has disappeared.</summary>
    public class Destroyed : MessageBase
    {
        public PointI Cell;
    }

    bool IsHead => from == PointI.Zero;

    public void ChangeToTailSprite()
    {
        to = PointI.Zero;
        SetMufflerSprite();
    }

    public void Destroy() => (destroyingChore = Chore.Create(DestroyingChore())).Execute();

    protected override bool OnSetup(PointI ownCell, PointI towardsHead, PointI towardsTail)
    {
        (cell, from, to) = (ownCell, towardsHead, towardsTail);
        if (from == to && !IsHead) EngineConsole.Error("로직 오류, MufflerView 의 From/To 가 같게 설정되어있음");
        view.Position = cell.ToVector2();
        view.SetSortingOrder(StageSortingOrder.Muffler);
        SetMufflerSprite();
        view.Node.SetActive(true);
        return true;
    }

    protected override void OnCleanup() => view.SetSortingOrder(StageSortingOrder.Tile);

    /// <summary>
    /// Returns the sprite for this part and its rotation. The pictures show a head that continues downwards, a tail that comes from
    /// above, an upright part, and a bend from up to right.
    /// </summary>
    (string Sprite, float Angle) ChooseSprite()
    {
        if (IsHead) return to == PointI.Zero ? ("Tile/muffler_start_only", 0) : ("Tile/muffler_start", Coordinates.GetAngle(PointI.Bottom, to));
        if (to == PointI.Zero) return ("Tile/muffler_end", Coordinates.GetAngle(PointI.Top, from));
        if (from == -to) return ("Tile/muffler_straight", from.x == 0 ? 0 : 90);
        return ("Tile/muffler_curb", Coordinates.GetAngle(PointI.Top + PointI.Right, from + to));
    }

    void SetMufflerSprite()
    {
        var (sprite, angle) = ChooseSprite();
        view.SetSprite(sprite);
        view.SpriteRotationEuler = new(0, 0, angle);
        view.SpriteOffsetRaw = Vector3.Zero;
        view.SpriteScale = Vector3.One;
        view.SpriteRenderer.Color = Color.White;
    }

    /// <summary>Lets the part disappear: a tail slides back into the part before it, a head shrinks.</summary>
    IEnumerator DestroyingChore()
    {
        SoundModule.PlaySound(IsHead ? "MufflerDisappear" : "MufflerWork");
        for (var time = TimeTracker.Create(DISAPPEAR_TIME, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            var rate = Easing.CubicOut(time.IntervalRate01);
            view.SpriteScale = Vector3.Lerp(Vector3.One, new(IsHead ? 0 : 1, 0, 1), rate);
            view.SpriteOffsetRaw = Coordinates.CellToWorld(from) * (rate / 2);
            yield return WaitFor.Update();
        }
        view.Node.SetActive(false);
        yield return Exitable.Dispatch(new Destroyed { Cell = cell });
    }
}
