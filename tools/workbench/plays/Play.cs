using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Workbench;

/// <summary>Runs a whole play. This process runs it up to its first restart, and then starts a new process for each further part.</summary>
static class Play
{
    /// <summary>
    /// The environment variable that names a folder to several runs of one play. The first run stores there what the preparations in the
    /// script's head have saved, and the others begin with a copy.
    /// </summary>
    public const string PREPARED_VARIABLE = "TESSALY_PLAY_PREPARED";

    /// <summary>Names the data folder, with its <see cref="Handover"/>, to a process that goes on with a play.</summary>
    const string DATA_VARIABLE = "TESSALY_PLAY_DATA";

    /// <summary>The exit code of a process that was killed.</summary>
    public const int KILLED = 137;

    /// <param name="scene">The scene to begin with; null for the one that the script names.</param>
    /// <returns>The exit code.</returns>
    public static int Run(string file, HostOptions options, string? scene = null)
    {
        var script = PlayScript.Read(file);
        script.Head.ApplyTo(options);
        scene ??= script.Head.Scene ?? "Main";
        if (Environment.GetEnvironmentVariable(DATA_VARIABLE) is { } given) return GoOn(script, options, scene, given);

        var dataFolder = options.FindPersistentFolder();
        var code = 0;
        if (script.Head.Preparations.Count > 0) code = Prepare(script, options, dataFolder);
        else if (!script.Steps.Exists(step => step.Line.Verb is "kill" or "come-back")) code = RunStretch(script, options, scene, handover: null);
        // A process that gets killed can't start the next one, so this one only starts the others.
        else WriteHandover(dataFolder, new(Step: 0, options.StartTime!.Value));
        while (code == 0 && File.Exists(Handover.FileIn(dataFolder))) code = RunProcess(dataFolder);
        return code;
    }

    static int Prepare(PlayScript script, HostOptions options, string dataFolder)
    {
        var prepared = Environment.GetEnvironmentVariable(PREPARED_VARIABLE);
        if (prepared != null && File.Exists(Handover.FileIn(prepared)))
        {
            FileEx.CopyFolder(prepared, dataFolder, overwrite: true, includeSubfolder: true);
            return 0;
        }
        options.Headless = true;
        var code = RunStretch(script, options, "Main", handover: null);
        if (prepared != null && code == 0) FileEx.CopyFolder(dataFolder, prepared, overwrite: true, includeSubfolder: true);
        return code;
    }

    static int GoOn(PlayScript script, HostOptions options, string scene, string dataFolder)
    {
        var handover = JsonSerializer.Deserialize<Handover>(File.ReadAllText(Handover.FileIn(dataFolder)))!;
        options.StartTime = handover.Clock;
        // Otherwise the second day would have the same random numbers as the first.
        options.Seed += (uint)handover.Step;
        options.PersistentFolder = dataFolder;
        return RunStretch(script, options, scene, handover);
    }

    static int RunStretch(PlayScript script, HostOptions options, string scene, Handover? handover) => Launch.AloneOnSaves(options, host =>
    {
        var dataFolder = options.FindPersistentFolder();
        File.Delete(Handover.FileIn(dataFolder));
        // The runner starts before the scene, since errors while the game starts make the play fail, too.
        var runner = PlayRunner.Start(script, handover);
        runner.Host = host;
        if (handover != null) runner.Killer = Die;
        host.LoadFirstScene(scene);
        var code = runner.Judge(host.Run());
        HandOver();
        return code;

        void HandOver()
        {
            if (runner.Sequel != null) WriteHandover(dataFolder, runner.Sequel);
        }

        void Die(TimeSpan delay)
        {
            HandOver();
            if (delay == TimeSpan.Zero) KillAfter(delay);
            else new Thread(() => KillAfter(delay)).Start();
        }
    });

    static void WriteHandover(string dataFolder, Handover handover)
    {
        Directory.CreateDirectory(dataFolder);
        File.WriteAllText(Handover.FileIn(dataFolder), JsonSerializer.Serialize(handover));
    }

    /// <summary>Kills this process after a short time. Doesn't sleep, which would be too imprecise to hit the middle of a frame.</summary>
    public static void KillAfter(TimeSpan delay)
    {
        using var own = Process.GetCurrentProcess();
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < delay;) Thread.SpinWait(10);
        own.Kill();
    }

    static int RunProcess(string dataFolder)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Workbench"), Environment.GetCommandLineArgs().Skip(1));
        start.Environment[DATA_VARIABLE] = dataFolder;
        using var next = Process.Start(start)!;
        // A signal that ends this process is meant to end the whole play.
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => next.Kill());
        next.WaitForExit();
        // A process that its script has killed has written a handover before.
        return next.ExitCode == KILLED && File.Exists(Handover.FileIn(dataFolder)) ? 0 : next.ExitCode;
    }
}
