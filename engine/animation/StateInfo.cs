namespace Engine;

/// <summary>The state that an animator is in. The normalized time is in lengths of the clip and goes on past 1.</summary>
public readonly record struct StateInfo(int Hash, int FullHash, float Length, float NormalizedTime, bool Loop);
