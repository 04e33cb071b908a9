namespace Quorin.Tests;

public class PriorityQueueTests
{
    // Letters are added in alphabetical order with these priorities. Sleeping chores wake up in the same order.
    [Theory]
    [InlineData("111", "ACB")]
    [InlineData("11111", "AEDCB")]
    [InlineData("3121", "BDCA")]
    [InlineData("54321", "EDCBA")]
    public void Equal_priorities_come_out_in_the_order_of_the_heap(string priorities, string expected)
    {
        var queue = new PriorityQueue<int, char>();
        for (var i = 0; i < priorities.Length; i++)
            queue.Enqueue(priorities[i] - '0', (char)('A' + i));

        Assert.Equal(expected, Drain(queue));
    }

    [Fact]
    public void Any_mix_of_changes_keeps_the_smallest_in_front()
    {
        var random = new Random(7);
        var queue = new PriorityQueue<int, int>();
        var expected = new List<(int Priority, int Value)>();
        for (var step = 0; step < 2000; step++)
        {
            var priority = random.Next(50);
            switch (random.Next(4))
            {
                case 0 when expected.Count > 0:
                    var gone = expected[random.Next(expected.Count)];
                    Assert.True(queue.Remove(gone.Value));
                    expected.Remove(gone);
                    break;
                case 1 when expected.Count > 0:
                    var moved = random.Next(expected.Count);
                    Assert.True(queue.Promote(expected[moved].Priority, expected[moved].Value, priority));
                    expected[moved] = (priority, expected[moved].Value);
                    break;
                default:
                    queue.Enqueue(priority, step);
                    expected.Add((priority, step));
                    break;
            }
            if (expected.Count > 0)
                Assert.Equal(expected.Min(entry => entry.Priority), queue.Peek().Key);
        }
        Assert.Equal(expected.Count, queue.Count);
    }

    [Fact]
    public void Merging_needs_one_comparer_and_leaves_the_sources_alone()
    {
        var odd = new PriorityQueue<int, char>([new(1, 'a'), new(3, 'c')]);
        var even = new PriorityQueue<int, char>([new(4, 'd'), new(2, 'b')]);
        var foreign = new PriorityQueue<int, char>(Comparer<int>.Create((l, r) => r - l));

        Assert.Equal("abcd", Drain(PriorityQueue<int, char>.MergeQueues(odd, even)));
        Assert.Equal(2, odd.Count);
        Assert.Throws<InvalidOperationException>(() => PriorityQueue<int, char>.MergeQueues(odd, foreign));
    }

    static string Drain(PriorityQueue<int, char> queue)
    {
        var order = "";
        while (!queue.IsEmpty)
            order += queue.DequeueValue();
        return order;
    }
}
