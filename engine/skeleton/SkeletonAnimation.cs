namespace Engine;

/// <summary>Draws an animated figure in the world.</summary>
public sealed class SkeletonAnimation : Renderer
{
    readonly MeshBuilder mesh = new();

    [RunTimeOnly] public Skeleton Skeleton { get; private set; } = null!;
    [RunTimeOnly] public SkeletonTrack Track { get; private set; } = null!;

    /// <summary>Around the figure as it was built last, seen from this node.</summary>
    public Rect LocalBounds
    {
        get
        {
            if (mesh.VertexCount == 0) return default;
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref var vertex in mesh.Vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
            return Rect.FromMinMax(min.X, min.Y, max.X, max.Y);
        }
    }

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
