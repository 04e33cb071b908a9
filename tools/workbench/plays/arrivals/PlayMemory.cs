namespace Workbench;

/// <summary>What a player remembers when coming back to the game, to find out whether anything has changed.</summary>
/// <param name="Values">All values that "expect" knows, except those that belong to one run of the game.</param>
/// <param name="PopUps">The dialogs and scenes that the run has shown.</param>
sealed record PlayMemory(Dictionary<string, string> Values, string[] PopUps)
{
    public static PlayMemory Take(PopUps popUps) => new(ReadValues(), popUps.Seen);

    /// <summary>Describes the first value that differs from the remembered one; null when there is none.</summary>
    public string? FindDifference()
    {
        var now = ReadValues();
        return Values.Where(value => now[value.Key] != value.Value).Select(value => $"{value.Key} was {value.Value}, and is {now[value.Key]}").FirstOrDefault();
    }

    static Dictionary<string, string> ReadValues() =>
        PlayWords<PlayValueAttribute>.All.Values.Where(value => !value.Marker.IsFleeting).ToDictionary(value => value.Marker.Word, ExpectSteps.Read);
}
