namespace Tessaly.Tests;

/// <summary>One stage with its real content, without a window and without the rest of the game.</summary>
sealed class RunningStage : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("stage").FullName;
    readonly EngineHost host;

    public RunningStage()
    {
        EngineConsole.LineWritten += Keep;
        var options = Launch.GameOptions(["--headless", "--data", folder]);
        (options.AssetsFolder, options.Seed) = (ContentTests.Assets, 1);
        host = new(options);
        host.LoadFirstScene("StageTrial");
    }

    /// <summary>With the player at the board.</summary>
    public RunningStage(string id) : this()
    {
        Trial = new(StagePlayInfo.CreateWithId(id));
        do Frames(1);
        while (!Trial.IsReady);
    }

    public List<string> Problems { get; } = [];
    public StageTrial Trial { get; } = null!;
    public StageDomain Domain => Trial.Domain;
    public Grid Grid => Domain.Grid;

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++) host.Step();
    }

    public void Dispose()
    {
        Trial?.Dispose();
        host.Dispose();
        EngineConsole.LineWritten -= Keep;
        Directory.Delete(folder, true);
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        if (kind is LineKind.Error or LineKind.Exception) Problems.Add(text + "\n" + stackTrace);
    }
}
