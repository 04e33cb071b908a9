namespace Varnok;

/// <summary>Values that tune how the board plays, with times in seconds. Developers change them while playing: keep no copies.</summary>
[DevVariableGroup]
public static class StageOptions
{
    public static int RewardCoinForBasic = 50;
    public static int RewardCoinForDifficult = 100;
    public static float SummaryDisplayTime = 2;
    public static float StageStartDelay = 0.5f;

    /// <summary>How fast the view moves to the next scene, in cells per second.</summary>
    public static float ScrollSpeed = 8;
    public static float ScrollTurnDelay = 0.5f;

    /// <summary>How far a finger must move for a swipe, in cells.</summary>
    public static float SwipeDistance = 0.25f;
    public static float LongPressInterval = 0.8f;

    public static float MatchMaxWaitTime = 0.8f;
    public static float MatchExecuteDelay = 0.25f;
    public static float MatchExecuteDelayForBomb = 0.35f;
    public static float MatchExecuteDelayByPlayerAction = 0.05f;
    public static float MatchExecuteDelayByPlayerActionForBomb = 0.075f;

    public static bool NoPrepareDialog;

    /// <summary>Number of colours on the board that replaces a stage whose file can't be read.</summary>
    public static int UsableColorCount = 5;

    /// <summary>The speed at which a piece starts to fall, in world units per second.</summary>
    public static float InitialVeloecity = 5;
    public static float GravitationalAccel = 30;
    public static float TerminalVelocity = 20;

    /// <summary>How long a piece waits before it falls.</summary>
    public static float DropDelay = 0.07f;

    /// <summary>How long a piece waits before it falls on when it has only just landed.</summary>
    public static float ReDropDelay = 0.03f;

    public static int MaxActionCount = 20;
    public static int ContinueAddActionCount = 5;
    public static float AdviseDelay = 3.5f;

    /// <summary>Lets a developer swap any two neighbours with the right mouse button.</summary>
    public static bool FreeSwapMode;
    public static bool NoObjective;
    public static bool ShowAdviserDebug;
    public static bool ShowButterflyDebug;
    public static bool ShowMatchDebug;
    public static int StageBuilderRetryLimit = 100;
    public static int StageShuffleRetryLimit = 100;
    public static float PlaySpeedMultiply = 1;
    public static bool NotPoolingFragment;

    /// <summary>The chance of a gift box, in percent.</summary>
    public static int GiftBoxSpawnProbability = 30;
    public static int ResultSkippableLevel = 4;

    public static float RoundBombWaitTime = 1.5f;
    public static float RoundRoundComboWaitTime = 1.5f;
    public static float RoundRocketComboWaitTime = 2;
    public static float RoundButterflyComboWaitTime = 1.2f;
}
