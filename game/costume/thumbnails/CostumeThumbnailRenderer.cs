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

    /// <summary>Shows a costume on the mannequin. Returns false, with an error in the log, when this body can't wear it.</summary>
    public bool Dress(CostumeItem item)
    {
        RigSkel.ClearSkin();
        if (item.ItemType == CostumeItemType.Jacket && item.GetCharacterParts() is { } jacket)
            CharacterParts.ApplyIgnoreSlots(RigSkel, jacket.Specialty);
        return Render(item);
    }

    /// <summary>Reads the pictures of the costume; null when nothing is left to read.</summary>
    public AsyncOperation? ReadPictures() => Resources.ReadPictures(RigSkel.Tr.Node);

    /// <summary>Draws the costume as large as it fits.</summary>
    public void Draw(RenderTexture rt)
    {
        RigSkel.UpdateNow();
        var renderer = RigSkel.Tr.GetComponent<Renderer>()!;
        RenderTextureHelper.RenderNow(rt, renderer, Color.Clear, new(renderer.Bounds.Center, renderer.Bounds.Size * ROOM));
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
