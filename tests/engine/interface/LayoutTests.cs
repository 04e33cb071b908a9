/*
 * Checks how the canvas takes its scale from the window and how layout components place nodes. The
 * tests build nodes on a headless stage, set up a component, step the stage so that a frame does
 * the layout, and compare places written as "left top width height". SizeReader and Watcher note
 * in static fields what the engine tells them during a frame. Those fields outlive a test, so they
 * must be filled anew or cleared before they are read.
 */
namespace Engine.Tests.Interface;

public sealed class LayoutTests : IDisposable
{
    readonly UIStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The cases assume a reference of 1280 x 720. A Match of 0 scales by the width, 1 by the
    /// height, and 0.5 by the geometric mean: 5120 x 720 gives 4 and 1, so 2. A window narrower
    /// than LeastRatio goes by its width even with a Match of 1: 960 / 720 is below 1.5, so the
    /// scale is 960 / 1280 = 0.75. Expand takes the smaller scale, here 1120 / 1280 = 0.875.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, "1 1280 720")]
    [InlineData(1920, 1080, "1.5 1280 720")]
    [InlineData(1400, 720, "1 1400 720")]
    [InlineData(1120, 720, "1 1120 720")]
    [InlineData(960, 720, "0.75 1280 960")]
    [InlineData(2560, 720, "2 1280 360", 0f)]
    [InlineData(5120, 720, "2 2560 360", 0.5f)]
    [InlineData(1120, 720, "0.875 1280 823", 1f, CanvasScaler.ScaleMode.Expand)]
    public void The_canvas_fits_the_window(int width, int height, string expected, float match = 1, CanvasScaler.ScaleMode mode = default)
    {
        var scaler = stage.Root.GetComponent<CanvasScaler>()!;
        (scaler.LeastRatio, scaler.Match, scaler.Mode) = (1.5f, match, mode);
        (Screen.Width, Screen.Height) = (width, height);
        Canvas.RebuildNow();
        var size = stage.Canvas.RectTr.Rect.Size;
        Assert.Equal(expected, FormattableString.Invariant($"{stage.Canvas.ScaleFactor} {size.X:0} {size.Y:0}"));
        // The camera's OrthographicSize of 1 is half the height it shows, so the canvas must be 2
        // world units high at any scale.
        Assert.Equal(2, size.Y * stage.Root.Transform.LocalScale.Y, 4);
    }

    static void Spaced(LineLayout line) => line.Spacing = 10;
    /// <summary>
    /// Attributes accept only constants, so the cases name their setup by key. The box must have
    /// its children before an entry runs, as some entries fetch one by index.
    /// </summary>
    static readonly Dictionary<string, Action<SceneNode>> layouts = new()
    {
        ["row"] = node => Spaced(node.AddComponent<HorizontalLayout>()),
        ["row, reversed, at the lower right"] = node =>
        {
            // The padding takes 3 at the right and 2 at the bottom. Reversed, the first child
            // stands rightmost, at 300 - 3 - 100 = 197 and 200 - 2 - 20 = 178.
            var line = node.AddComponent<HorizontalLayout>();
            (line.Alignment, line.Reverse, line.Padding) = (Corner.LowerRight, true, new(1, 2, 3, 4));
        },
        ["column, filled"] = node =>
        {
            // The children ask for 3 x 40 = 120, and the remaining 80 are shared equally: 40 + 80
            // / 3 = 66.7.
            var line = node.AddComponent<VerticalLayout>();
            (line.ControlHeight, line.ExpandHeight, line.ControlWidth, line.ExpandWidth) = (true, true, true, true);
        },
        ["row, one scaled to nothing"] = node =>
        {
            var line = node.AddComponent<HorizontalLayout>();
            (line.Spacing, line.ScaleCounts) = (10, true);
            // With ScaleCounts, a child of scale 0 takes neither width nor a gap of its own, so
            // the third child stays at 110.
            node.Transform.GetChild(1).LocalScale = Vector3.Zero;
        },
        ["row, one ignored"] = node =>
        {
            Spaced(node.AddComponent<HorizontalLayout>());
            // The test has already given this child a LayoutElement, so it now has two, and one
            // that ignores the layout is enough.
            node.Transform.GetChild(1).Node.AddComponent<LayoutElement>().IgnoreLayout = true;
        },
        ["row, one asleep"] = node =>
        {
            Spaced(node.AddComponent<HorizontalLayout>());
            node.Transform.GetChild(0).Node.SetActive(false);
        },
        ["grid"] = node =>
        {
            // Two cells take 120 + 20 + 120 = 260 of the 300, so the third wraps to 30 + 5 = 35.
            var grid = node.AddComponent<GridLayout>();
            (grid.CellSize, grid.Spacing) = (new(120, 30), new(20, 5));
        },
    };

    // The box of 300 x 200 has three children of 100 x 20, 50 x 40 and 60 x 10. All ask for their own width and a height of 40.
    [Theory]
    [InlineData("row", "0 0 100 20 | 110 0 50 40 | 170 0 60 10")]
    [InlineData("row, reversed, at the lower right", "197 178 100 20 | 147 158 50 40 | 87 188 60 10")]
    [InlineData("column, filled", "0 0 300 66.7 | 0 66.7 300 66.7 | 0 133.3 300 66.7")]
    [InlineData("row, one scaled to nothing", "0 0 100 20 | 110 0 0 0 | 110 0 60 10")]
    [InlineData("row, one ignored", "0 0 100 20 | 7 7 50 40 | 110 0 60 10")]
    [InlineData("row, one asleep", "7 7 100 20 | 0 0 50 40 | 60 0 60 10")]
    [InlineData("grid", "0 0 120 30 | 140 0 120 30 | 0 35 120 30")]
    public void Layouts_place_their_children(string layout, string expected)
    {
        var box = stage.Add("box", 0, 0, 300, 200);
        // No layout here puts a child at 7 7, so one that is still there was left alone.
        SceneNode[] children = [stage.Add("a", 7, 7, 100, 20, box), stage.Add("b", 7, 7, 50, 40, box), stage.Add("c", 7, 7, 60, 10, box)];
        foreach (var child in children) child.AddComponent<LayoutElement>().PreferredHeight = 40;
        layouts[layout](box);
        stage.Step();
        Assert.Equal(expected, string.Join(" | ", children.Select(UIStage.PlaceOf)));
    }

    /// <summary>
    /// At a ratio of 2, covering 400 x 100 takes 400 x 200, which sticks out by 50 above and below,
    /// while fitting allows 200 x 100. Later only the parent is resized, and the picture must
    /// follow.
    /// </summary>
    [Theory]
    [InlineData(AspectMode.CoverParent, "0 -50 400 200", "-200 0 800 400")]
    [InlineData(AspectMode.FitInParent, "100 0 200 100", "0 100 400 200")]
    public void A_picture_of_fixed_proportions_follows_its_parent(AspectMode mode, string wide, string square)
    {
        var outer = stage.Add("outer", 0, 0, 400, 100);
        var picture = stage.Add("picture", 0, 0, 10, 10, outer);
        var fitter = picture.AddComponent<AspectFitter>();
        (fitter.Mode, fitter.Ratio) = (mode, 2);
        stage.Step();
        Assert.Equal(wide, UIStage.PlaceOf(picture));
        ((RectTransform)outer.Transform).SizeDelta = new(400, 400);
        stage.Step();
        Assert.Equal(square, UIStage.PlaceOf(picture));
    }

    /// <summary>
    /// The outer layout needs the size that the fitter gives the column, so both must settle within
    /// one frame. With two children the height is 10 + 30 + 5 + 15 + 10 = 70.
    /// </summary>
    [Fact]
    public void A_fitted_column_grows_with_what_is_put_into_it()
    {
        var outer = stage.Add("outer", 0, 0, 500, 300);
        outer.AddComponent<VerticalLayout>();
        var column = stage.Add("column", 0, 0, 10, 10, outer);
        var line = column.AddComponent<VerticalLayout>();
        (line.Spacing, line.Padding) = (5, new(10));
        var fitter = column.AddComponent<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (FitMode.Preferred, FitMode.Preferred);
        var below = stage.Add("below", 0, 0, 50, 50, outer);
        stage.Add("first", 0, 0, 80, 30, column);
        stage.Step();
        Assert.Equal("0 0 100 50 | 0 50 50 50", $"{UIStage.PlaceOf(column)} | {UIStage.PlaceOf(below)}");

        // A node without components also counts.
        var second = stage.Add("second", 0, 0, 120, 15, column);
        stage.Step();
        Assert.Equal("0 0 140 70 | 0 70 50 50", $"{UIStage.PlaceOf(column)} | {UIStage.PlaceOf(below)}");
        second.SetActive(false);
        stage.Step();
        Assert.Equal("0 0 100 50 | 0 50 50 50", $"{UIStage.PlaceOf(column)} | {UIStage.PlaceOf(below)}");
    }

    [Fact]
    public void A_picture_is_laid_out_anew_when_only_its_pivot_moves()
    {
        var image = stage.Add("bubble", 0, 0, 200, 60).AddComponent<Image>();
        stage.Step();
        var isOutdated = false;
        image.VerticesDirty += () => isOutdated = true;
        stage.Step();
        Assert.False(isOutdated);
        image.RectTr.Pivot += new Vector2(0.25f);
        stage.Step();
        Assert.True(isOutdated);
    }

    sealed class SizeReader : ScriptComponent
    {
        /// <summary>
        /// Overwritten in each update. The test runs a single frame after the resize, so a canvas
        /// that adapted only after the scripts would leave the old "1280 at 1" here.
        /// </summary>
        public static string Seen = "";

        protected internal override void OnUpdate() => Seen = $"{((RectTransform)Transform).Rect.width:0} at {GetComponent<Canvas>()!.ScaleFactor:0.##}";
    }

    // A minimised window may have the size 0.
    [Theory]
    [InlineData(1920, 1080, "1280 at 1.5")]
    [InlineData(1440, 720, "1440 at 1")]
    [InlineData(0, 0, "1280 at 1")]
    public void The_canvas_follows_the_window_before_anybody_looks(int width, int height, string expected)
    {
        stage.Root.AddComponent<SizeReader>();
        stage.Step();
        stage.Resize(width, height);
        stage.Step();
        Assert.Equal(expected, SizeReader.Seen);
    }

    sealed class Watcher : UIComponent, IRebuildListener
    {
        public static readonly List<string> Calls = [];

        protected internal override void OnRectChanged()
        {
            Calls.Add($"{Node.Name} {RectTr.Rect.width}");
            Canvas.CallBeforeLayout(this);
        }

        protected internal override void OnRectRemoved() => Calls.Add($"{Node.Name} gone");

        public void OnBeforeLayout() => Calls.Add($"{Node.Name} before layout");
    }

    [Fact]
    public void Size_changes_are_reported_once_and_before_the_layout()
    {
        var outer = stage.Add("outer", 0, 0, 200, 100);
        var inner = stage.Add("inner", 0, 0, 0, 0, outer);
        // Stretched anchors and a SizeDelta of 0 tie the inner size to the outer one, which is the
        // only one changed below.
        var rect = (RectTransform)inner.Transform;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        inner.AddComponent<Watcher>();
        Assert.Equal("inner 200, inner before layout", Calls(() => { }));
        Assert.Equal("", Calls(() => outer.Transform.LocalPosition += Vector3.UnitX));
        Assert.Equal("inner 300, inner before layout", Calls(() => ((RectTransform)outer.Transform).SizeDelta = new(300, 100)));
        // The width is 300 again by the time the frame compares it, so nothing is reported.
        Assert.Equal("", Calls(() =>
        {
            ((RectTransform)outer.Transform).SizeDelta = new(400, 100);
            ((RectTransform)outer.Transform).SizeDelta = new(300, 100);
        }));
        Assert.Equal("inner gone", Calls(() => EngineObject.Destroy(outer)));

        string Calls(Action change)
        {
            Watcher.Calls.Clear();
            change();
            stage.Step();
            return string.Join(", ", Watcher.Calls);
        }
    }
}
