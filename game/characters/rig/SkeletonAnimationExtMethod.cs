/*
 * Switches a SkeletonAnimation to another skin from its data, and keeps the present one if the
 * name is empty or unknown.
 */
namespace Varnok;

public static class SkeletonAnimationExtMethod
{
    /// <summary>Shows one of the skeleton's own skins.</summary>
    public static void SetSkin(this SkeletonAnimation renderer, string skinName)
    {
        if (renderer.Skeleton.GetSkin(skinName) is not { } skin) return;
        renderer.Skeleton.Skin = skin;
        renderer.Skeleton.SetSlotsToSetupPose(true);
        renderer.Refresh();
    }
}
