/*
 * Checks cloning, copying and comparing of objects by their fields and contents. Replicator works
 * on whole graphs: DeepClone makes new objects, DeepCopy fills existing ones, Copy shares the
 * members and DeepContainerEquals compares. KeyItemReplicator works on single items and treats the
 * field marked with Key separately. The nested classes each stand for one rule, such as sharing,
 * custom cloning or a missing key, and most tests change one side afterwards to see whether the
 * other side follows.
 */
namespace Quorin.Tests;

public class ReplicatorTests
{
    [Immutable] class Recipe;

    /// <summary>
    /// Doesn't inherit the effect of Immutable: a subclass may add fields that change, so it is
    /// cloned and not shared.
    /// </summary>
    sealed class OwnRecipe : Recipe;

    sealed class Stamp : ICloneable
    {
        /// <summary>
        /// Returns something that no copying of fields could give, which proves that Clone was
        /// called.
        /// </summary>
        public object Clone() => "stamped";
    }

    class Crate
    {
        [Key] public int Id;
        public string? Label;
        public Crate? Inner;
        public (int Count, List<int>? Sizes) Load;
    }

    sealed class BigCrate : Crate;

    sealed class Parcel
    {
        public long Id;
        public string? Label;
    }

    sealed class TwoKeys
    {
        /// <summary>
        /// One attribute on this declaration marks both fields, which breaks the rule of a single
        /// key.
        /// </summary>
        [Key] public int First, Second;
    }

    static Dictionary<string, List<int[]>> Shelves(int last, StringComparer comparer) => new(comparer) { ["top"] = [[1], [2, last]] };

    static string Failure(Action action) => Assert.ThrowsAny<Exception>(action).Message;

    [Fact]
    public void A_deep_clone_shares_only_what_cannot_change()
    {
        var crate = new Crate { Id = 4, Inner = new() { Label = "pears" }, Load = (1, [7]) };
        object[] source = ["text", new Recipe(), new OwnRecipe(), crate, crate, new Stamp()];
        var clone = Replicator.DeepClone(source);

        Assert.Equal([true, true, false, false, false, false], source.Zip(clone, ReferenceEquals));
        // The crate stands in the source twice and is cloned twice; that both places held the same
        // object is lost.
        Assert.NotSame(clone[3], clone[4]);
        Assert.Equal("stamped", clone[5]);
        crate.Inner.Label = "plums";
        crate.Load.Sizes.Clear();
        Assert.True(clone[3] is Crate { Id: 4, Inner.Label: "pears", Load: (1, [7]) });
    }

    [Fact]
    public void Nesting_ends_at_the_limit_and_so_does_a_ring()
    {
        Crate? chain = null;
        // The content of the innermost crate also counts as a level.
        for (var i = 1; i < Replicator.TRAVERSE_DEPTH_LIMIT; i++) chain = new() { Inner = chain };
        Assert.NotSame(chain, Replicator.DeepClone(chain));
        Assert.Throws<InvalidOperationException>(() => Replicator.DeepClone(new Crate { Inner = chain }));

        List<object> ring = [];
        // The list contains itself, so without a limit the cloning would never end.
        ring.Add(ring);
        Assert.Throws<InvalidOperationException>(() => Replicator.DeepClone(ring));
    }

    [Fact]
    public void Containers_are_cloned_copied_and_compared_through_all_levels()
    {
        var source = Shelves(3, StringComparer.OrdinalIgnoreCase);
        var clone = Replicator.DeepClone(source);
        Assert.True(Replicator.DeepContainerEquals(source, clone));
        // The contents are equal and only the comparers differ, which is enough to make the
        // dictionaries unequal.
        Assert.False(Replicator.DeepContainerEquals(source, Shelves(3, StringComparer.Ordinal)));

        Assert.False(Replicator.DeepContainerEquals(new[] { 1 }, new[] { 1, 2 }));
        HashSet<string> shops = new(StringComparer.OrdinalIgnoreCase) { "bakery" };
        // Found despite the capital letter, because the clone keeps the comparer of its source.
        Assert.Contains("Bakery", Replicator.DeepClone(shops));
        Assert.False(Replicator.DeepContainerEquals(shops, new HashSet<string> { "bakery" }));

        // Changes the 3 in [2, 3] to 9, two levels below the dictionary; "TOP" finds the entry
        // "top" as the clone ignores case too.
        clone["TOP"][1][1] = 9;
        Assert.False(Replicator.DeepContainerEquals(source, clone));
        Replicator.DeepCopy(source, clone);
        // Copying an object onto itself must not empty it before it is read.
        Replicator.DeepCopy(clone, clone);
        Assert.Equal(3, clone["top"][1][1]);
        Assert.NotSame(source["top"], clone["top"]);
    }

    [Fact]
    public void A_copy_shares_its_members_unless_it_is_deep()
    {
        var source = new Crate { Id = 1, Inner = new() { Id = 2 } };
        Crate shallow = new(), deep = new();
        Replicator.Copy(source, shallow);
        Replicator.DeepCopy(source, deep);
        source.Inner.Id = 3;
        // The shallow copy shares Inner and sees the later 3, while the deep one keeps its own
        // crate with 2.
        Assert.Equal((1, 3, 1, 2), (shallow.Id, shallow.Inner!.Id, deep.Id, deep.Inner!.Id));
    }

    [Fact]
    public void What_cannot_be_done_says_why()
    {
        HashSet<List<int>> lists = [[1]];
        // A BigCrate has all the fields of a Crate, yet the types must be the same and not merely
        // related.
        Assert.StartsWith("Type is different: ", Failure(() => Replicator.DeepCopy(new Crate(), new BigCrate())));
        Assert.Equal("Array.length is different: 2 / 1", Failure(() => Replicator.DeepCopy(new int[2], new int[1])));
        // Lists in a set are found by reference, so a cloned list can't be looked up in the other
        // set. This is refused rather than answered with false.
        Assert.StartsWith("Unsupported HashSet<T>", Failure(() => Replicator.DeepContainerEquals(lists, Replicator.DeepClone(lists))));
        Assert.StartsWith("No key found: ", Failure(() => KeyItemReplicator.GetKey(new Parcel())));
        Assert.Equal("There should be only one [Key] field: Second", Failure(() => KeyItemReplicator.GetKey(new TwoKeys())));
    }

    [Fact]
    public void Items_are_copied_with_or_without_their_key()
    {
        Crate source = new() { Id = 1, Label = "pears", Inner = new() }, target = new();
        KeyItemReplicator.SetKey(target, 2);
        Assert.False(KeyItemReplicator.Copy(source, new BigCrate()));

        Assert.True(KeyItemReplicator.CopyWithoutKey(source, target));
        // The key stays 2 and the rest is taken over. Inner is the very object of the source, as
        // the copy isn't deep.
        Assert.Equal((2, "pears", source.Inner), (KeyItemReplicator.GetKey<int>(target), target.Label, target.Inner));
        Assert.False(KeyItemReplicator.Compare(source, target));
        KeyItemReplicator.Copy(source, target);
        Assert.True(KeyItemReplicator.Compare(source, target));

        var parcel = new Parcel();
        KeyItemReplicator.Transfer(source, parcel);
        // Label has the same name and type in both classes and is carried over; the Id, an int
        // there and a long here, stays 0.
        Assert.Equal((0L, "pears"), (parcel.Id, parcel.Label));
    }
}
