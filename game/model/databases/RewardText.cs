namespace Varnok;

/// <summary>Reads an item as tables write it: its type and, after an underscore, its count ("Eraser_3"), which is 1 without one.</summary>
static class RewardText
{
    public static (ServerItemType Type, int Count) Read(string text)
    {
        var pieces = text.Split('_');
        return (StringConv.ToEnum<ServerItemType>(pieces[0], ignoreCase: true), pieces.Length > 1 ? StringConv.ToInt(pieces[1], 1) : 1);
    }
}
