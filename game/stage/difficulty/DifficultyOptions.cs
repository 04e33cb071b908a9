namespace Varnok;

public enum Difficulty { Tier0, Tier1, Tier2, Tier3, Tier4, Tier5, Tier6 }

/// <summary>Values that tune how stages adapt to the player. A lower level is easier.</summary>
[DevVariableGroup]
public static class DifficultyOptions
{
    /// <summary>A fixed tier for tests.</summary>
    public static Difficulty Tier;

    /// <summary>The difficulty level that a new player starts on; none is higher.</summary>
    public static int DefaultLevel = 130;

    /// <summary>The earliest and latest turn in which the chosen colours begin; a random one between them is used.</summary>
    public static int ControlStartTurnMin = 3, ControlStartTurnMax = 5;

    /// <summary>The average progress of the goals above which colours are no longer chosen.</summary>
    public static float ControlCutByProgress = 1;

    /// <summary>By how much the level falls when a normal stage is lost.</summary>
    public static int DifficultyLevelDelta = 2;

    /// <summary>By how much the level falls when a hard stage is lost.</summary>
    public static int DifficultyLevelDeltaOnDifficultLevel = 1;

    /// <summary>By how much the level falls when a stage is lost whose <see cref="StageSpecialty"/> asks for one of the two boosts.</summary>
    public static int DifficultyLevelDeltaBoost = 20, DifficultyLevelDeltaBoost2 = 40;

    /// <summary>The part of the moves after which a stage gets easier, if its progress is below <see cref="AssistProgress"/>.</summary>
    public static float AssistCheck = 0.5f, AssistProgress = 0.25f;
    public static int AssistTierStep = 1;

    /// <summary>The part of the moves after which giving up counts as a loss.</summary>
    public static float AllowDifficultyLevelProgressWhenGiveUp = 0.75f;
}
