namespace Varnok;

/// <summary>Plays stages by itself and writes down how it went.</summary>
public class Scouter : Module
{
    /// <summary>Nobody looks: effects and idle play can be left out.</summary>
    public static bool IsActive() => false;

    /// <summary>Keep the stage's own number of moves.</summary>
    public static bool UseOriginalTurn => false;

    /// <summary>No shuffle made a playable board.</summary>
    public static void ShuffleFailed() { }
}
