namespace Varnok.Protocol;

/// <summary>The player's answer when asked for a review.</summary>
public enum ReviewAskResult { Yes, No }
