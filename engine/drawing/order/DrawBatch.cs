using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Triangles that are drawn by one call.</summary>
internal struct DrawBatch
{
    /// <summary>The most pages that one call can read from; material and mask need four of the sixteen slots that every card has.</summary>
    public const int MostPages = 12;

    public Material Material;
    public BatchPages Pages;
    public int PageCount;

    /// <summary>Whether further pages may join. Choosing a page costs time at each pixel, so only what changes pages itself does.</summary>
    public bool MixesPages;
    public MaterialPropertyBlock? Block;
    public Rect Clip;
    public ShapeClip? Shape;

    /// <summary>The vertex that the indices count from. They are short, so one range of vertices holds only 65,000.</summary>
    public int BaseVertex;
    public int FirstRun, LastRun;
    public int FirstIndex, IndexCount;

    /// <summary>The corners of the box around all triangles of the batch, in the world.</summary>
    public Vector2 Min, Max;

    /// <summary>Whether triangles that would begin a batch of their own, with one page, can join this one.</summary>
    public readonly bool Takes(in DrawBatch other) =>
        ReferenceEquals(Material, other.Material) && ReferenceEquals(Block, other.Block)
        && ReferenceEquals(Shape, other.Shape) && BaseVertex == other.BaseVertex && Clip == other.Clip
        && (MixesPages && other.MixesPages && PageCount < MostPages || NumberOf(other.Pages[0]) < PageCount);

    /// <summary>Gives the number of a page in this batch, which is added if it is new.</summary>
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

/// <summary>The textures that one call reads from; null stands for plain white.</summary>
[InlineArray(DrawBatch.MostPages)]
internal struct BatchPages
{
    Texture? first;
}

/// <summary>Triangles that were added to the list together, and the next such run in the same batch.</summary>
internal struct DrawRun
{
    public int FirstIndex, IndexCount, Next;
    public Vector2 Min, Max;
}

/// <summary>One picture to draw, or a part of one: what is drawn into, the part of the world that is seen, and the batches.</summary>
internal struct DrawPass
{
    public RenderTexture? Target;
    public int Width, Height;
    public Color? ClearTo;
    public Matrix3x2 ToClip;
    public int FirstBatch, BatchCount;
}
