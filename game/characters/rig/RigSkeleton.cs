namespace Varnok;

/// <summary>A skeleton on a node of its own, whose skin is put together from the skins of single parts.</summary>
public abstract class RigSkeleton : ResettableEntity<SkeletonData>
{
    [SceneNode(null, "RigSkeleton")] protected readonly SceneNode Node = null!;

    Skeleton skeleton = null!;
    SkeletonTrack state = null!;

    public Skeleton Skeleton => skeleton;
    public SkeletonTrack State => state;
    public Transform Tr => Node.Transform;
    public virtual int SortingOrder { get; set; }

    /// <summary>The names of slots that <see cref="SetSlot"/> and <see cref="SetSlots"/> don't change.</summary>
    public HashSet<string> IgnoreSlots { get; } = [];

    /// <summary>Shows all changes in the current frame.</summary>
    public abstract void UpdateNow();

    public void NewSkin(string skinName)
    {
        skeleton.Skin = new(skinName, skeleton.Slots.Length);
        IgnoreSlots.Clear();
    }

    public void ClearSkin()
    {
        skeleton.Skin.Clear();
        IgnoreSlots.Clear();
    }

    public void ResetSkin()
    {
        skeleton.Skin = skeleton.Data.DefaultSkin;
        IgnoreSlots.Clear();
    }

    public Skin? GetSkin(string? skinName) => skeleton.GetSkin(skinName);

    /// <summary>Sets the skin of a slot. Does nothing when the body lacks the slot, since animals are dressed by the same code.</summary>
    public void SetSlot(string slotName, Skin? skin)
    {
        if (!IgnoreSlots.Contains(slotName) && skeleton.FindSlot(slotName) is { } slot) SetAttachment(slot, skin);
    }

    public void SetSlots(string category, Skin? skin) => skeleton.SetSlots(category, skin, IgnoreSlots);
    public void SetAttachment(Slot slot, Skin? skin) => skeleton.SetAttachment(slot, skin);

    /// <summary>Sets the colour of a slot; does nothing when the body lacks it.</summary>
    public void SetColor(string slotName, Color color)
    {
        if (skeleton.FindSlot(slotName) is { } slot) slot.Color = color;
    }

    /// <summary>Colours the slots of a category whose names start with one prefix and not with the other; empty ones don't count.</summary>
    public void SetColors(string category, Color color, string ignorePrefix = "", string allowPrefix = "")
    {
        foreach (var slot in skeleton.Slots)
        {
            if (!SkeletonExtMethod.IsInCategory(slot.Name, category)) continue;
            if (ignorePrefix.Length > 0 && slot.Name.StartsWith(ignorePrefix, StringComparison.Ordinal)) continue;
            if (slot.Name.StartsWith(allowPrefix, StringComparison.Ordinal)) slot.Color = color;
        }
    }

    public void SetScale(string boneName, float scaleX, float scaleY) => skeleton.SetScale(boneName, scaleX, scaleY);
    public void SetScale(string boneName, float scale) => skeleton.SetScale(boneName, scale);
    public void SetOffset(string boneName, float offsetX, float offsetY) => skeleton.SetOffset(boneName, offsetX, offsetY);

    /// <summary>Shows in every slot what the skin has for the normal pose.</summary>
    public void SetSlotsToSetupPose(bool resetColor) => skeleton.SetSlotsToSetupPose(resetColor);
    public void SetBonesToSetupPose() => skeleton.SetBonesToSetupPose();
    public void UpdateWorldTransform() => skeleton.UpdateWorldTransform();
    public Slot? FindSlot(string slotName) => skeleton.FindSlot(slotName);
    public Bone? FindBone(string boneName) => skeleton.FindBone(boneName);

    protected override void OnCleanup() { }

    protected override bool OnSetup(SkeletonData dataAsset)
    {
        InitializeView(dataAsset, out skeleton, out state);
        return true;
    }

    protected abstract void InitializeView(SkeletonData dataAsset, out Skeleton skeleton, out SkeletonTrack state);
}
