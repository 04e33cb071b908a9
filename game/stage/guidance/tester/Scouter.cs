using System.Diagnostics;

namespace Varnok;

/// <summary>
/// The tester: has the automatic player play stages many times and fast, for a <see cref="ScouterRun"/> that writes down how it went.
/// All who need not work meanwhile ask <see cref="IsActive"/>.
/// </summary>
public class Scouter : Module
{
    public const string ORIGINAL_DIFFICULTY = "ORIGINAL";

    const int LAUNCH_ERROR_EXIT = 2;

    /// <summary>Seconds of the wall clock that one play may take.</summary>
    const int IDLE_WAIT_LIMIT = 15, WATCHED_WAIT_LIMIT = 75;

    /// <summary>A play that has had fewer frames is not stuck: the machine is busy.</summary>
    const int FEWEST_FRAMES_OF_STUCK_PLAY = 2000;

    static ScouterRun? run;

    readonly Stopwatch playTime = new();

    /// <summary>What a run has changed, as the actions that put it back.</summary>
    readonly List<Action> undo = [];

    /// <summary>The way to the next play, or out of the last: it waits until no other is under way.</summary>
    MessageBase? pendingCall;
    bool hasReadCommandLine;
    int firstFrameOfPlay;

    /// <summary>The stage on the screen is a play that has not been counted.</summary>
    bool isPlayOpen;

    public class BatchModeStarted : MessageBase;

    /// <summary>The tier to which the present play is pinned.</summary>
    public static string CurrentDifficulty { get; set; } = "";

    /// <summary>Plays that were counted since the start of the program.</summary>
    public int PlayCount { get; private set; }

    /// <summary>Nobody looks: effects, waits and reports can be left out.</summary>
    public static bool IsActive() => run != null;

    /// <summary>Keep the stage's own number of moves.</summary>
    public static bool UseOriginalTurn() => run is OneByOneRun;

    /// <summary>Difficulty follows the player, as in any play.</summary>
    public static bool UseOriginalDifficulty() => CurrentDifficulty.Equals(ORIGINAL_DIFFICULTY, StringComparison.OrdinalIgnoreCase);

    /// <summary>The program was started for a run, and ends with it.</summary>
    public static bool IsScouterBatchMode() => ScouterCommandLine.AsksForRun(Application.CommandLine);

    /// <summary>Takes over at the title when the program was started for that.</summary>
    public static bool CheckPlayScouter()
    {
        if (!IsScouterBatchMode()) return false;
        GameSystem.FindModule<Scouter>()!.LaunchOnce();
        return true;
    }

    /// <summary>No shuffle made a playable board.</summary>
    public static void ShuffleFailed() => GameSystem.FindModule<Scouter>()?.Count(ScouterRun.Ending.ShuffleFailed, turn: 0);

    /// <summary>Begins a run, unless one is under way.</summary>
    public void Setup(ScouterRun newRun)
    {
        if (IsActive()) return;
        run = newRun;
        RememberPlayer();
        Accelerate();
        SoundModule.StopBGM(fadeTime: 0);
        CallNextStage();
    }

    /// <summary>Counts a finished play, and starts the next.</summary>
    public void NextTest(int turn, bool success) => Count(success ? ScouterRun.Ending.Won : ScouterRun.Ending.Lost, turn);

    public override void Update()
    {
        if (!IsActive()) return;
        if (pendingCall is { } call)
        {
            if (GameSystem.FindModule<AppStateModule>()!.IsTravelling) return;
            pendingCall = null;
            call.Dispatch();
        }
        var limit = IsScouterBatchMode() ? IDLE_WAIT_LIMIT : WATCHED_WAIT_LIMIT;
        if (!isPlayOpen || playTime.Elapsed.TotalSeconds <= limit || Time.FrameCount - firstFrameOfPlay < FEWEST_FRAMES_OF_STUCK_PLAY) return;
        EngineConsole.Warning($"##### {limit}sec TAKEN -> FORCE FINISH #####");
        Count(ScouterRun.Ending.TimedOut, turn: 0);
    }

    public override void OnUnregistering() => CleanUp();

    void LaunchOnce()
    {
        if (hasReadCommandLine) return;
        hasReadCommandLine = true;
        new BatchModeStarted().Dispatch();
        try
        {
            Setup(new ScouterCommandLine(Application.CommandLine).Read());
        }
        catch (ArgumentException mistake)
        {
            EngineConsole.Error(mistake.Message);
            Application.Quit(LAUNCH_ERROR_EXIT);
        }
    }

    void RememberPlayer()
    {
        var level = (BasicStorage.DifficultyLevel, BasicStorage.DifficultyUpdateTime, BasicStorage.LevelTryCount, BasicStorage.StageBonusType);
        undo.Add(() => (BasicStorage.DifficultyLevel, BasicStorage.DifficultyUpdateTime, BasicStorage.LevelTryCount, BasicStorage.StageBonusType) = level);
        var assist = (DifficultyOptions.AssistCheck, DifficultyOptions.AssistProgress, DifficultyOptions.AssistTierStep);
        undo.Add(() => (DifficultyOptions.AssistCheck, DifficultyOptions.AssistProgress, DifficultyOptions.AssistTierStep) = assist);
        undo.Add(StagePlayStateModule.RememberRecords());
    }

    void Accelerate()
    {
        var pace = (Time.Scale, Time.FixedDelta, Application.VSync, Application.TargetFrameRate);
        undo.Add(() => (Time.Scale, Time.FixedDelta, Application.VSync, Application.TargetFrameRate) = pace);
        undo.Add(() => ScouterOptions.EnableAutoPlay = UIOptions.ShowFps = false);
        Time.Scale = ScouterOptions.TimeMultifly;

        // No rule of the board goes by fixed steps, and a frame would have a hundred times as many.
        Time.FixedDelta *= ScouterOptions.TimeMultifly;
        Application.VSync = false;
        Application.TargetFrameRate = ScouterOptions.FrameLimit;
        ScouterOptions.EnableAutoPlay = true;
        UIOptions.ShowFps = run is PlainRun;
    }

    void CallNextStage()
    {
        var stage = run!.Stage!;
        CurrentDifficulty = stage.Difficulty;
        if (run.BeginsAnew && UseOriginalDifficulty()) ResetDifficulty();
        if (stage.DA is { } assist)
        {
            DifficultyOptions.AssistCheck = assist.Check / 100f;
            DifficultyOptions.AssistProgress = assist.Progress / 100f;
            DifficultyOptions.AssistTierStep = assist.TierStep;
        }
        pendingCall = new AppStateModule.StartStageCall { PlayInfo = stage.CreatePlayInfo(), SkipPrepareDialog = true };
    }

    static void ResetDifficulty()
    {
        BasicStorage.DifficultyLevel = DifficultyOptions.DefaultLevel;
        BasicStorage.DifficultyUpdateTime = TimeModule.Now();
        BasicStorage.LevelTryCount = 0;
        BasicStorage.StageBonusType = BonusType.None;
    }

    /// <summary>A play that has been given up may still finish: only its first end counts.</summary>
    void Count(ScouterRun.Ending ending, int turn)
    {
        if (!isPlayOpen) return;
        isPlayOpen = false;
        PlayCount++;
        try
        {
            run!.Account(ending, turn, UseOriginalDifficulty() ? $"{BasicStorage.DifficultyLevel}" : CurrentDifficulty);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"The tester cannot write its report: {e.Message}");
            Leave(exitCode: 1);
            return;
        }
        if (run.Stage != null) CallNextStage();
        else Leave(exitCode: 0);
    }

    /// <summary>The run lasts until its last stage is gone, which would otherwise be reported and paid.</summary>
    void Leave(int exitCode)
    {
        if (IsScouterBatchMode()) Application.Quit(exitCode);
        else pendingCall = new AppStateModule.ExitCall();
    }

    void CleanUp()
    {
        if (!IsActive()) return;
        run = null;
        pendingCall = null;
        isPlayOpen = false;
        CurrentDifficulty = "";
        foreach (var putBack in undo) putBack();
        undo.Clear();
        StorageModule.SaveAllNow();
    }

    [Handler]
    void Handler(AppStateModule.StateChangeBegin msg)
    {
        if (!IsActive()) return;
        if (msg.State == AppStateModule.State.Stage)
        {
            isPlayOpen = pendingCall == null;
            playTime.Restart();
            firstFrameOfPlay = Time.FrameCount;
        }
        // After the last play; or somebody has left the stage, or it could not be set up.
        else if (msg.PrevState == AppStateModule.State.Stage)
        {
            if (IsScouterBatchMode()) Application.Quit(1);
            else CleanUp();
        }
    }

    [Handler]
    void Handler(AutoPlay.CurrentProgress msg)
    {
        if (isPlayOpen) run!.Note(msg);
    }

    [Handler] void Handler(StageEnterDirect.VerifiedBoosterTargetsCount msg) => run?.BoosterSpace = msg.Count;
}
