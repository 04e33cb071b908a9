using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Workbench;

/// <summary>A whole play. This process runs it up to its first restart, and starts a new one for each stretch that follows.</summary>
static class Play
{
    /// <summary>Names the file with the <see cref="Handover"/> to a process that goes on with a play.</summary>
    const string HANDOVER_VARIABLE = "TESSALY_PLAY_HANDOVER";

    /// <summary>The exit code of a process that got SIGKILL.</summary>
    public const int KILLED = 137;

    sealed record Handover(int Step, DateTime Clock, string DataFolder);

    /// <param name="scene">Wins over the script's own.</param>
    /// <returns>The exit code.</returns>
    public static int Run(string file, HostOptions options, string? scene = null)
    {
        var script = PlayScript.Read(file);
        script.Head.ApplyTo(options);
        scene ??= script.Head.Scene ?? "Main";
        if (Environment.GetEnvironmentVariable(HANDOVER_VARIABLE) is { } given) return GoOn(script, options, scene, given);

        var prepares = script.Head.Preparations.Count > 0;
        options.Headless |= prepares;
        var handoverFile = Path.Combine(ScratchFolder.Create(), "handover.json");
        var code = RunStretch(script, options, prepares ? "Main" : scene, firstStep: 0, handoverFile);
        while (code == 0 && File.Exists(handoverFile)) code = RunProcess(handoverFile);
        return code;
    }

    static int GoOn(PlayScript script, HostOptions options, string scene, string handoverFile)
    {
        var handover = JsonSerializer.Deserialize<Handover>(File.ReadAllText(handoverFile))!;
        File.Delete(handoverFile);
        options.StartTime = handover.Clock;
        options.PersistentFolder = handover.DataFolder;
        return RunStretch(script, options, scene, handover.Step, handoverFile);
    }

    static int RunStretch(PlayScript script, HostOptions options, string scene, int firstStep, string handoverFile) => Launch.AloneOnSaves(options, host =>
    {
        // Before the scene: what goes wrong while the game boots fails a play, too.
        var runner = PlayRunner.Start(script, firstStep);
        runner.Host = host;
        if (firstStep > 0) runner.Killer = Die;
        host.LoadFirstScene(scene);
        var code = runner.Judge(host.Run());
        HandOver();
        return code;

        void HandOver()
        {
            if (runner.Sequel is var (step, clock))
                File.WriteAllText(handoverFile, JsonSerializer.Serialize(new Handover(step, clock, options.FindPersistentFolder())));
        }

        void Die(TimeSpan delay)
        {
            HandOver();
            if (delay == TimeSpan.Zero) KillAfter(delay);
            else new Thread(() => KillAfter(delay)).Start();
        }
    });

    /// <summary>Spins, since a sleep is too coarse to hit the middle of a frame.</summary>
    public static void KillAfter(TimeSpan delay)
    {
        using var own = Process.GetCurrentProcess();
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < delay;) Thread.SpinWait(10);
        own.Kill();
    }

    static int RunProcess(string handoverFile)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Workbench"), Environment.GetCommandLineArgs().Skip(1));
        start.Environment[HANDOVER_VARIABLE] = handoverFile;
        using var next = Process.Start(start)!;
        // Whoever ends this process means the play.
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => next.Kill());
        next.WaitForExit();
        // One that was killed by its script has handed over before.
        return next.ExitCode == KILLED && File.Exists(handoverFile) ? 0 : next.ExitCode;
    }
}
