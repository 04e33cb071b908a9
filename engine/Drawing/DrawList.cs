namespace Engine;

/// <summary>
/// Triangles of a camera's picture, already in the world and in drawing order. Neighbours with the same material, texture and clip
/// become one draw call. Whoever is drawn (<see cref="IDrawn.Draw"/>) only adds: clip, mask and alpha of the filters above are put on here.
/// </summary>
internal sealed class DrawList
{
    /// <summary>A whole mesh with its parts. Null material: the default one; null textures: plain white.</summary>
    public void Add(MeshBuilder mesh, in Matrix4x4 place, Material? material = null, MaterialPropertyBlock? block = null) =>
        throw new NotImplementedException();

    /// <summary>Room for corners of quads (lower left, upper left, upper right, lower right), to be filled at once, in the world, premultiplied.</summary>
    public Span<DrawVertex> AddQuads(int count, Texture? texture, Material? material = null, MaterialPropertyBlock? block = null) =>
        throw new NotImplementedException();
}
