namespace Engine;

/// <summary>Draws the mesh of the <see cref="MeshFilter"/> on the same node, with one material for each part.</summary>
public class MeshRenderer : Renderer
{
    MeshFilter? filter;

    public override Bounds Bounds => (Filter.OrNull()?.SharedMesh.OrNull()?.Bounds ?? default).Placed(Node.ToWorld);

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
}
