/*
 * Adds each part of the neighbouring mesh to the draw list with its own material, and turns the
 * mesh's local box into a world box.
 */
namespace Engine;

/// <summary>Draws the mesh beside it, one material for each part.</summary>
public class MeshRenderer : Renderer
{
    MeshFilter? filter;

    public override Bounds Bounds
    {
        get
        {
            var place = Node.ToWorld;
            if (!Filter || !Filter!.SharedMesh) return new(place.Translation, default);
            var local = Filter.SharedMesh!.Bounds;
            // Absolute axes add up to an upright box that holds the turned one: half sizes of 1
            // and 1, turned by 45 degrees, reach 0.71 + 0.71 = 1.41.
            var reach = Vector3.Abs(local.Extents.X * AxisOf(place.X)) + Vector3.Abs(local.Extents.Y * AxisOf(place.Y)) + Vector3.Abs(local.Extents.Z * AxisOf(place.Z));
            return new(Vector3.Transform(local.Center, place), reach * 2);
        }
    }

    /// <summary>
    /// Looked up at first use, and again once the kept one no longer counts as true.
    /// </summary>
    MeshFilter? Filter => filter ? filter : filter = GetComponent<MeshFilter>();

    private protected override void AddTo(DrawList list)
    {
        if (!Filter || !Filter!.SharedMesh) return;
        var mesh = Filter.SharedMesh!;
        for (var part = 0; part < mesh.SubMeshCount; part++)
        {
            mesh.AddTo(list, Node.ToWorld, part, MaterialOf(part), Block);
            list.EndRun();
        }
    }

    static Vector3 AxisOf(Vector4 row) => new(row.X, row.Y, row.Z);
}
