namespace Varnok;

/// <summary>A skeleton inside of a canvas, drawn in tree order.</summary>
public class RigSkeletonGraphic : RigSkeleton
{
    SkeletonGraphic graphic = null!;

    public override void UpdateNow() => graphic.Refresh();

    /// <summary>Tints the whole figure.</summary>
    public void SetColor(Color color) => graphic.Color = color;

    protected override void InitializeView(SkeletonData dataAsset, out Skeleton skeleton, out SkeletonTrack state)
    {
        graphic = Node.AddComponent<SkeletonGraphic>();
        graphic.RaycastTarget = false;
        graphic.Initialize(dataAsset);
        (skeleton, state) = (graphic.Skeleton, graphic.Track);
    }
}
