namespace Engine;

/// <summary>
/// Triangles of one or more pictures, already in the world and in drawing order, in one buffer of vertices. What shares material, texture
/// and clip becomes one draw call, also when others were added in between but lie elsewhere. Meshes of several textures, such as
/// dressed figures, share a call for as many pages as a batch holds. Whoever is drawn (<see cref="IDrawn.Draw"/>)
/// only adds: clip, mask and alpha of the filters above are put on here.
/// </summary>
internal sealed class DrawList
{
    public const int VerticesInRange = 65_000;

    /// <summary>How many older runs are searched for a batch to join. Beyond that, a new draw call costs less.</summary>
    const int RunsToCompare = 256;

    DrawVertex[] vertices = new DrawVertex[1024];
    ushort[] added = new ushort[2048], indices = new ushort[2048];
    DrawRun[] runs = new DrawRun[256];
    DrawBatch[] batches = new DrawBatch[64];
    DrawPass[] passes = new DrawPass[4];
    int vertexCount, addedCount, indexCount, runCount, baseVertex;

    DrawLook look;
    Vector2 viewMin, viewMax;

    // Room that was handed out and that the caller is still filling.
    int openVertex = -1, openTriangles;
    Texture? openTexture;
    Material? openMaterial;
    MaterialPropertyBlock? openBlock;

    public ReadOnlySpan<DrawVertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<ushort> Indices => indices.AsSpan(0, indexCount);
    public ReadOnlySpan<DrawBatch> Batches => batches.AsSpan(0, BatchCount);
    public ReadOnlySpan<DrawPass> Passes => passes.AsSpan(0, PassCount);
    public int BatchCount { get; private set; }
    public int PassCount { get; private set; }

    /// <summary>Goes up whenever something is added that lies in view.</summary>
    public int Seen { get; private set; }

    /// <summary>Begins a picture: everything that is added until the next call belongs to it.</summary>
    public void BeginPass(in DrawPass pass)
    {
        EndRun();
        GrowFor(ref passes, PassCount + 1);
        passes[PassCount] = pass;
        passes[PassCount++].FirstBatch = BatchCount;
        look = DrawLook.Plain;

        // What the camera sees, in the world: things outside are left out.
        if (!Matrix3x2.Invert(pass.ToClip, out var toWorld)) toWorld = default;
        var center = toWorld.Translation;
        var reach = Vector2.Abs(new(toWorld.M11, toWorld.M12)) + Vector2.Abs(new(toWorld.M21, toWorld.M22));
        (viewMin, viewMax) = (center - reach, center + reach);
    }

    public void EndPass()
    {
        EndRun();
        ref var pass = ref passes[PassCount - 1];
        pass.BatchCount = BatchCount - pass.FirstBatch;
    }

    /// <summary>Sets how everything that follows is clipped, masked and faded.</summary>
    public void SetLook(in DrawLook look)
    {
        EndRun();
        this.look = look;
    }

    /// <summary>Whether a part of a rectangle may be seen; what is out of view, as most rows of a long list, needs no copying.</summary>
    public bool Shows(in Rect local, in Matrix4x4 place)
    {
        if (look.Alpha <= 0) return false;
        var (x, y) = (new Vector2(place.M11, place.M12), new Vector2(place.M21, place.M22));
        var center = new Vector2(place.M41, place.M42) + local.Center.X * x + local.Center.Y * y;
        var reach = (Vector2.Abs(x) * local.width + Vector2.Abs(y) * local.height) / 2;
        return IsInView(center - reach, center + reach);
    }

    /// <summary>Adds a whole mesh with its parts. Null stands for the default material; a part without a texture is plain white.</summary>
    public void Add(MeshBuilder mesh, in Matrix4x4 place, Material? material = null, MaterialPropertyBlock? block = null)
    {
        EndRun();
        var source = mesh.Vertices;
        if (source.Length is 0 or > VerticesInRange || look.Alpha <= 0) return;
        var first = Reserve(source.Length);
        var target = vertices.AsSpan(first, source.Length);
        var (x, y, origin) = (new Vector2(place.M11, place.M12), new Vector2(place.M21, place.M22), new Vector2(place.M41, place.M42));
        source.CopyTo(target);
        foreach (ref var vertex in target) vertex.Position = origin + vertex.Position.X * x + vertex.Position.Y * y;
        if (!Finish(first, out var min, out var max)) return;

        var all = mesh.Indices;
        var parts = mesh.Parts;
        foreach (var part in parts)
        {
            var start = addedCount;
            GrowFor(ref added, start + part.Count);
            foreach (var index in all.Slice(part.First, part.Count)) added[addedCount++] = (ushort)(first - baseVertex + index);
            AddRun(start, min, max, part.Texture, material, block, mixesPages: parts.Count > 1);
        }
    }

    /// <summary>
    /// Gives room for the corners of quads (lower left, upper left, upper right, lower right).
    /// The caller must fill it at once, in world coordinates and with premultiplied colours.
    /// </summary>
    public Span<DrawVertex> AddQuads(int count, Texture? texture, Material? material = null, MaterialPropertyBlock? block = null)
    {
        EndRun();
        count = Math.Min(count, VerticesInRange / 4);
        openVertex = Reserve(count * 4);
        (openTexture, openMaterial, openBlock) = (texture, material, block);
        return vertices.AsSpan(openVertex, count * 4);
    }

    /// <summary>Gives room for corners of any triangles, whose indices count from the first of these corners.</summary>
    public Span<DrawVertex> AddTriangles(int count, ReadOnlySpan<int> triangles, Texture? texture, Material? material = null, MaterialPropertyBlock? block = null)
    {
        var room = AddQuads(0, texture, material, block);
        if (count > VerticesInRange) return room;
        openVertex = Reserve(count);
        GrowFor(ref added, addedCount + triangles.Length);
        foreach (var index in triangles) added[addedCount + openTriangles++] = (ushort)(openVertex - baseVertex + index);
        return vertices.AsSpan(openVertex, count);
    }

    /// <summary>Takes in the quads or triangles whose room was handed out last, now that the caller has filled it.</summary>
    public void EndRun()
    {
        if (openVertex < 0) return;
        var (first, start) = (openVertex, addedCount);
        openVertex = -1;
        addedCount += openTriangles;
        openTriangles = 0;
        if (vertexCount == first || !Finish(first, out var min, out var max))
        {
            addedCount = start;
            return;
        }
        if (addedCount == start)
        {
            GrowFor(ref added, start + (vertexCount - first) / 4 * 6);
            for (var corner = first - baseVertex; corner < vertexCount - baseVertex; corner += 4)
            {
                added[addedCount] = added[addedCount + 3] = (ushort)corner;
                added[addedCount + 1] = (ushort)(corner + 1);
                added[addedCount + 2] = added[addedCount + 4] = (ushort)(corner + 2);
                added[addedCount + 5] = (ushort)(corner + 3);
                addedCount += 6;
            }
        }
        AddRun(start, min, max, openTexture, openMaterial, openBlock);
    }

    /// <summary>Puts the indices of each batch side by side, ready for the device.</summary>
    public void Close()
    {
        EndRun();
        GrowFor(ref indices, addedCount);
        indexCount = 0;
        for (var i = 0; i < BatchCount; i++)
        {
            ref var batch = ref batches[i];
            batch.FirstIndex = indexCount;
            for (var run = batch.FirstRun; run >= 0; run = runs[run].Next)
            {
                added.AsSpan(runs[run].FirstIndex, runs[run].IndexCount).CopyTo(indices.AsSpan(indexCount));
                indexCount += runs[run].IndexCount;
            }
            batch.IndexCount = indexCount - batch.FirstIndex;
        }
    }

    public void Clear()
    {
        batches.AsSpan(0, BatchCount).Clear();
        passes.AsSpan(0, PassCount).Clear();
        (vertexCount, addedCount, indexCount, runCount, baseVertex, BatchCount, PassCount) = (0, 0, 0, 0, 0, 0, 0);
        (openVertex, openTexture, openMaterial, openBlock) = (-1, null, null, null);
    }

    int Reserve(int count)
    {
        if (vertexCount + count - baseVertex > VerticesInRange) baseVertex = vertexCount;
        GrowFor(ref vertices, vertexCount + count);
        var first = vertexCount;
        vertexCount += count;
        return first;
    }

    /// <summary>Fades the newest vertices and measures the box around them; false, and they are removed, when none shows.</summary>
    bool Finish(int first, out Vector2 min, out Vector2 max)
    {
        var range = vertices.AsSpan(first, vertexCount - first);
        (min, max) = (new(float.MaxValue), new(float.MinValue));
        foreach (ref var vertex in range)
        {
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
        }
        if (look.Alpha <= 0 || !IsInView(min, max))
        {
            vertexCount = first;
            return false;
        }
        Seen++;
        if (look.Alpha >= 1) return true;
        var alpha = (byte)(look.Alpha * 255 + 0.5f);
        foreach (ref var vertex in range)
        {
            var color = vertex.Color;
            vertex.Color = new(Color32.Times(color.r, alpha), Color32.Times(color.g, alpha), Color32.Times(color.b, alpha), Color32.Times(color.a, alpha));
        }
        return true;
    }

    bool IsInView(Vector2 min, Vector2 max)
    {
        var (low, high) = (Vector2.Max(viewMin, look.Clip.Min), Vector2.Min(viewMax, look.Clip.Max));
        return min.X < high.X && min.Y < high.Y && max.X > low.X && max.Y > low.Y;
    }

    void AddRun(int firstIndex, Vector2 min, Vector2 max, Texture? texture, Material? material, MaterialPropertyBlock? block, bool mixesPages = false)
    {
        GrowFor(ref runs, runCount + 1);
        runs[runCount] = new() { FirstIndex = firstIndex, IndexCount = addedCount - firstIndex, Next = -1, Min = min, Max = max };

        material = material ? material : Material.Default;
        var isInside = min.X >= look.Clip.x && min.Y >= look.Clip.y && max.X <= look.Clip.xMax && max.Y <= look.Clip.yMax;
        var wanted = new DrawBatch
        {
            Material = material!, Block = block, MixesPages = (mixesPages || look.MixesPages) && material!.Shader.CanMixPages,
            Clip = isInside ? DrawLook.NoClip : look.Clip, Shape = look.Shape, BaseVertex = baseVertex,
            FirstRun = runCount, LastRun = runCount, Min = min, Max = max,
        };
        var page = texture ? texture : material!.MainTexture.OrNull();
        wanted.Use(page);
        var found = FindBatch(wanted);
        if (found < 0)
        {
            GrowFor(ref batches, BatchCount + 1);
            found = BatchCount++;
            batches[found] = wanted;
        }
        else
        {
            ref var batch = ref batches[found];
            runs[batch.LastRun].Next = runCount;
            (batch.LastRun, batch.Min, batch.Max) = (runCount, Vector2.Min(batch.Min, min), Vector2.Max(batch.Max, max));
        }
        if (batches[found].MixesPages) MarkPage(firstIndex, batches[found].Use(page));
        runCount++;
    }

    void MarkPage(int firstIndex, int page)
    {
        foreach (var index in added.AsSpan(firstIndex, addedCount - firstIndex)) vertices[baseVertex + index].Page = page;
    }

    /// <summary>Finds the latest batch that the new triangles can join; -1 when something drawn later lies under them.</summary>
    int FindBatch(in DrawBatch wanted)
    {
        var left = RunsToCompare;
        for (var i = BatchCount - 1; i >= passes[PassCount - 1].FirstBatch; i--)
        {
            ref var batch = ref batches[i];
            if (batch.Takes(wanted)) return i;
            if (!Touch(batch.Min, batch.Max, wanted.Min, wanted.Max)) continue;
            for (var run = batch.FirstRun; run >= 0; run = runs[run].Next)
                if (left-- == 0 || Touch(runs[run].Min, runs[run].Max, wanted.Min, wanted.Max))
                    return -1;
        }
        return -1;
    }

    static bool Touch(Vector2 minA, Vector2 maxA, Vector2 minB, Vector2 maxB) =>
        minA.X < maxB.X && minB.X < maxA.X && minA.Y < maxB.Y && minB.Y < maxA.Y;

    static void GrowFor<T>(ref T[] array, int count)
    {
        if (count > array.Length) Array.Resize(ref array, Math.Max(count, array.Length * 2));
    }
}
