namespace Quorin.Tests;

public class WalkedListTests
{
    // While the loop is at B, the list changes: +0X inserts X at 0, -0 removes item 0, +X appends X, -BC removes B and C, ! clears it.
    [Theory]
    [InlineData("ABC", false, "", "ABC")]
    [InlineData("ABC", true, "", "CBA")]
    [InlineData("", false, "", "")]
    [InlineData("", true, "", "")]
    [InlineData("ABCD", false, "-0", "ABCD")]       // an item that was visited can be removed
    [InlineData("ABCD", false, "-1", "ABCD")]       // and so can the current one
    [InlineData("ABCD", false, "-2", "ABD")]
    [InlineData("ABCD", false, "+1X", "ABCD")]      // inserted before the current one: not visited
    [InlineData("ABCD", false, "+2X", "ABXCD")]     // inserted after it: visited
    [InlineData("ABCD", false, "+X", "ABCDX")]
    [InlineData("ABCD", false, "-AC", "ABD")]
    [InlineData("ABCD", false, "-ABC", "ABD")]
    [InlineData("ABCD", false, "!", "AB")]
    [InlineData("ABCD", true, "-0", "DCB")]
    [InlineData("ABCD", true, "-1", "DCBA")]
    [InlineData("ABCD", true, "-3", "DCBA")]
    [InlineData("ABCD", true, "-BC", "DCBA")]
    [InlineData("ABCD", true, "+0X", "DCBAX")]
    [InlineData("ABCD", true, "+2X", "DCBA")]
    [InlineData("ABCD", true, "!", "DCB")]
    public void A_walk_neither_skips_nor_repeats_when_the_list_changes(string list, bool reverse, string change, string met)
    {
        var walk = new FlexListIteration<char>([.. list]);
        var visited = "";
        for (walk.Begin(reverse); !walk.End(); walk.Next())
        {
            visited += walk.Current;
            if (walk.Current == 'B')
                Apply(walk, change);
        }

        Assert.Equal(met, visited);
        Assert.False(walk.IsIterating);
    }

    [Fact]
    public void Walks_do_not_nest()
    {
        var walk = new FlexListIteration<char>(['A']);
        Assert.Throws<InvalidOperationException>(walk.Next);
        walk.Begin();
        Assert.Throws<InvalidOperationException>(() => walk.Begin());
    }

    [Fact]
    public void A_linked_list_hides_removed_elements_at_once_and_unlinks_them_after_the_last_walk()
    {
        var list = new FlexList<char>("ABCD");
        var visited = "";
        foreach (var outer in list)
        {
            visited += outer;
            if (outer != 'A')
                continue;
            foreach (var inner in list)
            {
                if (inner == 'B')
                    list.Remove(list.FindFirst('C')!);
            }
            Assert.Equal((3, 4), (list.Count, list.RawCount));
            Assert.False(list.Contains('C'));
        }

        Assert.Equal("ABD", visited);
        Assert.Equal(3, list.RawCount);
    }

    static void Apply(FlexListIteration<char> walk, string change)
    {
        if (change == "")
            return;
        if (change == "!")
            walk.Clear();
        else if (change[0] == '+' && char.IsDigit(change[1]))
            walk.Insert(change[1] - '0', change[2]);
        else if (change[0] == '+')
            walk.Add(change[1]);
        else if (char.IsDigit(change[1]))
            walk.RemoveAt(change[1] - '0');
        else
            walk.RemoveAll(letter => change.Contains(letter));
    }
}
