namespace Varnok;

/// <summary>What is special about a stage; the table names these, joined by "|".</summary>
[Flags]
public enum StageSpecialty
{
    None = 0,
    DisableDifficultyController = 1,
    DisableDifficultyAdjustRule = 2,
    EnableDifficultyLevelBoost = 4,
    BoosterNotAvailable = 8,
    DifficultLevel = 16,
    IgnoreGiftBox = 32,
    InfinityEraser = 64,
    InfinityScissors = 128,
    InfinityHammer = 256,
    FixSelectZiriz = 512,
    FixSelectVudivu = 1024,
    EnableDifficultyLevelBoost2 = 2048,
    AlwaysDifficultyLevelDown = 4096
}
