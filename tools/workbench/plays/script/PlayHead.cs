namespace Workbench;

/// <summary>What the lines before the first step ask for: where and when the play begins, and with which saves.</summary>
sealed class PlayHead
{
    PlayLine lastLine;

    public string? Scene { get; set; }

    /// <summary>The start on the clocks of the play's time zone; null for the usual one.</summary>
    public DateTime? Clock { get; set; }

    /// <summary>Settings of the play: they win over every asset, but not over "--config".</summary>
    public Dictionary<string, string> Config { get; } = [];

    /// <summary>The player is not new, and meets only what <see cref="Met"/> names. For the head line that makes an account.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>The words of "with", each with its line.</summary>
    public Dictionary<string, PlayLine> Met { get; } = [];

    /// <summary>
    /// Done in their order in a run of the real game, without a window, as soon as it has logged in. That run ends and saves as any
    /// does, and the play begins in a new process on what it left.
    /// </summary>
    public List<PlayStep> Preparations { get; } = [];

    /// <summary>Adds a preparation that has nothing to wait for.</summary>
    public void Prepare(Action change) => Prepare(_ => PlayRoutine.Once(change));

    /// <summary>Adds a preparation; if it fails, the head line that was read last is named.</summary>
    public void Prepare(PlayAction action) => Preparations.Add(new(lastLine, action));

    /// <summary>False for a line that is no head line.</summary>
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

    /// <summary>Lets every word of "with" arrange its thing, once all head lines are read.</summary>
    public void ArrangeWords()
    {
        if (!IsQuiet && Met.Count > 0) throw Met.Values.First().Wrong("'with' is for plays with an account: a new player meets everything");
        if (!IsQuiet) return;
        foreach (var (word, found) in PlayWords<PlayWithAttribute>.All) found.Method.CreateDelegate<Action<PlayHead, bool>>()(this, Met.ContainsKey(word));
    }
}
