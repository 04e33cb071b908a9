namespace Quorin.Tests;

/// <summary>Base class of tests that run the framework in a headless engine. A frame takes 0.02 seconds and has one fixed step.</summary>
public abstract class RunningFrames : RunningFramework
{
    const float FRAME = 0.02f;

    readonly EngineHost host = new(new HostOptions { Headless = true });

    protected RunningFrames()
    {
        var node = new SceneNode("Framework");
        GameSystem.CoroutineProcessor = node.AddComponent<FirstCalls>();
        node.AddComponent<LastExecution>();
    }

    protected static ChoreScheduler Scheduler => GameSystem.ChoreScheduler;

    public override void Dispose()
    {
        base.Dispose();
        host.Dispose();
    }

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) host.Step(FRAME);
    }

    /// <summary>Replaces <see cref="InitialExecution"/>, which would need a recipe for the start.</summary>
    [RunOrder(-1000)]
    sealed class FirstCalls : ScriptComponent
    {
        protected override void OnFixedUpdate() => GameSystem.BeginFixedUpdate();
        protected override void OnUpdate() => GameSystem.Update();
    }
}
