namespace Engine;

internal static class TextLookup
{
    /// <summary>Finds the label of a copied row or button: the first text on the node or below it, sleeping ones included.</summary>
    public static Text? FindText(this SceneNode node)
    {
        if (node.GetComponent<Text>() is { } own) return own;
        for (var i = 0; i < node.ChildCount; i++)
            if (node.ChildList[i].FindText() is { } found)
                return found;
        return null;
    }
}
