namespace Varnok;

/// <summary>Shows a piece that has one sprite for each of its levels; one of them is visible at a time.</summary>
public class MultiSpriteTileView : TileView
{
    /// <summary>The relief picture of each sprite, which lets lights glint on it; null where there is none.</summary>
    [Setting] public List<Sprite?> NormalTextureList = [];
    [Setting] public List<SpriteRenderer> RendererList = [];

    /// <summary>Shows the sprite with this index and hides the others; an index out of range hides all.</summary>
    public void ToggleActive(int activeIndex)
    {
        for (var i = 0; i < RendererList.Count; i++) RendererList[i].Node.SetActive(i == activeIndex);
    }

    public void ApplyNormal()
    {
        for (var i = 0; i < RendererList.Count; i++) RendererList[i].SecondSprite = NormalTextureList.ElementAtOrDefault(i);
    }

    public override void SetSortingOrder(StageSortingOrder sort)
    {
        foreach (var renderer in RendererList) renderer.SetSortingOrder(sort);
    }

    protected override void Paint(Color color)
    {
        foreach (var renderer in RendererList) renderer.Color = color;
    }

    protected override void OnUpdate()
    {
        foreach (var renderer in RendererList) Light(renderer);
    }
}
