namespace Varnok;

/// <summary>The reward tables that follow a player's first days, by name.</summary>
public enum BasicDailyRewardTable { A, B, C }
