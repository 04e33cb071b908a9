namespace Varnok;

static class TownViewTypeEx
{
    /// <summary>Returns the list for a layer of pictures; an empty one, with an error in the log, for any other layer.</summary>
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
