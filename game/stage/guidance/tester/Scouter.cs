namespace Varnok;

/// <summary>Plays stages by itself and writes down how it went. All who need not work then ask it.</summary>
public class Scouter : Module
{
    const string ORIGINAL_DIFFICULTY = "ORIGINAL";

    static readonly bool isActivated = false, oneByOne = false;

    public class BatchModeStarted : MessageBase;

    /// <summary>The tier to which the present play is pinned.</summary>
    public static string CurrentDifficulty { get; set; } = "";

    /// <summary>Takes over at the title when the program was started for that.</summary>
    public static bool CheckPlayScouter() => false;

    /// <summary>Nobody looks: effects, waits and reports can be left out.</summary>
    public static bool IsActive() => isActivated;

    /// <summary>Keep the stage's own number of moves.</summary>
    public static bool UseOriginalTurn() => oneByOne;

    /// <summary>Difficulty follows the player, as in any play.</summary>
    public static bool UseOriginalDifficulty() => CurrentDifficulty.Equals(ORIGINAL_DIFFICULTY, StringComparison.OrdinalIgnoreCase);

    /// <summary>No shuffle made a playable board.</summary>
    public static void ShuffleFailed() { }

    /// <summary>A play has ended.</summary>
    public void NextTest(int actionCount, bool success) { }
}
