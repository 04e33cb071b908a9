/*
 * Checks a list view that makes rows only for the data in view. Make builds the list, its scroll
 * area and a row template, and Seen writes each shown row as "value@top". Rows differ in height,
 * so every expected top is the sum of the heights before it.
 */
namespace Engine.Tests.Interface;

public sealed class ListViewTests : IDisposable
{
    readonly UIStage stage = new();

    public void Dispose() => stage.Dispose();

    sealed class Row : ListItem<int>
    {
        public static int Made;

        public int Value { get; private set; }

        protected internal override void OnWake() => Made++;

        /// <summary>Every tenth row is three times as high.</summary>
        public override void SetData(int data)
        {
            Value = data;
            RectTr.SizeDelta = new(200, data % 10 == 0 ? 60 : 20);
        }
    }

    sealed class Numbers : ListView<Row, int>;

    Numbers Make(int count)
    {
        // The counter is static and would otherwise carry over from an earlier test.
        Row.Made = 0;
        var view = stage.Add("list", 0, 0, 200, 100);
        var content = stage.Add("content", 0, 0, 200, 10, view);
        var template = stage.Add("row", 0, 0, 200, 20, content);
        var scroll = view.AddComponent<ScrollRect>();
        (scroll.Content, scroll.Vertical) = (content.Transform as RectTransform, true);
        var list = view.AddComponent<Numbers>();
        (list.ItemTemplate, list.Scroll) = (template.AddComponent<Row>(), scroll);
        list.Init();
        list.Data.AddRange(Enumerable.Range(0, count));
        return list;
    }

    static string Seen(Numbers list) => string.Join(' ', list.Shown.Select(row => $"{row.Value}@{UIStage.PlaceOf(row.Node).Split(' ')[1]}"));

    /// <summary>
    /// Row 0 is 60 high and the others shown are 20, so row 3 starts at 100, just on the lower
    /// edge, and still counts as shown. The last jump goes to 994, which likewise puts 999 on that
    /// edge.
    /// </summary>
    [Fact]
    public void Rows_exist_for_what_is_in_view_and_are_used_again()
    {
        var list = Make(1000);
        Assert.Equal("0@0 1@60 2@80 3@100", Seen(list));
        for (var index = 0; index < 1000; index += 7)
        {
            list.ScrollTo(index);
            stage.Step();
        }
        Assert.True(Row.Made <= 12, $"{Row.Made} rows were made");
        Assert.Equal(999, list.LastShown);
        list.ScrollTo(0);
        Assert.Equal("0@0 1@60 2@80 3@100", Seen(list));
    }

    /// <summary>
    /// Up to the shrinking no frame is run, so the list must update within each call. The inserted
    /// 20 is 60 high and moves 1 to 120, which pushes 2 out of view.
    /// </summary>
    [Fact]
    public void Changes_of_the_data_show_inside_the_call()
    {
        var list = Make(3);
        Assert.Equal("0@0 1@60 2@80", Seen(list));
        list.Data.Insert(1, 20);
        Assert.Equal("0@0 20@60 1@120", Seen(list));
        list.Data.RemoveAll(n => n % 10 == 0);
        Assert.Equal("1@0 2@20", Seen(list));
        Assert.Equal(2, list.ItemAt(1)!.Value);

        // When code shrinks a row, the following ones move up.
        list.ItemAt(0)!.Transform.LocalScale = new(1, 0.5f, 1);
        stage.Step();
        Assert.StartsWith("1@0 2@10", Seen(list));
        list.Data.Clear();
        Assert.Equal("", Seen(list));
    }
}
