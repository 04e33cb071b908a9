namespace Varnok;

/// <summary>The tables of daily gifts after a player's first days. The letter begins the ids of a table's rows, "A_1" to "A_7".</summary>
public enum BasicDailyRewardTable { A, B, C }
