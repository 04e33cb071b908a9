namespace Varnok;

/// <summary>A row of a <see cref="Ranking"/>. Its rank and order are 0 until the ranking calculates them.</summary>
public readonly record struct RankingInfo(string Id, string? DisplayName, int Score, bool IsFriend = false)
{
    /// <summary>The row's rank from 1. Rows with the same score share it.</summary>
    public int Rank { get; init; }

    /// <summary>The row's place in the list, counted from 0.</summary>
    public int Order { get; init; }

    public RankingInfo ResetRankAndOrder() => this with { Rank = 0, Order = 0 };
}
