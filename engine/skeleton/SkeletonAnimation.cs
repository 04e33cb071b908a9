namespace Engine;

/// <summary>Draws an animated figure in the world.</summary>
public sealed class SkeletonAnimation : Renderer
{
    readonly MeshBuilder mesh = new();

    [RunTimeOnly] public Skeleton Skeleton { get; private set; } = null!;
    [RunTimeOnly] public SkeletonTrack Track { get; private set; } = null!;

    /// <summary>The rectangle around the figure as it was last drawn, in the node's coordinates.</summary>
    public Rect LocalBounds => mesh.Bounds;

    public override Bounds Bounds => Bounds.Of(LocalBounds).Placed(Node.ToWorld);

    /// <summary>Sets the figure; to be called once, right after the component was added.</summary>
    public void Initialize(SkeletonData data)
    {
        Skeleton = new(data);
        Track = new(Skeleton);
    }

    /// <summary>Applies changes made after this frame's update, so that they show at once.</summary>
    public void Refresh()
    {
        Track.Pose();
        Build();
    }

    protected internal override void OnUpdate()
    {
        if (Skeleton is null) return;
        Track.Advance(Time.Delta);
        Track.Pose();
    }

    private protected override void AddTo(DrawList list)
    {
        if (Skeleton is null) return;
        if (Track.IsStale) Track.Pose();
        Build();
        if (mesh.VertexCount > 0) list.Add(mesh, Node.ToWorld, SharedMaterial, Block);
    }

    void Build()
    {
        mesh.Clear();
        SkeletonMesh.Build(Skeleton, Color.White, mesh);
    }
}
