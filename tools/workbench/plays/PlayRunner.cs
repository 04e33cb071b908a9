using System.Collections;
using System.Collections.Concurrent;

namespace Workbench;

/// <summary>Does the steps of a play in one run of the game, as a person would: clicks and keys are handled like real ones.</summary>
[RunOrder(-2000)]
sealed class PlayRunner : ScriptComponent
{
    /// <summary>The seconds after which a step that has not succeeded makes the play fail.</summary>
    const float PATIENCE = 30;

    /// <summary>The seconds after which a pop-up that is still there gets its step again.</summary>
    const float SECONDS_TO_CLOSE = 0.5f;

    const string LAST_PICTURE = "artifacts/plays/failed.png";

    /// <summary>Sets the next process's clock ahead of any time that the game can reach before a kill: it must not go back.</summary>
    static readonly TimeSpan TIME_TO_START_AGAIN = TimeSpan.FromSeconds(10);

    /// <summary>Everything that went wrong. Any thread may add to it.</summary>
    readonly ConcurrentQueue<string> complaints = [];
    readonly OrderedDictionary<string, PlayStep> popUps = [];
    readonly Nevers nevers = new();
    PlayScript script = null!;
    PlayMemory? memory;
    TimeSpan clockError;
    PlayLine current;
    float deadline = PlayClock.Now + PATIENCE;
    bool mayEnd;

    /// <summary>The beginnings of warnings that don't make the play fail; these two come on machines without a desktop.</summary>
    string[] excused = ["No file manager for", "No browser for"];

    public int StepIndex { get; private set; }
    public PopUps PopUps { get; } = new();

    /// <summary>What the failure will say if the step doesn't succeed.</summary>
    public string Obstacle { get; set; } = "";

    /// <summary>Where and when the next process goes on; null unless this run ends with a restart.</summary>
    public Handover? Sequel { get; private set; }

    /// <summary>The engine that runs the play; null where a test doesn't need it.</summary>
    public EngineHost? Host { get; set; }

    /// <summary>Kills the process after the given time; null in the process that has to start the others.</summary>
    public Action<TimeSpan>? Killer { get; set; }

    bool IsContent => complaints.IsEmpty && Resources.Missed.Count == 0;

    public static PlayRunner Start(PlayScript script, Handover? handover = null)
    {
        var firstStep = handover?.Step ?? 0;
        var node = new SceneNode("PlayRunner");
        KeepAcrossLoads(node);
        var runner = node.AddComponent<PlayRunner>();
        runner.script = script;
        runner.memory = handover?.Memory;
        runner.clockError = handover?.ClockError ?? default;
        runner.current = script.Steps[Math.Max(0, firstStep - 1)].Line;
        EngineConsole.Printed += runner.Listen;
        runner.StartRoutine(runner.Play(firstStep));
        Striker.Join(runner, firstStep);
        ScreenRecord.Join(runner);
        SlowFrames.Watch();
        return runner;
    }

    /// <summary>Judges a play that is over. It has failed when anything was missing or complained of, even at the very end.</summary>
    public int Judge(int exitCode)
    {
        EngineConsole.Printed -= Listen;
        if (complaints.IsEmpty) return exitCode;
        Console.Error.WriteLine($"{script.File} did not go well:");
        foreach (var complaint in complaints) Console.Error.WriteLine("  " + complaint);
        return Math.Max(exitCode, 1);
    }

    /// <summary>Gives the step its full time again, as it makes progress, with some seconds on top.</summary>
    public void BePatient(float extraSeconds = 0) => deadline = PlayClock.Now + PATIENCE + extraSeconds;

    public IEnumerator Until(Func<bool> condition, string obstacle) => UntilClear(() => condition() ? null : obstacle);

    /// <summary>Waits until the function finds no more obstacle; a failure names the last one.</summary>
    public IEnumerator UntilClear(Func<string?> findObstacle)
    {
        while (findObstacle() is { } obstacle)
        {
            Obstacle = obstacle;
            yield return null;
        }
    }

    /// <summary>Registers a step that is done whenever a node shows, before the play goes on.</summary>
    public void Whenever(string path, PlayStep step) => popUps[path] = step;

    /// <summary>From now on, warnings and errors that begin like this don't make the play fail.</summary>
    public void Excuse(params string[] beginnings) => excused = [.. excused.Union(beginnings)];

    public IEnumerator Quit()
    {
        mayEnd = true;
        Application.Quit();
        return Until(() => false, "the program goes on");
    }

    /// <param name="clock">The date that somebody sets on the machine meanwhile, in UTC; null when time just goes on.</param>
    public IEnumerator Restart(DateTime? clock = null)
    {
        Sequel = new(StepIndex + 1, clock ?? Time.UtcNow);
        return Quit();
    }

    /// <summary>Restarts the game on a machine whose clock is wrong by that much, some minutes later.</summary>
    public IEnumerator RestartWithClockError(TimeSpan error, TimeSpan later)
    {
        Sequel = new(StepIndex + 1, Time.UtcNow - clockError + later + error, ClockError: error);
        return Quit();
    }

    /// <summary>Restarts the game without letting it save. After complaints it ends in order instead, so that they are reported.</summary>
    public IEnumerator Kill() => Kill(new Handover(StepIndex + 1, Time.UtcNow));

    /// <summary>Kills the game. The step that asks for it goes on in the next process, and finds there what it has to remember.</summary>
    public IEnumerator Kill(PlayMemory memory) => Kill(new Handover(StepIndex, Time.UtcNow, memory));

    /// <summary>Returns what the step remembered when it killed the last process; null when it didn't.</summary>
    public PlayMemory? TakeMemory()
    {
        var taken = memory;
        memory = null;
        return taken;
    }

    IEnumerator Kill(Handover sequel)
    {
        Sequel = sequel;
        // Nobody sees a change and ends the program before it is on the disk.
        StorageModule.FinishSaves();
        if (IsContent) Killer!(TimeSpan.Zero);
        return Quit();
    }

    /// <summary>Stops in the middle of the steps; the next process goes on with the given one.</summary>
    /// <param name="killAfter">How long the game still runs before it is killed, in real time; null ends it in order.</param>
    public void BreakOff(int sequel, TimeSpan? killAfter)
    {
        if (Sequel != null) return;
        Sequel = new(sequel, Time.UtcNow + TIME_TO_START_AGAIN);
        mayEnd = true;
        StopAllRoutines();
        if (killAfter is { } delay && IsContent) Killer!(delay);
        else Application.Quit();
    }

    protected override void OnUpdate()
    {
        PlayClock.Tick();
        PopUps.Look();
        nevers.Look();
        if (PlayClock.Now > deadline) Fail(Obstacle);
    }

    protected override void OnQuit()
    {
        if (Enabled && !mayEnd) complaints.Enqueue($"the program ended in line {current.Number}, '{current}'; where it should, the script says 'ends'");
        foreach (var missed in Resources.Missed) complaints.Enqueue($"no {missed.Kind} {missed.Path}");
    }

    IEnumerator Play(int firstStep)
    {
        yield return null;
        for (StepIndex = 0; StepIndex < script.Steps.Count; StepIndex++)
        {
            var step = script.Steps[StepIndex];
            if (StepIndex < firstStep && !step.Lasts) continue;
            Begin(step);
            // The click that ends the program may do so before its own step is over, so the next step counts, too.
            mayEnd = script.Steps.Skip(StepIndex).Take(2).Any(next => next.Line.Verb == "ends");
            for (var work = new PlayRoutine(step.Action(this)); work.Advance();)
            {
                yield return null;
                if (work.IsInGesture || FindPopUp() is not { } path) continue;
                for (var answer = new PlayRoutine(Answer(path)); answer.Advance();) yield return null;
            }
        }
        mayEnd = true;
        Application.Quit();
    }

    void Begin(PlayStep step)
    {
        current = step.Line;
        Obstacle = "it did not end";
        BePatient();
    }

    string? FindPopUp() => popUps.Keys.FirstOrDefault(PlayTarget.Shows);

    /// <summary>Does the step of a pop-up until that is gone. The interrupted step loses none of its time.</summary>
    IEnumerator Answer(string path)
    {
        var (interrupted, obstacle, secondsLeft) = (current, Obstacle, deadline - PlayClock.Now);
        Begin(popUps[path]);
        var giveUp = deadline;
        while (PlayTarget.Shows(path))
        {
            for (var work = new PlayRoutine(popUps[path].Action(this)); (work.IsInGesture || PlayTarget.Shows(path)) && work.Advance();) yield return null;
            Obstacle = $"'{path}' stays";
            deadline = giveUp;
            for (var end = PlayClock.Now + SECONDS_TO_CLOSE; PlayTarget.Shows(path) && PlayClock.Now < end;) yield return null;
        }
        current = interrupted;
        Obstacle = obstacle;
        deadline = PlayClock.Now + secondsLeft;
    }

    void Listen(LineKind kind, string text)
    {
        if (kind == LineKind.Log || excused.Any(beginning => text.StartsWith(beginning, StringComparison.Ordinal))) return;
        complaints.Enqueue(text);
        if (kind != LineKind.Warning) Application.Post(() => Fail($"an error: {text}"));
    }

    /// <summary>Ends the play with code 1.</summary>
    public void Fail(string why)
    {
        if (!Enabled) return;
        Console.Error.WriteLine($"{current.Place}: {current}: {why}");
        if (!Application.CommandLine.Contains("--headless")) ScreenCapture.Save(LAST_PICTURE);
        StopAllRoutines();
        Enabled = false;
        Application.Quit(1);
    }
}
