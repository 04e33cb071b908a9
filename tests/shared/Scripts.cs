namespace Fixtures;

/// <summary>Scripts of scenes and interactions, written short.</summary>
public static class Scripts
{
    /// <param name="actions">The members of each, with ' for ". One that names no timing gets "Timing" and "Delay" at its end.</param>
    public static string Of(params IEnumerable<string> actions) =>
        $"{{'Actions': [{string.Join(", ", actions.Select(Complete))}]}}".Replace('\'', '"');

    static string Complete(string action) => action.Contains("'Timing'") ? $"{{{action}}}" : $"{{{action}, 'Timing': 'Sequential', 'Delay': 0.0}}";
}
