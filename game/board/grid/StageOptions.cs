namespace Varnok;

/// <summary>How the board feels. Developers change these while they play; nobody keeps a copy. Times are seconds.</summary>
[DevVariableGroup]
public static class StageOptions
{
    public static int RewardCoinForBasic = 50;
    public static int RewardCoinForDifficult = 100;
    public static float SummaryDisplayTime = 2;
    public static float StageStartDelay = 0.5f;

    /// <summary>Cells a second.</summary>
    public static float ScrollSpeed = 8;
    public static float ScrollTurnDelay = 0.5f;

    /// <summary>Cells that a finger must travel.</summary>
    public static float SwipeDistance = 0.25f;
    public static float LongPressInterval = 0.8f;

    public static float MatchMaxWaitTime = 0.8f;
    public static float MatchExecuteDelay = 0.25f;
    public static float MatchExecuteDelayForBomb = 0.35f;
    public static float MatchExecuteDelayByPlayerAction = 0.05f;
    public static float MatchExecuteDelayByPlayerActionForBomb = 0.075f;

    public static bool NoPrepareDialog;

    /// <summary>For the board that stands in for a stage file that can't be read.</summary>
    public static int UsableColorCount = 5;

    /// <summary>World units a second.</summary>
    public static float InitialVeloecity = 5;
    public static float GravitationalAccel = 30;
    public static float TerminalVelocity = 20;

    /// <summary>A piece hesitates before it falls.</summary>
    public static float DropDelay = 0.07f;

    /// <summary>Less so when it has only just landed.</summary>
    public static float ReDropDelay = 0.03f;

    public static int MaxActionCount = 20;
    public static int ContinueAddActionCount = 5;
    public static float AdviseDelay = 3.5f;

    /// <summary>The right button swaps whatever it likes.</summary>
    public static bool FreeSwapMode;
    public static bool NoObjective;
    public static bool ShowAdviserDebug;
    public static bool ShowButterflyDebug;
    public static bool ShowMatchDebug;
    public static int StageBuilderRetryLimit = 100;
    public static int StageShuffleRetryLimit = 100;
    public static float PlaySpeedMultiply = 1;
    public static bool NotPoolingFragment;

    /// <summary>Percent.</summary>
    public static int GiftBoxSpawnProbability = 30;
    public static int ResultSkippableLevel = 4;

    public static float RoundBombWaitTime = 1.5f;
    public static float RoundRoundComboWaitTime = 1.5f;
    public static float RoundRocketComboWaitTime = 2;
    public static float RoundButterflyComboWaitTime = 1.2f;
}
