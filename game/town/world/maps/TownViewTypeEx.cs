namespace Varnok;

static class TownViewTypeEx
{
    /// <summary>The list of a layer of pictures; an empty one, with an error line, for anything else.</summary>
    public static List<T> Select<T>(this TownViewType viewType, List<T> floor, List<T> underProp, List<T> prop)
    {
        switch (viewType)
        {
            case TownViewType.Floor: return floor;
            case TownViewType.UnderProp: return underProp;
            case TownViewType.Prop: return prop;
            default:
                EngineConsole.Error("Unexpected view type: " + viewType);
                return [];
        }
    }
}
