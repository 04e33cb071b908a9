using System.Diagnostics;

namespace Varnok;

/// <summary>
/// The automatic tester: plays stages many times at high speed. A <see cref="ScouterRun"/> chooses them and writes the reports. Code that
/// only matters to people skips its work while <see cref="IsActive"/> is true.
/// </summary>
public class Scouter : Module
{
    public const string ORIGINAL_DIFFICULTY = "ORIGINAL";

    const int LAUNCH_ERROR_EXIT = 2;

    /// <summary>The seconds of real time that one game may take, in batch mode and otherwise.</summary>
    const int IDLE_WAIT_LIMIT = 15, WATCHED_WAIT_LIMIT = 75;

    /// <summary>A game with fewer frames than this isn't stuck, only slow because the machine is busy.</summary>
    const int FEWEST_FRAMES_OF_STUCK_PLAY = 2000;

    static ScouterRun? run;

    readonly Stopwatch playTime = new();

    /// <summary>Actions that restore everything that a run has changed.</summary>
    readonly List<Action> undo = [];

    /// <summary>The message that starts the next game or leaves the last one. It is sent when no other change is under way.</summary>
    MessageBase? pendingCall;
    bool hasReadCommandLine;
    int firstFrameOfPlay;

    /// <summary>Whether the stage on the screen is a game that hasn't been counted yet.</summary>
    bool isPlayOpen;

    public class BatchModeStarted : MessageBase;

    /// <summary>The difficulty tier that is used for the current game.</summary>
    public static string CurrentDifficulty { get; set; } = "";

    /// <summary>The number of games that were counted since the start of the program.</summary>
    public int PlayCount { get; private set; }

    /// <summary>Whether a run is under way. Effects, waits and reports can then be left out.</summary>
    public static bool IsActive() => run != null;

    /// <summary>Whether stages keep their own number of moves.</summary>
    public static bool UseOriginalTurn() => run is OneByOneRun;

    /// <summary>Whether the difficulty adapts to the results, as it does for players.</summary>
    public static bool UseOriginalDifficulty() => CurrentDifficulty.Equals(ORIGINAL_DIFFICULTY, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the program was started for a run, and quits after it.</summary>
    public static bool IsScouterBatchMode() => ScouterCommandLine.AsksForRun(Application.CommandLine);

    /// <summary>Starts the run that the command line asks for. Returns false when it asks for none.</summary>
    public static bool CheckPlayScouter()
    {
        if (!IsScouterBatchMode()) return false;
        GameSystem.FindModule<Scouter>()!.LaunchOnce();
        return true;
    }

    /// <summary>Counts a game as failed because no shuffle has led to a possible move.</summary>
    public static void ShuffleFailed() => GameSystem.FindModule<Scouter>()?.Count(ScouterRun.Ending.ShuffleFailed, turn: 0);

    /// <summary>Begins a run; does nothing while another is under way.</summary>
    public void Setup(ScouterRun newRun)
    {
        if (IsActive()) return;
        run = newRun;
        RememberPlayer();
        Accelerate();
        SoundModule.StopBGM(fadeTime: 0);
        CallNextStage();
    }

    /// <summary>Counts a finished game and starts the next one.</summary>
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

        // The board doesn't depend on fixed time steps, and otherwise each frame would have a hundred times as many.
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

    /// <summary>Counts a game and goes on to the next. Does nothing if the game was counted before, for example as timed out.</summary>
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

    /// <summary>Leaves the last stage. The run ends only after that, as the stage would otherwise be reported and paid for.</summary>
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
        // Either the last game is over, or somebody has left the stage, or it couldn't be set up.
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
