namespace Engine;

/// <summary>Something that a canvas draws.</summary>
public abstract class Graphic : UIComponent, ILayoutItem
{
    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Null: the default one.</summary>
    public virtual Material? Material { get; set; }
    public bool RaycastTarget { get; set; } = true;
    public Canvas? Canvas => throw new NotImplementedException();

    /// <summary>What the mesh is drawn with; null is plain white.</summary>
    public virtual Texture? MainTexture => null;

    public virtual float MinWidth => -1;
    public virtual float PreferredWidth => -1;
    public virtual float FlexibleWidth => -1;
    public virtual float MinHeight => -1;
    public virtual float PreferredHeight => -1;
    public virtual float FlexibleHeight => -1;
    public virtual int LayoutPriority => 0;

    /// <summary>Raised inside the call that marks the graphic, and only while it is active.</summary>
    public event Action? VerticesDirty, MaterialDirty, LayoutDirty;

    public virtual void CalculateHorizontal() { }
    public virtual void CalculateVertical() { }
    public void SetVerticesDirty() => VerticesDirty?.Invoke();
    public void SetMaterialDirty() => MaterialDirty?.Invoke();
    public void SetLayoutDirty() => LayoutDirty?.Invoke();
    public void SetAllDirty() => throw new NotImplementedException();

    protected internal abstract void Build(MeshBuilder mesh);
}
