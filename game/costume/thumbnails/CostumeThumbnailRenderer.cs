namespace Varnok;

/// <summary>Draws pictures of costumes on the part of a mannequin that they need. Each type of body has its own renderer.</summary>
public abstract class CostumeThumbnailRenderer : ResettableEntity
{
    const string SKIN_NAME = "Skin";

    /// <summary>The picture shows slightly more than the costume, so that the outline isn't cut off.</summary>
    const float ROOM = 1.02f;

    [Injection] readonly RigModule rigModule = null!;

    readonly HashSet<Skin> garments = [];

    public abstract BodyType BodyType { get; }

    [Managed] protected RigSkeleton RigSkel { get; private set; } = null!;

    /// <summary>Draws a costume as large as it fits. Returns false, with an error in the log, when this body can't wear it.</summary>
    public bool Render(RenderTexture rt, CostumeItem item)
    {
        RigSkel.ClearSkin();
        if (item.ItemType == CostumeItemType.Jacket && item.GetCharacterParts() is { } jacket)
            CharacterParts.ApplyIgnoreSlots(RigSkel, jacket.Specialty);
        if (!Render(item)) return false;
        RigSkel.UpdateNow();
        var renderer = RigSkel.Tr.GetComponent<Renderer>()!;
        RenderTextureHelper.RenderNow(rt, renderer, Color.Clear, new(renderer.Bounds.Center, renderer.Bounds.Size * ROOM));
        return true;
    }

    protected override bool OnSetup()
    {
        if (!rigModule.HasSkeleton(BodyType)) return false;
        RigSkel = rigModule.CreateSkeleton(BodyType, RigSkeletonType.Animation)!;
        RigSkel.Tr.SetActive(false);
        RigSkel.NewSkin(SKIN_NAME);
        return true;
    }

    /// <summary>Releases the textures of all drawn clothes, which would otherwise stay loaded.</summary>
    protected override void OnCleanup()
    {
        foreach (var skin in garments) skin.ForgetPictures();
        garments.Clear();
    }

    /// <summary>Dresses the empty skeleton in the costume; returns false when that isn't possible.</summary>
    protected abstract bool Render(CostumeItem item);

    protected Skin? GetGarment(string? skinName)
    {
        var skin = RigSkel.GetSkin(skinName);
        if (skin != null) garments.Add(skin);
        return skin;
    }

    protected void SetSlots(ReadOnlySpan<string> slots, Skin? skin)
    {
        foreach (var slot in slots) RigSkel.SetSlot(slot, skin);
    }

    protected static CosmeticInfo? FindCosmetic(RigRow rig, CostumeItem item)
    {
        var cosmetic = rig.GetCosmeticInfo(item.CostumeId);
        if (cosmetic == null) EngineConsole.Error("CosmeticInfo 찾을 수 없음 " + item.GetUniqueKey());
        return cosmetic;
    }

    protected static bool Refuse(CostumeItem item)
    {
        EngineConsole.Error("렌더링 지원하지 않는 CostumeType " + item.ItemType);
        return false;
    }
}
