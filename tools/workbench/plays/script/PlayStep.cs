/*
 * Turns a parsed line into a step by looking up its verb among the marked methods; the method
 * found checks the arguments now and returns the action to run later.
 */
namespace Workbench;

/// <summary>A step of a play, whose arguments are already checked.</summary>
sealed record PlayStep(PlayLine Line, PlayAction Action, bool Lasts = false)
{
    public static PlayStep Read(PlayLine line)
    {
        if (PlayWords<PlayStepAttribute>.All.TryGetValue(line.Verb, out var step))
            return new(line, step.Method.CreateDelegate<Func<PlayLine, PlayAction>>()(line), step.Marker.Lasts);
        // A head word gets its own message, since it is known but came too late.
        throw line.Wrong(PlayWords<PlayHeadLineAttribute>.All.ContainsKey(line.Verb)
            ? $"'{line.Verb}' belongs before the first step"
            : $"no step is called '{line.Verb}'; {PlayWords<PlayStepAttribute>.Known}");
    }
}
