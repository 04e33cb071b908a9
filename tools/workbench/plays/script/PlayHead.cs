namespace Workbench;

/// <summary>What the lines before the first step of a play say: where and when it begins, and with which saves.</summary>
sealed class PlayHead
{
    PlayLine lastLine;

    public string? Scene { get; set; }

    /// <summary>When the play begins, in its own time zone; null for the usual time.</summary>
    public DateTime? Clock { get; set; }

    /// <summary>Configuration values for the play. They win over all others except those given by "--config".</summary>
    public Dictionary<string, string> Config { get; } = [];

    /// <summary>Whether the player isn't new, and meets only what <see cref="Met"/> names. The head line "account" sets it.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>The words that follow "with", each with its line.</summary>
    public Dictionary<string, PlayLine> Met { get; } = [];

    /// <summary>
    /// Steps that prepare the saves, in their order. They are done in a run of the real game without a window, as soon as it has logged in.
    /// That run ends and saves like any other, and the play begins in a new process with what it has left.
    /// </summary>
    public List<PlayStep> Preparations { get; } = [];

    /// <summary>Adds a preparation that takes no time.</summary>
    public void Prepare(Action change) => Prepare(_ => PlayRoutine.Once(change));

    /// <summary>Adds a preparation. If it fails, the head line that was read last is named.</summary>
    public void Prepare(PlayAction action) => Preparations.Add(new(lastLine, action));

    /// <summary>Reads a head line; false when the line is none.</summary>
    public bool TryRead(PlayLine line)
    {
        if (!PlayWords<PlayHeadLineAttribute>.All.TryGetValue(line.Verb, out var found)) return false;
        lastLine = line;
        found.Method.CreateDelegate<Action<PlayLine, PlayHead>>()(line, this);
        return true;
    }

    public void ApplyTo(HostOptions options)
    {
        if (Clock is { } clock) options.StartTime = TimeZoneInfo.ConvertTimeToUtc(clock, TimeZoneInfo.FindSystemTimeZoneById(options.TimeZone!));
        foreach (var (key, value) in Config) options.Config.TryAdd(key, value);
    }

    /// <summary>Lets every word of "with" arrange what the play meets; to be called when all head lines are read.</summary>
    public void ArrangeWords()
    {
        if (!IsQuiet && Met.Count > 0) throw Met.Values.First().Wrong("'with' is for plays with an account: a new player meets everything");
        if (!IsQuiet) return;
        foreach (var (word, found) in PlayWords<PlayWithAttribute>.All) found.Method.CreateDelegate<Action<PlayHead, bool>>()(this, Met.ContainsKey(word));
    }
}
