namespace Engine;

/// <summary>Something that is drawn in the world, at a place given by sorting layer, order and tree order.</summary>
public abstract class Renderer : ScriptComponent
{
    /// <summary>A copy of this renderer's own, made at first use.</summary>
    public Material Material { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Material SharedMaterial { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Material[] Materials { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Material[] SharedMaterials { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int SortingOrder { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    /// <summary>In the world.</summary>
    public abstract Bounds Bounds { get; }
    public bool IsVisible => throw new NotImplementedException();

    /// <summary>Copies the block's values into the renderer.</summary>
    public void SetPropertyBlock(MaterialPropertyBlock? block) => throw new NotImplementedException();

    /// <summary>Replaces what the block held.</summary>
    public void GetPropertyBlock(MaterialPropertyBlock block) => throw new NotImplementedException();
}
