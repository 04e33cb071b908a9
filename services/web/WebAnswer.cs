namespace Services;

/// <summary>The answer of a <see cref="LoopbackServer"/> for a path that it knows.</summary>
public sealed record WebAnswer(byte[] Body, DateTime LastModifiedUtc)
{
    /// <summary>How many bytes are sent, though more are announced; null for all. Lets tests break off a download.</summary>
    public int? BreaksOffAfter { get; init; }

    /// <summary>Whether the connection then stays open and silent. Lets tests hold a download.</summary>
    public bool Stalls { get; init; }
}
