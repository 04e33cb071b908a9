namespace Varnok;

public enum Difficulty { Tier0, Tier1, Tier2, Tier3, Tier4, Tier5, Tier6 }

/// <summary>How the game adapts its stages to the player. A lower level is easier.</summary>
[DevVariableGroup]
public static class DifficultyOptions
{
    /// <summary>For tests that pin one.</summary>
    public static Difficulty Tier;

    /// <summary>The difficulty level that a new player starts on; none is higher.</summary>
    public static int DefaultLevel = 130;

    /// <summary>Control begins in one of these turns.</summary>
    public static int ControlStartTurnMin = 3, ControlStartTurnMax = 5;

    /// <summary>It ends when more than this part of the goals is reached.</summary>
    public static float ControlCutByProgress = 1;

    /// <summary>What a lost play takes, by the stage's kind.</summary>
    public static int DifficultyLevelDelta = 2, DifficultyLevelDeltaOnDifficultLevel = 1, DifficultyLevelDeltaBoost = 20, DifficultyLevelDeltaBoost2 = 40;

    /// <summary>After this part of the moves, a play with less than that part of its goals gets so many tiers easier.</summary>
    public static float AssistCheck = 0.5f, AssistProgress = 0.25f;
    public static int AssistTierStep = 1;

    /// <summary>A play that is given up later than this counts as lost.</summary>
    public static float AllowDifficultyLevelProgressWhenGiveUp = 0.75f;
}
