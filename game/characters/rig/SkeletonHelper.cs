/*
 * Forwards calls to one skeleton and keeps a set of slot names that skins must not touch. The set
 * is consulted only where a skin is put on by slot name in SetSlot or by category in SetSlots;
 * everything else goes straight to the skeleton.
 */
namespace Varnok;

/// <summary>Dresses a skeleton while leaving the slots in <see cref="IgnoreSlots"/> unchanged.</summary>
public class SkeletonHelper(Skeleton skeleton)
{
    public Skeleton Skeleton => skeleton;
    public HashSet<string> IgnoreSlots { get; } = [];

    public Skin? GetSkin(string? skinName) => skeleton.GetSkin(skinName);

    public void SetSlot(string slotName, Skin? skin)
    {
        if (!IgnoreSlots.Contains(slotName)) skeleton.SetSlot(slotName, skin);
    }

    /// <summary>
    /// A category stands for slots that this class doesn't list, so the skeleton gets the set to
    /// check them itself.
    /// </summary>
    public void SetSlots(string category, Skin? skin) => skeleton.SetSlots(category, skin, IgnoreSlots);
    public void SetAttachment(Slot slot, Skin? skin) => skeleton.SetAttachment(slot, skin);
    public void SetColor(string slotName, Color color) => skeleton.SetColor(slotName, color);
    public void SetColors(string category, Color color) => skeleton.SetColors(category, color);
    public void SetScale(string boneName, float scaleX, float scaleY) => skeleton.SetScale(boneName, scaleX, scaleY);
    public void SetScale(string boneName, float scale) => skeleton.SetScale(boneName, scale);
    public void SetOffset(string boneName, float offsetX, float offsetY) => skeleton.SetOffset(boneName, offsetX, offsetY);
    public void SetSlotsToSetupPose() => skeleton.SetSlotsToSetupPose(true);
}
