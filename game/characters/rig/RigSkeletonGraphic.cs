namespace Varnok;

/// <summary>A skeleton that is drawn as part of a canvas, in the order of the nodes.</summary>
public class RigSkeletonGraphic : RigSkeleton
{
    SkeletonGraphic graphic = null!;

    public override void UpdateNow() => graphic.Refresh();

    /// <summary>Tints the whole character.</summary>
    public void SetColor(Color color) => graphic.Color = color;

    protected override void InitializeView(SkeletonData dataAsset, out Skeleton skeleton, out SkeletonTrack state)
    {
        graphic = Node.AddComponent<SkeletonGraphic>();
        graphic.RaycastTarget = false;
        graphic.Initialize(dataAsset);
        (skeleton, state) = (graphic.Skeleton, graphic.Track);
    }
}
