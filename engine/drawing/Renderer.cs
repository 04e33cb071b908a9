namespace Engine;

/// <summary>Something that is drawn in the world, at a place given by sorting layer, order and tree order.</summary>
public abstract class Renderer : ScriptComponent, IDrawn
{
    Material?[] shared = [null];
    bool[] isOwn = [false];
    MaterialPropertyBlock? block;
    bool wasSeen;
    int seenInFrame = -2;

    /// <summary>A copy of this renderer's own, made at first use.</summary>
    [RunTimeOnly]
    public Material Material { get => Own(0); set => SharedMaterial = value; }

    [Setting("material")]
    public Material SharedMaterial
    {
        get => shared[0].OrNull() ?? Material.Default;
        set => (shared[0], isOwn[0]) = (value, false);
    }

    /// <summary>Copies of this renderer's own.</summary>
    [RunTimeOnly]
    public Material[] Materials
    {
        get
        {
            var own = new Material[shared.Length];
            for (var i = 0; i < own.Length; i++) own[i] = Own(i);
            return own;
        }
        set => SharedMaterials = value;
    }

    [Setting("materials")]
    public Material[] SharedMaterials
    {
        get => Array.ConvertAll(shared, m => m.OrNull() ?? Material.Default);
        set
        {
            shared = value.Length == 0 ? [null] : [.. value];
            isOwn = new bool[shared.Length];
        }
    }

    public int SortingOrder { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    /// <summary>In the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether some camera showed a part of it in the last frame.</summary>
    public bool IsVisible => seenInFrame >= Time.FrameCount - 1;

    private protected MaterialPropertyBlock? Block => block;

    /// <summary>Copies the block's values into the renderer.</summary>
    public void SetPropertyBlock(MaterialPropertyBlock? source)
    {
        if (source is null || source.IsEmpty)
        {
            block = null;
            return;
        }
        block ??= new();
        block.Sheet.CopyFrom(source.Sheet);
    }

    /// <summary>Replaces what the block held.</summary>
    public void GetPropertyBlock(MaterialPropertyBlock target)
    {
        if (block is null) target.Clear();
        else target.Sheet.CopyFrom(block.Sheet);
    }

    void IDrawn.Draw(DrawList list)
    {
        var before = list.Seen;
        AddTo(list);
        list.EndRun();
        if (list.Seen != before) seenInFrame = Time.FrameCount;
    }

    /// <summary>Once a frame, after all cameras: tells the components beside this one when it came into view or left it.</summary>
    internal void ReportSeen()
    {
        var isSeen = seenInFrame == Time.FrameCount;
        if (isSeen == wasSeen) return;
        wasSeen = isSeen;
        foreach (var component in Node.Components.ToArray())
        {
            if (component is not ScriptComponent { IsWoken: true } listener || !listener.Kind.Has(isSeen ? Callbacks.Visible : Callbacks.Invisible)) continue;
            if (isSeen) Guard.Call(listener, static c => c.OnVisible());
            else Guard.Call(listener, static c => c.OnInvisible());
        }
    }

    /// <summary>Adds the triangles, in the world.</summary>
    private protected abstract void AddTo(DrawList list);

    /// <summary>The material of a part; parts beyond the last one share it.</summary>
    private protected Material MaterialOf(int part) => shared[Math.Min(part, shared.Length - 1)].OrNull() ?? Material.Default;

    Material Own(int index)
    {
        if (isOwn[index] && shared[index]) return shared[index]!;
        isOwn[index] = true;
        return shared[index] = new(shared[index].OrNull() ?? Material.Default);
    }
}
