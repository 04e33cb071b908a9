namespace Quorin.Tests;

public class ContainerOrderTests
{
    enum Colour { Red = 5, Green = -3, Blue = 0, Pink = 77 }

    [Fact]
    public void Enum_containers_are_walked_as_filled_and_refill_free_places()
    {
        var map = new EnumDictionary<Colour, int> { { Colour.Red, 1 }, { Colour.Green, 2 }, { Colour.Blue, 3 } };
        map.Remove(Colour.Green);
        map.Add(Colour.Pink, 4);
        map[Colour.Red] = 9;
        Assert.Equal([Colour.Red, Colour.Pink, Colour.Blue], map.Keys);
        Assert.Equal([9, 4, 3], map.Values);

        var set = new EnumHashSet<Colour>([Colour.Red, Colour.Green, Colour.Blue]);
        Assert.Equal(3, set.RemoveWhere(_ => true));
        set.UnionWith([Colour.Pink, Colour.Red]);
        Assert.Equal([Colour.Pink, Colour.Red], set);
    }

    [Fact]
    public void Changing_an_enum_container_while_it_is_walked_is_an_error()
    {
        var map = new EnumDictionary<Colour, int> { { Colour.Red, 1 }, { Colour.Green, 2 } };
        Assert.Throws<InvalidOperationException>(() => Walk(map, () => map.Remove(Colour.Red)));
        Assert.Throws<InvalidOperationException>(() => Walk(map, () => map[Colour.Green] = 3));
        Assert.Throws<InvalidOperationException>(() => Walk(map.Keys, map.Clear));

        var set = new EnumHashSet<Colour>([Colour.Red, Colour.Green]);
        Assert.Throws<InvalidOperationException>(() => Walk(set, () => set.ExceptWith([Colour.Green])));
    }

    [Fact]
    public void Sequenced_containers_put_a_returning_key_at_the_end()
    {
        var map = new SequencedDictionary<string, int> { { "a", 1 }, { "b", 2 }, { "c", 3 } };
        map.Remove("b");
        map.Add("b", 4);
        map["a"] = 5;
        Assert.Equal([5, 3, 4], map.Values);
        Assert.Equal([3, 1, 2], new SequencedHashSet<int>([3, 1, 3, 2]));
    }

    [Fact]
    public void A_pooled_list_uses_its_nodes_again()
    {
        var list = new PooledLinkedList<string>(["a", "b", "c"]);
        var node = list.Last!;
        list.RemoveFirst();
        list.Remove(node);
        Assert.Null(node.Value);
        Assert.Same(node, list.AddFirst("d"));
        Assert.Equal(["d", "b"], list);
        Assert.Equal(3, list.Capacity);
        list.Capacity = 2;
        Assert.Throws<ArgumentException>(() => list.Capacity = 1);
    }

    [Fact]
    public void An_indexed_list_finds_the_node_added_first()
    {
        var list = new IndexedLinkedList<char>("x");
        var (first, second) = (list.First!, list.AddFirst('x'));
        Assert.Same(first, list.Find('x'));
        Assert.Same(second, list.FindFirst('x'));
        list.Remove('x');
        Assert.Same(second, list.Find('x'));
        list.RemoveLast();
        Assert.False(list.Contains('x'));
    }

    [Fact]
    public void A_line_ring_keeps_the_newest_and_shrinks_to_the_oldest()
    {
        var lines = new Lines<char>(3);
        foreach (var line in "xxxx")
            lines.Append(line);
        lines.Clear();
        foreach (var line in "abcd")
            lines.Append(line);
        Assert.Equal("bcd", string.Concat(lines.EveryLines()));
        Assert.Equal('d', lines.GetLatestLine(0));
        lines.Resize(2);
        lines.Append('e');
        Assert.Equal("ce", string.Concat(lines.EveryLines()));
    }

    static void Walk<T>(IEnumerable<T> sequence, Action change)
    {
        foreach (var _ in sequence)
            change();
    }
}
