namespace Varnok;

/// <summary>Reads what tables write for an item: its type, and its count after an underscore ("Eraser_3"); one without.</summary>
static class RewardText
{
    public static (ServerItemType Type, int Count) Read(string text)
    {
        var pieces = text.Split('_');
        return (StringConv.ToEnum<ServerItemType>(pieces[0], ignoreCase: true), pieces.Length > 1 ? StringConv.ToInt(pieces[1], 1) : 1);
    }
}
