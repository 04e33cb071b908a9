/*
 * Feeds the loading screen the results of its phases and checks the percentage, the completion
 * message and the error panel. The tests play the loader themselves: they register
 * LoadingCanvasController, dispatch DLCReady, BundleReady and Completed in that order and let a
 * few frames pass. The constructor's handler notes completion in Trace, which Told reads.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class LoadingTests : RunningShell
{
    public LoadingTests() : base(
        ("Bar", """
            <Node name="LoadingBar"><Slider/><LoadingBar bar="." percentText="./Percent" messageText="./Message" spool="./Spool"/>
              <Node name="Percent"><Text/></Node><Node name="Message"><Text/></Node><Node name="Spool"/></Node>
            """),
        ("Scenes/Shell", """
            <Scene><Node name="UIRoot" rect="true"><Canvas/>
              <Node name="LoadingCanvas"><CanvasGroup/><Node name="TitlePicture"/><Use template="Bar"/><Node name="ErrorPanel" active="false"><Node name="Text"><Text/></Node></Node></Node>
            </Node></Scene>
            """))
    {
        Register<StorageModule<BasicStorage>>();
        GameSystem.Dispatcher.RegisterHandler<LoadingCanvasController.ProgressCompleted>(_ => Trace.Add("completed"));
    }

    static string Percent => TransformEx.Find("UIRoot/LoadingCanvas/LoadingBar/Percent")!.GetComponent<Text>()!.Value;

    /// <summary>A phase that fails or has nothing to do ends in the frame in which it begins.</summary>
    [Fact]
    public void Phases_that_end_in_one_frame_are_all_heard()
    {
        Register<LoadingCanvasController>();
        new DLCModule.DownloadProgress().Dispatch();
        Frames(2);
        Assert.Equal("0%", Percent);
        // The three results arrive with no frame between them, so the controller must remember
        // each one; if it kept only the latest, or looked once per frame, it could miss a phase
        // and never reach 100%.
        new LoadingController.DLCReady().DispatchResult(true);
        new LoadingController.BundleReady().DispatchResult(true);
        new LoadingController.Completed().DispatchResult(true);
        Frames(5);
        Assert.StartsWith("completed", Told());
        Assert.Equal("100%", Percent);
    }

    [Fact]
    public void A_phase_that_fails_says_so_and_goes_no_further()
    {
        Register<LoadingCanvasController>();
        new LoadingController.DLCReady().DispatchResult(true);
        new LoadingController.BundleReady().DispatchResult(false);
        // Success is reported even after the bundle phase has failed. It must have no effect:
        // nothing is told as completed, and the error panel stays up.
        new LoadingController.Completed().DispatchResult(true);
        Frames(5);
        Assert.Equal("", Told());
        Assert.True(TransformEx.Find("UIRoot/LoadingCanvas/ErrorPanel")!.Node.ActiveSelf);
        Assert.Equal("Broken", Complained());
    }
}
