/*
 * Keeps vertices, colours, texture coordinates and triangle indices, and writes them into a
 * DrawList one part at a time. The setters copy their input, so a caller's later edits count only
 * once set again. MeshRenderer reads the bounds and calls AddTo for each part. The lists may
 * differ in length, as AddTo fills gaps while drawing.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Triangles to draw, in one or more parts.</summary>
public sealed class Mesh : EngineObject
{
    readonly List<Vector3> vertices = [];
    readonly List<Color32> colors = [];
    readonly List<Vector2>[] uvs = [[], []];
    readonly List<int[]> parts = [[]];
    /// <summary>
    /// Null until measured; SetVertices resets it, since only positions affect the box.
    /// </summary>
    Bounds? bounds;

    public int SubMeshCount
    {
        get => parts.Count;
        set
        {
            if (value < parts.Count) parts.RemoveRange(value, parts.Count - value);
            while (parts.Count < value) parts.Add([]);
        }
    }

    /// <summary>The box around all vertices.</summary>
    public Bounds Bounds
    {
        get
        {
            if (bounds is { } known) return known;
            if (vertices.Count == 0) return default;
            // Starts at a vertex, as a box begun at the origin would always include the origin.
            var around = new Bounds(vertices[0], default);
            foreach (var vertex in vertices) around.Encapsulate(vertex);
            bounds = around;
            return around;
        }
    }

    public void SetVertices(List<Vector3> vertices)
    {
        this.vertices.Clear();
        this.vertices.AddRange(vertices);
        bounds = null;
    }

    public void SetColors(List<Color32> colors)
    {
        this.colors.Clear();
        this.colors.AddRange(colors);
    }

    /// <summary>Sets a place on a texture for each vertex: channel 0 is for the main texture, channel 1 is free for shaders.</summary>
    public void SetUVs(int channel, List<Vector2> uvs)
    {
        this.uvs[channel].Clear();
        this.uvs[channel].AddRange(uvs);
    }

    public void SetTriangles(List<int> triangles, int subMesh = 0)
    {
        if (subMesh >= parts.Count) SubMeshCount = subMesh + 1;
        if (parts[subMesh].Length != triangles.Count) parts[subMesh] = new int[triangles.Count];
        triangles.CopyTo(parts[subMesh]);
    }

    internal override EngineObject CopyAsset()
    {
        var copy = new Mesh { Name = Name, bounds = bounds };
        copy.vertices.AddRange(vertices);
        copy.colors.AddRange(colors);
        for (var i = 0; i < uvs.Length; i++) copy.uvs[i].AddRange(uvs[i]);
        // A new mesh already holds one empty part, which would shift each copied part up by one.
        copy.parts.Clear();
        foreach (var part in parts) copy.parts.Add([.. part]);
        return copy;
    }

    internal void AddTo(DrawList list, in Matrix4x4 place, int subMesh, Material material, MaterialPropertyBlock? block)
    {
        // Without indices, DrawList.EndRun would take the corners for quads and make up triangles.
        if (subMesh >= parts.Count || parts[subMesh].Length == 0) return;
        var corners = list.AddTriangles(vertices.Count, parts[subMesh], null, material, block);
        var source = CollectionsMarshal.AsSpan(vertices);
        var white = new Color32(255, 255, 255);
        // Counts the room, not the vertices: it is empty above DrawList.VerticesInRange, and
        // nothing is drawn.
        for (var i = 0; i < corners.Length; i++)
        {
            var position = Vector3.Transform(source[i], place);
            // With four vertices and two colours, corners 2 and 3 turn white; a missing channel 1
            // repeats channel 0.
            corners[i] = new(
                new(position.X, position.Y), i < colors.Count ? colors[i].Premultiplied() : white,
                i < uvs[0].Count ? uvs[0][i] : default, i < uvs[1].Count ? uvs[1][i] : i < uvs[0].Count ? uvs[0][i] : default);
        }
    }
}
