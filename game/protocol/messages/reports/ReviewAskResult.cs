namespace Varnok.Protocol;

/// <summary>What the player said when asked for a review.</summary>
public enum ReviewAskResult { Yes, No }
