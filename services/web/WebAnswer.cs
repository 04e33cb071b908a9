namespace Services;

/// <summary>What a <see cref="LoopbackServer"/> sends for a path that it knows.</summary>
public sealed record WebAnswer(byte[] Body, DateTime LastModifiedUtc)
{
    /// <summary>Only so many bytes of the body are sent, though all were announced.</summary>
    public int? BreaksOffAfter { get; init; }

    /// <summary>After what is sent, the connection stays open and silent.</summary>
    public bool Stalls { get; init; }
}
