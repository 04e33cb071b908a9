/*
 * Draws a RigSkeleton in the world through components that InitializeView adds to its node during
 * Setup; SortingOrder and UpdateNow use them and so work only afterwards.
 */
namespace Varnok;

/// <summary>A skeleton that is drawn in the world, and whose animations play sounds.</summary>
public class RigSkeletonAnimation : RigSkeleton
{
    SkeletonAnimation renderer = null!;
    SortingGroup sortingGroup = null!;

    public override int SortingOrder { get => sortingGroup.SortingOrder; set => sortingGroup.SortingOrder = value; }

    public override void UpdateNow() => renderer.Refresh();

    protected override void InitializeView(SkeletonData dataAsset, out Skeleton skeleton, out SkeletonTrack state)
    {
        renderer = Node.AddComponent<SkeletonAnimation>();
        // Has to run before Skeleton and Track are read, as it hands over the data.
        renderer.Initialize(dataAsset);
        sortingGroup = Node.AddComponent<SortingGroup>();
        Node.AddComponent<RigAssistant>().ProcessSoundEvent = true;
        (skeleton, state) = (renderer.Skeleton, renderer.Track);
    }
}
