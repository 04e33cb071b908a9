namespace Engine.Tests;

public sealed class SkeletonMeshTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    /// <summary>The body reaches from 0 to 2 on both axes. The clipping shape shows what is right of 1.5 and above 1.</summary>
    [Theory]
    [InlineData(1, "clipping", 1.5f, 1, 2, 2)]
    [InlineData(-1, "clipping", -2, 1, -1.5f, 2)]
    [InlineData(1, null, 0, 0, 2, 2)]
    public void Clipping_cuts_pictures(float scaleX, string? clipping, float left, float bottom, float right, float top)
    {
        var doll = new Skeleton(Doll.Data) { Skin = new("cut", Doll.Data.Slots.Length), ScaleX = scaleX };
        doll.Skin.Add(0, new ClippingAttachment("clipping", 0, [new(1.5f, 1), new(9, 1), new(9, 9), new(1.5f, 9)], -1));
        doll.Skin.Add(1, new PictureAttachment("body", "none", new(0, 0), new(2, 0), new(0, 2)));
        doll.SetSlotsToSetupPose(true);
        if (clipping != null) doll.FindSlot("clipping")!.Attachment = doll.FindAttachment(doll.FindSlot("clipping")!, clipping);
        doll.UpdateWorldTransform();

        var mesh = new MeshBuilder();
        SkeletonMesh.Build(doll, Color.White, mesh);
        var (min, max) = (new Vector2(99), new Vector2(-99));
        foreach (var vertex in mesh.Vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top)), (min, max));
        // What remains of a picture must show the same part of its texture.
        foreach (var vertex in mesh.Vertices) Assert.Equal(vertex.Position * new Vector2(scaleX, 1) / 2, vertex.SpriteUV);
    }
}
