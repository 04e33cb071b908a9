namespace Engine;

/// <summary>All that is drawn, in tree order. Enabled things enter it, disabled ones leave it.</summary>
internal static class DrawTree
{
    public static void Add(IDrawn drawn) => throw new NotImplementedException();
    public static void Remove(IDrawn drawn) => throw new NotImplementedException();
    public static void Add(IDrawGroup group) => throw new NotImplementedException();
    public static void Remove(IDrawGroup group) => throw new NotImplementedException();
    public static void Add(IDrawFilter filter) => throw new NotImplementedException();
    public static void Remove(IDrawFilter filter) => throw new NotImplementedException();

    /// <summary>To be called when the tree changed: a new parent, another place among siblings, a canvas that now overrides its sorting.</summary>
    public static void MarkChanged() => throw new NotImplementedException();

    /// <summary>What a camera draws, in this order, the lowest first. Hit tests walk it from its end.</summary>
    public static void InDrawOrder(Camera camera, List<IDrawn> found) => throw new NotImplementedException();

    /// <summary>What the filters above do to something.</summary>
    public static DrawLook LookOf(IDrawn drawn) => throw new NotImplementedException();
}
