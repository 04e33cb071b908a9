namespace Workbench;

/// <summary>Travels between town and stages many times, and checks that the memory of the process doesn't grow.</summary>
[Bench("memory", "fifty rounds through town and stages, with a window")]
public static class MemoryBench
{
    const int Rounds = 50, WarmRound = 5, MostFrames = 2000;
    const double Megabyte = 1 << 20, MostGrowth = 10;

    /// <summary>The length of a frame in seconds: long, so that curtains take few frames.</summary>
    const float StepSeconds = 0.25f;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("Main");
        TitleBench.RunUntil(host, "TitleCanvas/TownButton");
        QuestsLine.SkipTutorial();
        new AppStateModule.StartTownCall().Dispatch();
        Reach(host, AppStateModule.State.Town);

        var (warm, held) = (0.0, 0.0);
        for (var round = 1; round <= BenchLine.Times(Rounds); round++)
        {
            // New stages each time, two in a row, as a player meets them.
            Start(host, round * 2 - 1);
            Start(host, round * 2);
            new AppStateModule.ExitCall().Dispatch();
            Reach(host, AppStateModule.State.Town);
            held = Environment.WorkingSet / Megabyte;
            if (round <= WarmRound) warm = held;
            Print(round, held);
        }
        var growth = (held / warm - 1) * 100;
        BenchLine.Print($"growth since round {WarmRound}", growth, "%", MostGrowth);
        return growth <= MostGrowth ? 0 : 1;
    }

    static void Start(EngineHost host, int number)
    {
        var stages = GameDB.StageTable.Rows;
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithRow(stages[number % stages.Count]) }.Dispatch();
        Reach(host, AppStateModule.State.Stage);
    }

    /// <summary>Runs until the game is in the given state and its curtain is open.</summary>
    static void Reach(EngineHost host, AppStateModule.State state)
    {
        for (var frame = 0; frame < MostFrames; frame++)
        {
            host.Step(StepSeconds);
            if (GameSystem.FindModule<AppStateModule>() is { IsTravelling: false } app && app.CurrentState == state
                && GameSystem.FindModule<TransitionModule>()!.State == TransitionState.In) return;
        }
        throw new TimeoutException($"The game did not reach the state {state}");
    }

    /// <summary>Prints the memory of the process, with the shares of objects and textures, which tell where to look for a leak.</summary>
    static void Print(int round, double held)
    {
        List<Texture> textures = [];
        Texture.AllLoaded(textures);
        var pixels = textures.Sum(texture => 4.0 * texture.Width * texture.Height);
        BenchLine.Print($"round {round}: objects {GC.GetTotalMemory(false) / Megabyte:0}, textures {pixels / Megabyte:0}, in all", held, "MB", null);
    }
}
