/*
 * Holds the tutorial's current kind; static callers get None when no such module is found.
 */
namespace Varnok;

/// <summary>Leads through the first steps.</summary>
public partial class TownTutorial : Module
{
    public Kind CurrentKind { get; private set; }

    public static Kind GetCurrentKind() => GameSystem.FindModule<TownTutorial>()?.CurrentKind ?? Kind.None;
    public static bool IsRunning() => GetCurrentKind() != Kind.None;
}
