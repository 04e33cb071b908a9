namespace Varnok;

/// <summary>Which entry stands where.</summary>
public abstract partial class ExpandableMenuEntity
{
    /// <summary>How many places the entries have moved on: each swap shows the next one.</summary>
    int swapIndex;

    public void RefreshSlotVisible()
    {
        swapTime = 0;
        swapChore.SafeCancel();
        SortSlotEntities();
        RefreshVisible(false);

        // The first stands in the main slot.
        var place = -1;
        var count = 0;
        foreach (var entity in SlotEntities)
        {
            var isShown = CanShow(entity);
            if (isShown) count++;
            if (!IsVisible || !isShown)
            {
                entity.SetVisible(false);
                continue;
            }
            if (place < 0) Place(entity, MainSlot);
            else if (!IsExpanded) entity.SetVisible(false);
            else if (place < Slots.Count) Place(entity, Slots[place]);
            place++;
        }
        Button.SetActive(count > 1);
    }

    static bool CanShow(MenuSlotEntity entity) => entity.CheckVisibleCondition?.Invoke(true) ?? true;

    static void Place(MenuSlotEntity entity, RectTransform slot)
    {
        entity.SetVisible(true);
        entity.SetParent(slot);
    }

    /// <summary>Those with something to show come first, by their priority; then they move on by the swaps.</summary>
    void SortSlotEntities()
    {
        if (SlotEntities.Count == 0) return;
        var sorted = SlotEntities.OrderByDescending(entity => entity.IsDisplayable()).ThenByDescending(entity => entity.GetPriority()).ToArray();
        var count = GetDisplayableCount();
        if (swapIndex >= count) swapIndex = 0;
        SlotEntities.Clear();
        SlotEntities.AddRange(sorted[swapIndex..count]);
        SlotEntities.AddRange(sorted[..swapIndex]);
        SlotEntities.AddRange(sorted[count..]);
    }
}
