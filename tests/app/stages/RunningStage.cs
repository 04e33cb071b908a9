namespace Tessaly.Tests;

/// <summary>Runs one stage with its real content, without a window and without the rest of the game.</summary>
sealed class RunningStage : GameFixture
{
    readonly EngineHost host;

    public RunningStage()
    {
        var options = Launch.GameOptions(["--headless", "--data", Folder]);
        (options.AssetsFolder, options.Seed) = (ContentTests.Assets, 1);
        host = new(options);
        host.LoadFirstScene("StageTrial");
    }

    /// <summary>Begins a stage, and waits until the player can move.</summary>
    public RunningStage(string id) : this()
    {
        Trial = new(StagePlayInfo.CreateWithId(id));
        do Frames(1);
        while (!Trial.IsReady);
    }

    public EngineHost Host => host;
    public StageTrial Trial { get; } = null!;
    public StageDomain Domain => Trial.Domain;
    public Grid Grid => Domain.Grid;

    public void Frames(int count, float seconds = 1f / 60)
    {
        for (var i = 0; i < count; i++) host.Step(seconds);
    }

    protected override void Stop()
    {
        Trial?.Dispose();
        host.Dispose();
    }
}
