namespace Quorin.Tests;

public class HelperTests
{
    [Fact]
    public void Unordered_removal_fills_the_gap_with_the_last_element()
    {
        List<char> list = [.. "abcd"];
        list.SwitchingRemoveAt(1);
        Assert.Equal("adc", string.Concat(list));
        list.SwitchingRemove('c');
        list.SwitchingRemove('x');
        list.SwitchingRemoveAt(2);
        Assert.Equal("ad", string.Concat(list));
    }

    [Theory]
    [InlineData(3, -2, "abc")]
    [InlineData(5, 0, "abcde")]
    [InlineData(7, 2, "abcde\0\0")]
    public void Cropping_sets_the_length(int count, int change, string expected)
    {
        List<char> list = [.. "abcde"];
        Assert.Equal(change, list.Crop(count));
        Assert.Equal(expected, string.Concat(list));
    }

    [Fact]
    public void A_seed_repeats_every_shuffle_and_pick()
    {
        Assert.Equal(Draw(), Draw());

        static string Draw()
        {
            EngineRandom.Seed(5);
            var list = Enumerable.Range(0, 20).ToList();
            list.Shuffle();
            Assert.NotEqual(Enumerable.Range(0, 20), list);
            Assert.Equal(20, list.Distinct().Count());
            return $"{string.Join(' ', list)} {RandomEx.Range(list)} {RandomEx.Range(0f, 1f)} {RandomEx.CoinToss()}";
        }
    }

    [Fact]
    public void A_shuffle_may_leave_elements_where_they_are()
    {
        var orders = Enumerable.Range(0, 200).Select(_ =>
        {
            List<char> list = [.. "abc"];
            list.Shuffle();
            return string.Concat(list);
        });
        Assert.Equal(["abc", "acb", "bac", "bca", "cab", "cba"], orders.Distinct().Order());
    }

    [Fact]
    public void Every_element_is_drawn_now_and_then()
    {
        List<char> list = [.. "abc"];
        HashSet<char> set = [.. "abc"];
        Assert.Equal("abc", Draw(() => RandomEx.Range(list)));
        Assert.Equal("abc", Draw(() => RandomEx.Range(list.ToArray())));
        Assert.Equal("abc", Draw(set.PickRandom));
        Assert.Equal("ht", Draw(() => RandomEx.CoinToss() ? 'h' : 't'));

        static string Draw(Func<char> draw) => string.Concat(Enumerable.Range(0, 200).Select(_ => draw()).Distinct().Order());
    }

    [Fact]
    public void Elements_are_added_once_and_before_the_first_match()
    {
        List<int> list = [1, 3, 5];
        Assert.True(list.AddIfNotExist(7));
        Assert.False(list.AddIfNotExist(3));
        Assert.Equal(1, list.InsertOrAdd(2, element => element > 2));
        Assert.Equal(5, list.InsertOrAdd(9, element => element > 9));
        Assert.Equal([1, 2, 3, 5, 7, 9], list);

        HashSet<int> set = [1, 2];
        Assert.Equal((1, 1), (set.AddRange([2, 3, 3]), set.RemoveRange([1, 8, 9])));
        Assert.Equal([2, 3], set.Order());
    }

    [Theory]
    [InlineData(-1, 4, -4, 0)]
    [InlineData(7, 4, 4, 8)]
    [InlineData(-7, 4, -8, -4)]
    [InlineData(8, 4, 8, 8)]
    public void Snapping_also_works_below_zero(int value, int snap, int lower, int upper) =>
        Assert.Equal((lower, upper), (value.SnapLower(snap), value.SnapUpper(snap)));

    [Fact]
    public void Counters_start_again() => Assert.Equal((0, 3, 4, -1), (4.RotateInc(5), 2.RotateInc(5), 0.RotateDec(5), 2.RotateInc(0)));

    [Theory]
    [InlineData(3e6f, 3000001, true)]
    [InlineData(3, 3.00001f, false)]
    [InlineData(0, 1e-30f, false)]
    public void Floats_are_alike_within_a_millionth_of_the_larger(float one, float other, bool alike)
    {
        Assert.Equal(alike, one.Approximately(other));
        Assert.Equal(alike, other.Approximately(one));
        Assert.False(one.Approximately(one + 2, 1) || (one + 2).Approximately(one, 1));
    }

    [Fact]
    public void A_depot_keeps_one_value_of_each_value_type()
    {
        var depot = new ValueDepot();
        depot.Set(5);
        depot.Set(1.5f);
        depot.Set("text");
        Assert.Equal((5, 1.5f, "text"), (depot.Get<int>(), depot.Get<float>(), depot.Get<string>()));
        Assert.Throws<InvalidOperationException>(() => depot.Get<long>());
        depot.SetReference(null);
        Assert.Equal(typeof(void), depot.GetCurrentType());
    }

    [Fact]
    public void A_slot_holds_an_object_for_each_thread()
    {
        var slot = new TlsSlot<object>();
        var own = slot.GetOrNew();
        object? other = own;
        var thread = new Thread(() => other = slot.Get());
        thread.Start();
        thread.Join();
        Assert.Null(other);
        Assert.Same(own, slot.GetOrNew());
    }

    [Theory]
    [InlineData(DayOfWeek.Monday, "2024-01-08", "2024-01-14")]
    [InlineData(DayOfWeek.Wednesday, "2024-01-10", "2024-01-16")]
    [InlineData(DayOfWeek.Thursday, "2024-01-04", "2024-01-10")]
    public void Weeks_start_on_the_day_that_is_asked_for(DayOfWeek start, string first, string last)
    {
        var wednesday = new DateTime(2024, 1, 10, 15, 0, 0);
        Assert.Equal(DateTime.Parse(first), wednesday.StartOfWeek(start));
        Assert.Equal(DateTime.Parse(last).EndOfDay(), wednesday.EndOfWeek(start));
    }

    [Fact]
    public void Colours_are_read_with_alpha_first()
    {
        var color = ColorEx.FromARGB("0x80FF0000");
        Assert.Equal(new Color(1, 0, 0, 128 / 255f), color);
        Assert.Equal(Color.Black, ColorEx.FromARGB("FF0000"));
        Assert.Equal(44, Color32Ex.FromInt(300, 0, 0).r);
    }
}
