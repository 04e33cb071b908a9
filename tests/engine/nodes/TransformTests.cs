/*
 * Checks the arithmetic of transforms: places, turns and scales below a parent, and rectangles
 * that hang on anchors. The tests build nodes in code and read the results without stepping the
 * host, so changed values must show at once. Below creates a child of the same kind as its parent,
 * and Near compares with a small tolerance.
 */
namespace Engine.Tests.Nodes;

public sealed class TransformTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    static Transform Below(Transform parent, string name = "child")
    {
        var child = new SceneNode(name, parent is RectTransform).Transform;
        // With false the local values stay as they are and the place in the world changes. With
        // true it is the other way round.
        child.SetParent(parent, false);
        return child;
    }

    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 0.001f, $"{expected} expected, {actual} found");

    [Fact]
    public void Places_follow_the_parents_and_survive_a_new_one()
    {
        var parent = new SceneNode("parent").Transform;
        (parent.LocalPosition, parent.LocalEuler, parent.LocalScale) = (new(10, 0, 0), new(0, 0, 90), new(2, 2, 1));
        var child = Below(parent);
        child.LocalPosition = new(1, 0, 0);
        // The parent's scale turns (1, 0) into (2, 0), its 90 degrees turn that into (0, 2), and
        // its position adds (10, 0).
        Near(new(10, 2, 0), child.Position);
        Near(new(2, 2, 1), child.WorldScale);
        Near(new(1, 1, 0), child.ToLocal(child.ToWorld(new(1, 1, 0))));

        child.SetParent(null, true);
        Near(new(10, 2, 0), child.LocalPosition);
        Near(new(0, 0, 90), child.LocalEuler);
        Near(new(2, 2, 1), child.LocalScale);
        child.SetParent(parent, true);
        Near(new(1, 0, 0), child.LocalPosition);
        Near(Vector3.One, child.LocalScale);
        child.Position = new(10, 4, 0);
        // Seen from the parent, the place is (0, 4). Turned back by 90 degrees that is (4, 0), and
        // divided by the scale of 2 it is (2, 0).
        Near(new(2, 0, 0), child.LocalPosition);

        // Objects are often scaled to 0 before they pop up.
        parent.LocalScale = Vector3.Zero;
        child.Position = new(10, 4, 0);
        // A scale of 0 has no inverse, so no particular place is expected, only a number that
        // isn't infinite or NaN.
        Assert.True(float.IsFinite(child.LocalPosition.X));
    }

    // The cases are: anchors, pivot, anchored position, size delta, and the rectangle from the parent's lower left corner (400 x 200).
    [Theory]
    [InlineData("0.5 0.5 0.5 0.5", "0.5 0.5", "0 0", "100 50", "150 75 100 50")]
    [InlineData("0 0 1 1", "0.5 0.5", "0 0", "0 0", "0 0 400 200")]
    [InlineData("0 0 1 1", "0 1", "10 -20", "-30 -40", "10 20 370 160")]
    [InlineData("1 1 1 1", "1 1", "-5 -5", "20 10", "375 185 20 10")]
    [InlineData("0 0 1 0", "0.5 0", "0 4", "-8 30", "4 4 392 30")]
    public void A_rectangle_hangs_on_its_anchors(string anchors, string pivot, string position, string size, string expected)
    {
        // The parent's pivot is off its centre, so that a calculation which ignores it gives wrong
        // corners.
        var parent = (RectTransform)new SceneNode("parent", true).Transform;
        (parent.Pivot, parent.SizeDelta) = (new(0.25f, 0.75f), new(400, 200));
        var child = (RectTransform)Below(parent);
        var (a, p) = (Numbers(anchors), Numbers(pivot));
        (child.AnchorMin, child.AnchorMax, child.Pivot) = (new(a[0], a[1]), new(a[2], a[3]), new(p[0], p[1]));
        (child.AnchoredPosition, child.SizeDelta) = (new(Numbers(position)), new(Numbers(size)));
        // In the third case the width is 400 - 30 = 370 and the height 200 - 40 = 160. The pivot
        // is the upper left corner, at (0 + 10, 200 - 20), so the lower edge is at 180 - 160 = 20.
        Assert.Equal(expected, Seen());

        // Setting the values that were read must not change the rectangle.
        child.LocalPosition = child.LocalPosition;
        (child.OffsetMin, child.OffsetMax) = (child.OffsetMin, child.OffsetMax);
        Assert.Equal(expected, Seen());

        string Seen()
        {
            // LocalPosition runs from the parent's pivot to the child's, and each Rect is relative
            // to its own pivot. Adding the child's Min and subtracting the parent's gives the
            // distance between their lower left corners.
            var corner = child.LocalPosition + new Vector3(child.Rect.Min - parent.Rect.Min, 0);
            return FormattableString.Invariant($"{corner.X:0.##} {corner.Y:0.##} {child.Rect.width:0.##} {child.Rect.height:0.##}");
        }
    }

    static float[] Numbers(string text) => [.. text.Split(' ').Select(n => float.Parse(n, System.Globalization.CultureInfo.InvariantCulture))];

    [Fact]
    public void A_stretched_child_follows_at_once()
    {
        var parent = (RectTransform)new SceneNode("parent", true).Transform;
        var child = (RectTransform)Below(parent);
        (child.AnchorMin, child.AnchorMax, child.SizeDelta) = (Vector2.Zero, Vector2.One, new(-10));
        var four = new Vector3[4];
        parent.SizeDelta = new(60, 40);
        Assert.Equal(new Vector2(50, 30), child.Rect.Size);
        parent.SizeDelta = new(80, 40);
        child.GetWorldCorners(four);
        // The size is now 80 - 10 by 40 - 10. Around a pivot in the centre, the upper right corner
        // is at half of (70, 30).
        Near(new(35, 15, 0), four[2]);
    }

    [Fact]
    public void A_node_that_becomes_a_rectangle_keeps_its_handles()
    {
        var node = new SceneNode("node");
        var before = node.Transform;
        before.LocalPosition = new(3, 4, 5);
        node.AddComponent<CanvasGroup>();
        Assert.IsType<RectTransform>(node.Transform);
        // The reference taken earlier must equal the new RectTransform and have the same hash
        // code, or else collections that hold it as a key would lose it.
        Assert.True(before == node.Transform && before.Equals(node.Transform) && before.GetHashCode() == node.Transform.GetHashCode());
        Near(new(3, 4, 5), node.Transform.LocalPosition);
        before.LocalPosition = new(6, 0, 0);
        // Writing through the old reference must reach the rectangle that has taken its place.
        Assert.Equal(new Vector2(6, 0), ((RectTransform)node.Transform).AnchoredPosition);
        EngineObject.DestroyNow(node);
        // The variable still holds an object, but a destroyed one compares equal to null.
        Assert.True(before == null);
    }
}
