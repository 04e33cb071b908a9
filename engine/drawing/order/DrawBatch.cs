using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Triangles that are drawn by one call.</summary>
internal struct DrawBatch
{
    /// <summary>Every card has sixteen slots for textures; four are left to the material and the mask.</summary>
    public const int MostPages = 12;

    public Material Material;
    public BatchPages Pages;
    public int PageCount;

    /// <summary>Takes further pages. Choosing a page for each pixel has its price, so only meshes that change pages within themselves do.</summary>
    public bool MixesPages;
    public MaterialPropertyBlock? Block;
    public Rect Clip;
    public ShapeClip? Shape;

    /// <summary>Indices count from here: they are short, so that one range of vertices holds 65,000.</summary>
    public int BaseVertex;
    public int FirstRun, LastRun;
    public int FirstIndex, IndexCount;

    /// <summary>Around all of it, in the world.</summary>
    public Vector2 Min, Max;

    /// <summary>Whether the triangles of a batch with one page can be drawn with this one.</summary>
    public readonly bool Takes(in DrawBatch other) =>
        ReferenceEquals(Material, other.Material) && ReferenceEquals(Block, other.Block)
        && ReferenceEquals(Shape, other.Shape) && BaseVertex == other.BaseVertex && Clip == other.Clip
        && (MixesPages && other.MixesPages && PageCount < MostPages || NumberOf(other.Pages[0]) < PageCount);

    /// <summary>Gives the page's number in this batch; a new one is added.</summary>
    public int Use(Texture? page)
    {
        var number = NumberOf(page);
        if (number == PageCount) Pages[PageCount++] = page;
        return number;
    }

    readonly int NumberOf(Texture? page)
    {
        var number = 0;
        while (number < PageCount && !ReferenceEquals(Pages[number], page)) number++;
        return number;
    }
}

/// <summary>The textures that one call draws from; null is plain white.</summary>
[InlineArray(DrawBatch.MostPages)]
internal struct BatchPages
{
    Texture? first;
}

/// <summary>Triangles that were added together.</summary>
internal struct DrawRun
{
    public int FirstIndex, IndexCount, Next;
    public Vector2 Min, Max;
}

/// <summary>One picture, or a part of one: where it is drawn to, from where it is seen, and its batches.</summary>
internal struct DrawPass
{
    public RenderTexture? Target;
    public int Width, Height;
    public Color? ClearTo;
    public Matrix3x2 ToClip;
    public int FirstBatch, BatchCount;
}
