namespace Varnok.Protocol;

/// <summary>The names of the events that <see cref="EventHappened"/> reports.</summary>
public static class AnalyticEvent
{
    public const string REVIEW_ASK = "ReviewAsk";
    public const string BUTTERFLY_CATCHED = "ButterflyCatched";
}
