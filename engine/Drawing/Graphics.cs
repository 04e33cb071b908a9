/*
 * Declares static calls for drawing without a Camera. Target belongs to the class, so it is one
 * setting for all callers, and Copy takes its own target as an argument instead.
 */
namespace Engine;

/// <summary>Drawing by hand, outside of cameras.</summary>
public static class Graphics
{
    /// <summary>Null: the screen.</summary>
    public static RenderTexture? Target { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public static void Clear(Color color) => throw new NotImplementedException();
    public static void SetView(Rect world) => throw new NotImplementedException();
    public static void Copy(Texture source, RenderTexture? target, Material? material = null) => throw new NotImplementedException();
    public static void DrawMesh(Mesh mesh, Material material, Matrix4x4 place, int subMesh = 0) => throw new NotImplementedException();
}
