/*
 * Collects yarn out of baskets: one hit can empty several slots, and each slot is collected
 * separately with the sprite and trail of its own color.
 */
namespace Varnok;

public class YarnObjective : ContentsObjective<YarnBasketTile>
{
    protected override int GetRemaining(YarnBasketTile holder) => holder.GetRemainYarn();

    protected override void CollectFrom(YarnBasketTile holder, Tile.DestroyMessageBase hit)
    {
        foreach (var slot in holder.GetDestroyingSlotIndexes())
        {
            var color = holder.GetIndexColor(slot);
            // The slot number is also the index into the offset table, so the table needs an entry
            // for each slot that a basket can report.
            var offset = OffsetOf(holder, YarnBasketTile.YARN_FLY_OFFSET[slot]);
            Collect(hit.Cell, hit.OrderEntity, offset, YarnBasketTile.GetYarnSprite(color), ColorObjective.GetTrail(color));
        }
    }

    [Makes(ObjectiveType.Yarn)]
    static YarnObjective Make() => new();
}
