/*
 * Keeps two lists in step by index: the relief at an index belongs to the sprite at the same
 * index. ApplyNormal chooses the material of each sprite, and OnUpdate then lights those that have
 * a relief.
 */
namespace Varnok;

/// <summary>A piece with one sprite for each level, of which one is shown.</summary>
public class MultiSpriteTileView : TileView
{
    /// <summary>The relief of each sprite; some have none.</summary>
    [Setting] public List<Texture?> NormalTextureList = [];
    [Setting] public List<SpriteRenderer> RendererList = [];

    /// <summary>
    /// Filled on the first ApplyNormal, before any material is replaced, so a later call can put
    /// the first one back.
    /// </summary>
    Material?[] originalMaterials = [];

    /// <summary>Any other number hides all.</summary>
    public void ToggleActive(int activeIndex)
    {
        // Tile.ShowLevel passes the level less one: level 3 shows index 2, while levels 1 and 0
        // both show index 0.
        for (var i = 0; i < RendererList.Count; i++) RendererList[i].Node.SetActive(i == activeIndex);
    }

    public void ApplyNormal()
    {
        if (originalMaterials.Length != RendererList.Count) originalMaterials = new Material?[RendererList.Count];
        for (var i = 0; i < RendererList.Count; i++)
        {
            var original = originalMaterials[i] ??= RendererList[i].SharedMaterial;
            RendererList[i].SharedMaterial = ReliefOf(i) != null && TileSprites.FindReliefMaterial() is { } material ? material : original;
        }
    }

    public override void SetSortingOrder(StageSortingOrder sort)
    {
        foreach (var renderer in RendererList) renderer.SetSortingOrder(sort);
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < RendererList.Count; i++)
            if (ReliefOf(i) is { } relief)
                Light(RendererList[i], relief);
    }

    /// <summary>
    /// The relief list may be shorter than the sprite list; sprites past its end count as having
    /// none.
    /// </summary>
    Texture? ReliefOf(int index) => index < NormalTextureList.Count ? NormalTextureList[index] : null;
}
