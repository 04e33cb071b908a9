/*
 * Tests the base class for editors of a dictionary whose items carry their own key. A small Editor
 * over Fruit supplies what the base class leaves open, and the tests walk, remove, copy and
 * overwrite items through it. The editor works on the very dictionary it is given, so the tests
 * look at the result in items directly.
 */
namespace Varnok.Tests;

public sealed class ItemEditorTests : GameFixture
{
    sealed class Fruit(int id)
    {
        public int Id = id;
        public string Name = "";
    }

    sealed class Editor(Dictionary<int, Fruit> items) : ItemEditorDictionaryBase<int, Fruit>(fruit => fruit.Id, items)
    {
        public override void SetKey(Fruit item, int key) => item.Id = key;
        /// <summary>
        /// No test here may reach the disk, so a call of Save or Load fails it at once.
        /// </summary>
        public override void Save() => throw new NotSupportedException();
        public override void Load() => throw new NotSupportedException();
    }

    /// <summary>
    /// The keys are added as 2, 0, 3 so that insertion, ascending and descending order all differ.
    /// </summary>
    readonly Dictionary<int, Fruit> items = new() { [2] = new(2), [0] = new(0), [3] = new(3) };

    protected override void Stop() { }

    [Theory]
    [InlineData(false, true, "2 0 3")]
    [InlineData(true, true, "0 2 3")]
    [InlineData(true, false, "3 2 0")]
    public void A_pointer_walks_the_chosen_order_and_wraps_when_asked(bool sorted, bool ascending, string expected)
    {
        var editor = new Editor(items) { UseSortedPointer = sorted, UseAscendingSortedPointer = ascending };
        var pointer = editor.GetBeginPointer()!;
        List<int> keys = [pointer.Key];
        while (pointer.Next(wrap: false)) keys.Add(pointer.Key);
        // Next without wrap returns false at the end and leaves the pointer on the last item. That
        // is why the next step, with wrap, lands on index 0, and one step back from there gives
        // the last key again.
        Assert.Equal(expected, string.Join(' ', keys));
        Assert.True(pointer.Next(wrap: true));
        Assert.Equal((0, keys[^1]), (pointer.Index, pointer.PrevPointer(wrap: true)!.Key));
    }

    [Fact]
    public void Removing_leads_to_a_neighbour_until_none_is_left()
    {
        var editor = new Editor(items);
        var first = editor.GetPointer(0)!;
        // A pointer belongs to the editor that made it. Another editor refuses it, even over the
        // same dictionary, and removes nothing: the loop below still finds all three keys.
        Assert.Null(new Editor(items).RemoveItemAndGetNearPointer(first));
        Assert.False(editor.RemoveItem((Fruit?)null));

        List<int> keys = [];
        for (var pointer = first; pointer != null; pointer = editor.RemoveItemAndGetNearPointer(pointer)) keys.Add(pointer.Key);
        Assert.Equal([0, 2, 3], keys);
        Assert.False(first.IsValid);
        Assert.Null(editor.GetEndPointer());
    }

    [Fact]
    public void An_edited_copy_overwrites_an_item_but_not_its_key()
    {
        var editor = new Editor(items);
        var copy = editor.DuplicateItem(2)!;
        copy.Name = "pear";
        // The copy still has key 2. It isn't contained, as it is another object than the stored
        // one, and it can't be added, as its key is taken.
        Assert.False(editor.ContainsItem(copy) || editor.AddItem(copy));
        Assert.True(editor.ApplyItem(3, copy));
        Assert.Equal(("", "pear"), (items[2].Name, items[3].Name));
        // This holds only if ApplyItem gave the copy the key 3 when it put it there.
        Assert.True(editor.Verify());

        // Changing the id behind the editor's back leaves the item under key 3 with id 4, which
        // Verify has to notice.
        items[3].Id = 4;
        Assert.False(editor.Verify());
        Problems.Expect("Dictionary Key is different at Item Key: 3 =/= 4");
    }
}
