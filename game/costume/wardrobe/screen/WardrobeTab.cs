using System.Collections;

namespace Varnok;

/// <summary>A tab of the wardrobe, with the scrolling list below it.</summary>
public sealed class WardrobeTab
{
    const float SCROLL_SECONDS = 0.2f;

    readonly Text? countText;
    readonly Transform? newMark;

    /// <param name="name">The first part of the node names "…Tab" and "…Content".</param>
    /// <param name="itemType">The type of costumes in the tab; Unknown for the tab of colours.</param>
    public WardrobeTab(Transform canvasTr, string name, CostumeItemType itemType)
    {
        ItemType = itemType;
        Toggle = canvasTr.FindChildByPath<Toggle>($"Tabs/{name}Tab")!;
        ScrollRect = canvasTr.FindChildByName<ScrollRect>($"{name}Content")!;
        countText = Toggle.Transform.FindChildByName<Text>("Count");
        newMark = Toggle.Transform.FindChildByName("NewMark");
        ScrollRect.Scrolled += _ => ReserveExposedCostumeSeen();
    }

    public CostumeItemType ItemType { get; }
    public Toggle Toggle { get; }
    public ScrollRect ScrollRect { get; }
    public RectTransform Content => ScrollRect.Content!;

    /// <summary>The cells in the order in which they are shown.</summary>
    public List<CostumeItemView> ItemViews { get; } = [];

    /// <summary>The cell that takes off a costume; null except for mannequins.</summary>
    public EmptyItemView? EmptyItemView { get; set; }

    /// <summary>Whether the runway zooms to the face, as for hair and colours.</summary>
    public bool ShowsFace => ItemType is CostumeItemType.Cosmetic or CostumeItemType.Unknown;

    public bool IsEmpty => ItemType != CostumeItemType.Unknown && ItemViews.Count == 0 && EmptyItemView == null;

    float ScrollY { get => Content.AnchoredPosition.Y; set => Content.AnchoredPosition = Content.AnchoredPosition with { Y = value }; }

    public void SetOpen(bool isOpen)
    {
        Toggle.SetQuietly(isOpen);
        ScrollRect.SetActive(isOpen);
    }

    /// <summary>Puts the same cells into another order.</summary>
    public void Arrange(List<CostumeItemView> sorted)
    {
        ItemViews.Clear();
        ItemViews.AddRange(sorted);
        var first = EmptyItemView == null ? 0 : 1;
        for (var i = 0; i < sorted.Count; i++)
            if (sorted[i].Tr.SiblingIndex != first + i)
                sorted[i].Tr.SiblingIndex = first + i;
    }

    /// <param name="wearerId">The character whose marks of seen costumes count.</param>
    public void UpdateItemCount(string wearerId)
    {
        var collected = ItemViews.Count(view => view.State == CostumeState.Collected);
        var unseen = ItemViews.Count(view =>
            view.State is CostumeState.Collected or CostumeState.Unlocked && !WardrobeModule.HasSeenCostume(wearerId, view.Item));
        countText!.Value = ItemViews.Count == 0 ? "" : $"{collected}/{ItemViews.Count}";
        newMark!.SetActive(unseen > 0);
        newMark!.FindChildByName<Text>("Text")!.Value = $"{unseen}";
    }

    /// <summary>Notes which new costumes were fully visible, so that their marks are gone the next time.</summary>
    public void ReserveExposedCostumeSeen()
    {
        var viewport = ScrollRect.Viewport!;
        foreach (var view in ItemViews)
        {
            if (view.ReserveCostumeSeen || !view.IsNew) continue;
            var mark = RectUtility.BoundsIn(view.NewMarkTr, viewport);
            view.ReserveCostumeSeen = mark.Min.Y >= viewport.Rect.y && mark.Max.Y <= viewport.Rect.yMax;
        }
    }

    /// <summary>Scrolls to the first new costume, or to the top when there is none.</summary>
    public IEnumerator AutoScrollToNewItem()
    {
        ScrollRect.StopMovement();
        var (from, to) = (ScrollY, 0f);
        if (ItemViews.Find(view => view.IsNew) is { } news)
        {
            var end = Math.Max(Content.Rect.height - ScrollRect.Viewport!.Rect.height, 0);
            to = Math.Clamp(-RectUtility.BoundsIn(news.Tr, Content).Max.Y, 0, end);
        }
        return TweenAnimation.Over(SCROLL_SECONDS, Easing.QuartOut, rate => ScrollY = float.Lerp(from, to, rate));
    }

    public void ScrollToTop()
    {
        ScrollRect.StopMovement();
        ScrollY = 0;
    }

    public void Clear()
    {
        EmptyItemView?.Cleanup();
        EmptyItemView = null;
        foreach (var view in ItemViews) view.Cleanup();
        ItemViews.Clear();
    }
}
