namespace Workbench;

/// <summary>A part of a play in which the program may end at any moment: from the step "risk" to the next "restart" or "kill".</summary>
/// <param name="First">The index of the first step after "risk".</param>
/// <param name="End">The index of the step that ends the part.</param>
sealed record Risk(int First, int End, Strike.Kind[] Kinds)
{
    const string VERB = "risk";

    public static List<Risk> Of(PlayScript script)
    {
        var risks = new List<Risk>();
        foreach (var (index, step) in script.Steps.Index().Where(each => each.Item.Line.Verb == VERB))
        {
            var end = script.Steps.FindIndex(index, EndsProcess);
            if (end <= index + 1) throw step.Line.Wants("steps and then a 'restart' or 'kill' after it");
            if (!script.Steps.Take(index).Any(EndsProcess) && script.Head.Preparations.Count == 0)
                throw step.Line.Wants("an 'account' or a 'restart' before it");
            risks.Add(new(index + 1, end, KindsOf(step.Line)));
        }
        return risks;
    }

    /// <summary>"risk" does nothing in an ordinary run of the play.</summary>
    [PlayStep(VERB)]
    static PlayAction Read(PlayLine line)
    {
        KindsOf(line);
        return _ => PlayRoutine.Once(() => { });
    }

    static bool EndsProcess(PlayStep step) => step.Line.Verb is "restart" or "kill";

    static Strike.Kind[] KindsOf(PlayLine line)
    {
        var all = Enum.GetValues<Strike.Kind>();
        var named = all.Where(kind => line.Words.Contains($"{kind}", StringComparer.OrdinalIgnoreCase)).ToArray();
        if (named.Length < line.Words.Length) throw line.Wants("some of kill, signal and cut, or nothing for all three");
        return named.Length > 0 ? named : all;
    }
}
