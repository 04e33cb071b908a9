namespace Varnok;

public static class SkeletonGraphicExtMethod
{
    /// <summary>Shows one of the skeleton's own skins.</summary>
    public static void SetSkin(this SkeletonGraphic graphic, string skinName)
    {
        if (graphic.Skeleton.GetSkin(skinName) is not { } skin) return;
        graphic.Skeleton.Skin = skin;
        graphic.Skeleton.SetSlotsToSetupPose(true);
        graphic.Refresh();
    }

    /// <summary>Plays an animation. An empty name stops the skeleton, an unknown one changes nothing.</summary>
    public static void SetAnimation(this SkeletonGraphic graphic, string animationName, bool animationLoop)
    {
        if (animationName.Length == 0) graphic.Track.Clear();
        else if (graphic.Skeleton.Data.FindClip(animationName) is { } clip) graphic.Track.Play(clip, animationLoop);
    }
}
