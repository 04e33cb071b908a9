namespace Quorin.Tests;

public class DictionaryTests
{
    [Fact]
    public void Changes_tell_what_was_there()
    {
        var map = new Dictionary<string, int>();
        Assert.Equal((true, false), (map.AddOrUpdate("a", 1), map.AddOrUpdate("a", 2)));
        map.Add("b", 3);
        Assert.False(map.Rename("a", "b"));
        Assert.True(map.Rename("a", "c"));
        Assert.Equal((0, 3, 2), (map.GetOrDefault("a"), map["b"], map["c"]));
        Assert.False(map.Remove(["x", "b"]));
        Assert.Equal(["c"], map.Keys);

        var lists = new Dictionary<string, List<int>>();
        Assert.Same(lists.GetOrNew("a"), lists.GetOrNew("a"));
    }

    [Fact]
    public void Two_keys_find_their_value_and_removal_leaves_the_first_key()
    {
        var map = new Dictionary<string, int, char>();
        Assert.True(map.Add("a", 1, 'x'));
        Assert.False(map.Add("a", 1, 'y'));
        Assert.Equal('y', map.GetOrDefault("a", 1));
        Assert.False(map.TryGetValue("b", 1, out _));
        map.Remove("a", 1);
        Assert.Equal((1, 0), (map.Count, map.GetCount("a")));
    }

    [Fact]
    public void Partners_are_forgotten_on_both_sides()
    {
        var map = new BiDictionary<int, string>();
        map.Add(1, "one");
        map.Add(2, "two");
        Assert.True(map.RemoveFirst(1));
        Assert.True(map.RemoveSecond("two"));
        Assert.False(map.ContainsSecond("one") || map.ContainsFirst(2));
    }

    [Fact]
    public void A_weak_entry_ends_with_its_key_and_disposes_its_value()
    {
        var (map, value) = (new WeakDictionary<object, MemoryStream>(), new MemoryStream());
        var kept = new object();
        map.Add(kept, new MemoryStream());
        AddForgotten(map, value);
        GC.Collect();

        Assert.Equal(2, map.Count);
        Assert.Equal([kept], map.Keys);
        Assert.Single(map.Values);
        Assert.False(value.CanRead);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void AddForgotten(WeakDictionary<object, MemoryStream> map, MemoryStream value) => map.Add(new object(), value);
    }
}
