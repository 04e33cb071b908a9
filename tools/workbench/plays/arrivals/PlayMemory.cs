namespace Workbench;

/// <summary>What somebody remembers who comes back to the game.</summary>
/// <param name="Values">All that "expect" knows, as far as it outlasts a run.</param>
/// <param name="PopUps">What the run has shown.</param>
sealed record PlayMemory(Dictionary<string, string> Values, string[] PopUps)
{
    public static PlayMemory Take(PopUps popUps) => new(ReadValues(), popUps.Seen);

    /// <summary>The first value that is not as remembered.</summary>
    public string? FindDifference()
    {
        var now = ReadValues();
        return Values.Where(value => now[value.Key] != value.Value).Select(value => $"{value.Key} was {value.Value}, and is {now[value.Key]}").FirstOrDefault();
    }

    static Dictionary<string, string> ReadValues() =>
        PlayWords<PlayValueAttribute>.All.Values.Where(value => !value.Marker.IsFleeting).ToDictionary(value => value.Marker.Word, ExpectSteps.Read);
}
