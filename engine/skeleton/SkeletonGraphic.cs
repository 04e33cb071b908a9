namespace Engine;

/// <summary>Draws an animated figure inside of a canvas, with its feet at the pivot. The graphic's colour tints the whole figure.</summary>
public sealed class SkeletonGraphic : Graphic
{
    [RunTimeOnly] public Skeleton Skeleton { get; private set; } = null!;
    [RunTimeOnly] public SkeletonTrack Track { get; private set; } = null!;

    /// <summary>Sets the figure; to be called once, right after the component was added.</summary>
    public void Initialize(SkeletonData data)
    {
        Skeleton = new(data);
        Track = new(Skeleton);
        SetVerticesDirty();
    }

    /// <summary>Applies changes made after this frame's update, so that they show at once.</summary>
    public void Refresh()
    {
        Track.Pose();
        SetVerticesDirty();
    }

    protected internal override void OnUpdate()
    {
        if (Skeleton is null) return;
        Track.Advance(Time.Delta);
        Refresh();
    }

    protected internal override void Build(MeshBuilder mesh)
    {
        if (Skeleton is null) return;
        if (Track.IsStale) Track.Pose();
        SkeletonMesh.Build(Skeleton, Color, mesh);
    }
}
