/*
 * Checks walks over an ObjectContainer whose content changes meanwhile. Change() turns words such
 * as "mark b" into calls: Remove() only marks an entry, while RemoveNow() takes it out at once. A
 * live walk tolerates both, a strict one fails on its next step.
 */
namespace Quorin.Tests;

public sealed class ObjectContainerTests
{
    /// <summary>
    /// Rows give the changes, the letters visited and those left. Adding a present letter does
    /// nothing, but a marked "a" can join anew at the end: "abca". Removing the current "b"
    /// outright ends the walk before "c", while marking it does not.
    /// </summary>
    readonly ObjectContainer<string> letters = new(["a", "b", "c"]);

    /// <summary>The list changes while the loop is at "b".</summary>
    [Theory]
    [InlineData("add d", "abcd", "abcd")]
    [InlineData("add a", "abc", "abc")]
    [InlineData("mark b", "abc", "ac")]
    [InlineData("mark c", "ab", "ab")]
    [InlineData("mark a, add a", "abca", "bca")]
    [InlineData("remove a", "abc", "bc")]
    [InlineData("remove b", "ab", "ac")]
    [InlineData("clear", "ab", "")]
    public void A_live_walk_goes_on_while_objects_come_and_go(string changes, string visited, string left)
    {
        var seen = "";
        foreach (var letter in letters.LiveEnumeration())
        {
            seen += letter;
            if (letter == "b") Array.ForEach(changes.Split(", "), Change);
        }
        Assert.Equal((visited, left, left.Length), (seen, string.Concat(letters.GetSnapshotList()), letters.Count));

        // Marked entries already don't count; this drops them physically without changing the
        // visible content.
        letters.RemoveAllMarked();
        Assert.Equal((left, 0), (string.Concat(letters), letters.MarkedCount));
        Assert.Equal(letters.ElementAtOrDefault(0), letters.FirstValueOrDefault);
    }

    [Fact]
    public void A_strict_walk_fails_after_a_change()
    {
        var walk = letters.GetEnumerator();
        walk.MoveNext();
        letters.Remove("c");
        Assert.Equal("container modified", Assert.Throws<InvalidOperationException>(() => walk.MoveNext()).Message);
    }

    void Change(string change)
    {
        switch (change.Split(' '))
        {
            case ["add", var letter]: letters.Add(letter); break;
            case ["mark", var letter]: letters.Remove(letter); break;
            case ["remove", var letter]: letters.RemoveNow(letter); break;
            default: letters.Clear(); break;
        }
    }
}
