namespace Engine;

/// <summary>Something that is drawn in the world. What lies in front follows from sorting layer, order and place in the tree.</summary>
public abstract class Renderer : ScriptComponent, IDrawn
{
    Material?[] shared = [null];
    bool[] isOwn = [false];
    MaterialPropertyBlock? block;
    bool wasSeen;
    int seenInFrame = -2;

    /// <summary>This renderer's own copy of its first material, made at first use; changes to it affect no other renderer.</summary>
    [RunTimeOnly]
    public Material Material { get => Own(0); set => SharedMaterial = value; }

    [Setting("material")]
    public Material SharedMaterial
    {
        get => shared[0].OrNull() ?? Material.Default;
        set => (shared[0], isOwn[0]) = (value, false);
    }

    /// <summary>This renderer's own copies of all its materials; changes to them affect no other renderer.</summary>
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

    /// <summary>The box around all that is drawn, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether some camera showed a part of it in the last frame.</summary>
    public bool IsVisible => seenInFrame >= Time.FrameCount - 1;

    private protected MaterialPropertyBlock? Block => block;

    /// <summary>Overrides values of the material with copies of the block's; null or an empty block takes them away again.</summary>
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

    /// <summary>Copies the values that override the material's into the block, in place of what it held.</summary>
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

    /// <summary>Tells the components on this node when it came into view or left it; called once a frame, after all cameras.</summary>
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

    /// <summary>Adds the renderer's triangles to the list, in world coordinates.</summary>
    private protected abstract void AddTo(DrawList list);

    /// <summary>The material of a part of the mesh; parts beyond the last material use that one.</summary>
    private protected Material MaterialOf(int part) => shared[Math.Min(part, shared.Length - 1)].OrNull() ?? Material.Default;

    Material Own(int index)
    {
        if (isOwn[index] && shared[index]) return shared[index]!;
        isOwn[index] = true;
        return shared[index] = new(shared[index].OrNull() ?? Material.Default);
    }
}
