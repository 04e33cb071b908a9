namespace Fixtures;

/// <summary>Builds the scripts of cutscenes and interactions from a short form.</summary>
public static class Scripts
{
    /// <param name="actions">The members of each action, with ' for ". Actions without "Timing" run one after the other.</param>
    public static string Of(params IEnumerable<string> actions) =>
        $"{{'Actions': [{string.Join(", ", actions.Select(Complete))}]}}".Replace('\'', '"');

    static string Complete(string action) => action.Contains("'Timing'") ? $"{{{action}}}" : $"{{{action}, 'Timing': 'Sequential', 'Delay': 0.0}}";
}
