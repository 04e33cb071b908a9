namespace Engine;

internal static class TextLookup
{
    /// <summary>The label of a row or button that was copied: the first text on it or below, sleeping ones included.</summary>
    public static Text? FindText(this SceneNode node)
    {
        if (node.GetComponent<Text>() is { } own) return own;
        for (var i = 0; i < node.ChildCount; i++)
            if (node.ChildList[i].FindText() is { } found)
                return found;
        return null;
    }
}
