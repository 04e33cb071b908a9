namespace Varnok;

/// <summary>A piece with one sprite for each level, of which one is shown.</summary>
public class MultiSpriteTileView : TileView
{
    /// <summary>The relief of each sprite; some have none.</summary>
    [Setting] public List<Sprite?> NormalTextureList = [];
    [Setting] public List<SpriteRenderer> RendererList = [];

    /// <summary>Any other number hides all.</summary>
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
