namespace Engine;

/// <summary>Draws an animated figure in the world.</summary>
public sealed class SkeletonAnimation : Renderer
{
    readonly MeshBuilder mesh = new();

    [RunTimeOnly] public Skeleton Skeleton { get; private set; } = null!;
    [RunTimeOnly] public SkeletonTrack Track { get; private set; } = null!;

    /// <summary>Around the figure as it was built last, seen from this node.</summary>
    public Rect LocalBounds => mesh.Bounds;

    public override Bounds Bounds => Bounds.Of(LocalBounds).Placed(Node.ToWorld);

    /// <summary>To be called once, right after the component was added.</summary>
    public void Initialize(SkeletonData data)
    {
        Skeleton = new(data);
        Track = new(Skeleton);
    }

    /// <summary>Shows in this frame what was changed since its update.</summary>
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
