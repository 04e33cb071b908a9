namespace Engine;

/// <summary>Draws the mesh beside it, one material for each part.</summary>
public class MeshRenderer : Renderer
{
    public override Bounds Bounds => throw new NotImplementedException();
}
