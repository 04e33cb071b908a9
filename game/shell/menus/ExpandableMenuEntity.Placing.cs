namespace Varnok;

// The part of a group of buttons that decides which entry is in which place.
public abstract partial class ExpandableMenuEntity
{
    /// <summary>How many times the group has shown the next entry; the entries are rotated by this number.</summary>
    int swapIndex;

    public void RefreshSlotVisible()
    {
        swapTime = 0;
        swapChore.SafeCancel();
        SortSlotEntities();
        RefreshVisible(false);

        // The first entry goes into the main slot.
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

    /// <summary>Sorts the entries: those that can be shown come first, by priority, rotated so that the current one leads.</summary>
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
