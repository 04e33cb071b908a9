using System.Collections;

namespace Quorin.Tests;

public class ViewTests
{
    readonly List<object?> owned = ["a", 1, null];
    readonly Dictionary<string, int> ownedMap = new() { ["a"] = 1 };

    [Fact]
    public void A_view_refuses_to_change_the_list()
    {
        Action<IList>[] changes =
        [
            list => list.Add("b"), list => list.Insert(0, "b"), list => list[0] = "b", list => list.Remove("a"), list => list.RemoveAt(0),
            list => list.Clear(), list => ((IList<string?>)list).Add("b"), list => ((IList<string?>)list)[0] = "b",
        ];
        var list = new List<string> { "a" };
        foreach (var view in (IList[])[new ReadOnlyList<string>(list), new ReadOnlyListCasted<string>(list)])
            Assert.All(changes, change => Assert.Equal("ReadOnlyList", Assert.Throws<NotSupportedException>(() => change(view)).Message));
        Assert.Equal(["a"], list);
    }

    [Fact]
    public void A_view_refuses_to_change_the_dictionary()
    {
        Action<IDictionary>[] changes =
        [
            map => map.Add("b", 2), map => map["a"] = 2, map => map.Remove("a"), map => map.Clear(),
            map => ((IDictionary<string, int>)map)["a"] = 2, map => ((IDictionary<string, int>)map).Remove("a"),
        ];
        var view = new ReadOnlyDictionary<string, int>(ownedMap);
        Assert.All(changes, change => Assert.Equal("ReadOnlyDictionary", Assert.Throws<NotSupportedException>(() => change(view)).Message));
        Assert.Equal(1, ownedMap["a"]);
    }

    [Fact]
    public void Views_show_what_their_owners_hold_now()
    {
        var list = new ReadOnlyListCasted<string>(owned);
        owned.Add("b");
        Assert.Equal(["a", null, null, "b"], list);
        Assert.Equal((3, 1), (list.IndexOf("b"), ((IList)list)[1]));

        IDictionary map = new ReadOnlyDictionary<string, int>(ownedMap);
        ownedMap["b"] = 2;
        Assert.Equal((2, null, null), (map["b"], map["c"], map[3]));
    }

    [Fact]
    public void An_untyped_caller_may_use_a_sequenced_dictionary()
    {
        IDictionary map = new SequencedDictionary<string, int> { { "a", 1 } };
        map.Add("b", 2);
        map["a"] = 3;
        Assert.Equal([3, 2], map.Values.Cast<int>());
        var values = map.Values.GetEnumerator();
        while (values.MoveNext()) { }
        values.Reset();
        Assert.True(values.MoveNext());
        Assert.Equal(3, values.Current);
        Assert.Same(map.SyncRoot, map.Values.SyncRoot);
        Assert.Throws<InvalidCastException>(() => map.Add(1, 2));
        Assert.Equal("key already exists", Assert.Throws<ArgumentException>(() => map.Add("b", 1)).Message);
    }

    /// <summary>A plain subtraction would overflow for numbers that are far apart, and sort them the wrong way round.</summary>
    [Theory]
    [InlineData(3, 5, -2)]
    [InlineData(int.MaxValue, -1, int.MaxValue)]
    [InlineData(int.MinValue, 1, int.MinValue)]
    public void Numbers_are_compared_by_their_difference(int l, int r, int expected) =>
        Assert.Equal((expected, expected), (ComparisonEx.Ascending(l, r), ComparisonEx.Descending(r, l)));
}
