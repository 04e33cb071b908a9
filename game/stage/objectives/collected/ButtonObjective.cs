namespace Varnok;

public class ButtonObjective : ContentsObjective<ButtonBoxTile>
{
    protected override int GetRemaining(ButtonBoxTile holder) => holder.GetRemainButton();

    protected override void CollectFrom(ButtonBoxTile holder, Tile.DestroyMessageBase hit)
    {
        // A box that is destroyed as a whole still has all its levels, so all its buttons fly off.
        var (first, last) = hit.DestroyedCompeletely ? (holder.Level - 1, 0) : (holder.Level, holder.Level);
        for (var button = first; button >= last; button--)
            Collect(hit.Cell, hit.OrderEntity, OffsetOf(holder, ButtonBoxTile.BUTTON_FLY_OFFSET[button]));
    }

    [Makes(ObjectiveType.Button)]
    static ButtonObjective Make() => new();
}
