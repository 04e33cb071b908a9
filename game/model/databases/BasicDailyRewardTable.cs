namespace Varnok;

/// <summary>The weeks of daily rewards that follow a player's first days. A letter is only a name: it begins the ids of its rows, "A_1" to "A_7".</summary>
public enum BasicDailyRewardTable { A, B, C }
