namespace Engine;

/// <summary>Where an animator is; the time goes on past 1.</summary>
public readonly record struct StateInfo(int Hash, int FullHash, float Length, float NormalizedTime, bool Loop);
