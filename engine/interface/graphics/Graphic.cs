namespace Engine;

/// <summary>The base of all that a canvas draws. Its mesh is kept until something about it changes.</summary>
public abstract class Graphic : UIComponent, ILayoutItem, IDrawn
{
    readonly MeshBuilder mesh = new();
    Color color = Color.White, tint = Color.White;
    Material? material;
    Canvas? canvas;
    bool meshHolds, canvasHolds;

    /// <summary>The smallest rectangle around the mesh, in the node's coordinates.</summary>
    Rect meshBounds;

    public virtual Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            SetVerticesDirty();
        }
    }

    /// <summary>The material that the graphic is drawn with; null stands for the default one.</summary>
    public virtual Material? Material
    {
        get => material;
        set
        {
            if (ReferenceEquals(material, value)) return;
            material = value;
            SetMaterialDirty();
        }
    }

    public bool RaycastTarget { get; set; } = true;

    /// <summary>The nearest canvas above the graphic.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (!canvasHolds || canvas == null) (canvas, canvasHolds) = (Node.GetComponentInParent<Canvas>(), IsActiveAndEnabled);
            return canvas;
        }
    }

    /// <summary>The texture of the mesh; null stands for plain white.</summary>
    public virtual Texture? MainTexture => null;

    public virtual float MinWidth => -1;
    public virtual float PreferredWidth => -1;
    public virtual float FlexibleWidth => -1;
    public virtual float MinHeight => -1;
    public virtual float PreferredHeight => -1;
    public virtual float FlexibleHeight => -1;
    public virtual int LayoutPriority => 0;

    /// <summary>Raised at once when vertices, material or layout are marked as changed, but only while the graphic is active.</summary>
    public event Action? VerticesDirty, MaterialDirty, LayoutDirty;

    public virtual void CalculateHorizontal() { }
    public virtual void CalculateVertical() { }

    public void SetVerticesDirty()
    {
        meshHolds = false;
        if (VerticesDirty != null && IsActiveAndEnabled) VerticesDirty();
    }

    public void SetMaterialDirty()
    {
        if (MaterialDirty != null && IsActiveAndEnabled) MaterialDirty();
    }

    public void SetLayoutDirty()
    {
        if (!IsActiveAndEnabled) return;
        LayoutUtility.MarkDirty(RectTr);
        LayoutDirty?.Invoke();
    }

    public void SetAllDirty()
    {
        SetLayoutDirty();
        SetVerticesDirty();
        SetMaterialDirty();
    }

    protected internal abstract void Build(MeshBuilder mesh);

    /// <summary>The colour by which a widget shows its state; it multiplies the graphic's own.</summary>
    internal Color Tint
    {
        set
        {
            if (tint == value) return;
            tint = value;
            SetVerticesDirty();
        }
    }

    /// <summary>Whether the graphic is not drawn itself, but only lends its outline to a mask.</summary>
    internal bool IsUnseen { get; set; }

    int IDrawn.SortingOrder => 0;
    string IDrawn.SortingLayerName => SortingLayers.Default;

    void IDrawn.Draw(DrawList list) => Draw(list);

    internal void Draw(DrawList list)
    {
        // A node that is about to be destroyed has left its canvas already.
        if (IsUnseen || Canvas is null) return;
        if (!meshHolds) Rebuild();
        if (mesh.VertexCount > 0 && list.Shows(meshBounds, Node.ToWorld)) list.Add(mesh, Node.ToWorld, material.OrNull());
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        MainTexture?.ReadAhead();
        SetVerticesDirty();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        canvasHolds = false;
    }

    internal override void CanvasesChanged()
    {
        canvasHolds = false;
        base.CanvasesChanged();
    }

    protected internal override void OnRectChanged() => SetVerticesDirty();

    void Rebuild()
    {
        // Set before the call, so that a graphic that marks itself while it builds is built again.
        meshHolds = true;
        mesh.Clear();
        Guard.Call(this, mesh, static (graphic, builder) => graphic.Build(builder));
        meshBounds = mesh.Bounds;
        if (tint == Color.White) return;
        Color32 light = tint;
        light = light.Premultiplied();
        foreach (ref var vertex in mesh.Vertices)
            vertex.Color = new(Color32.Times(vertex.Color.r, light.r), Color32.Times(vertex.Color.g, light.g),
                Color32.Times(vertex.Color.b, light.b), Color32.Times(vertex.Color.a, light.a));
    }
}
