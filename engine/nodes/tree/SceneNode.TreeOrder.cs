namespace Engine;

// Numbers the active nodes in tree order, for code that has to sort nodes often.
public sealed partial class SceneNode
{
    static int numberedAt = -1, lastNumber;

    /// <summary>The node's number in tree order; valid for active nodes after <see cref="NumberTree"/>.</summary>
    internal int TreeOrder { get; private set; }

    /// <summary>The highest number of the nodes below this one, or its own.</summary>
    internal int TreeEnd { get; private set; }

    internal static void NumberTree()
    {
        if (numberedAt == TreeChanges) return;
        (numberedAt, lastNumber) = (TreeChanges, 0);
        for (var i = 0; i < SceneManager.Count; i++)
            foreach (var root in SceneManager.At(i).Roots)
                root.Number();
    }

    void Number()
    {
        if (!ActiveSelf) return;
        TreeOrder = ++lastNumber;
        if (children is not null)
            foreach (var child in children)
                child.Number();
        TreeEnd = lastNumber;
    }
}
