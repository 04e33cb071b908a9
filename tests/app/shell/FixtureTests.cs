/*
 * Causes problems inside a RunningStage on purpose and checks that its Dispose turns them into a
 * failed test. Where that failure is the expected result, the test calls Dispose itself within
 * Assert.Throws instead of declaring the stage with using. The last test checks that static state
 * which was changed during one stage is back afterwards.
 */
using System.Collections;
using Xunit.Sdk;

namespace Tessaly.Tests;

/// <summary>Tests that the fixture of all other tests notices every problem that the game logs.</summary>
public class FixtureTests
{
    /// <summary>
    /// The key names the case and is also the text that the failure message has to contain, so it
    /// must appear in what its action logs.
    /// </summary>
    static readonly Dictionary<string, Action> faults = new()
    {
        ["went wrong"] = () => LogSystem.Error("went wrong"),
        ["dialog_enterCuopon"] = () => I18N.GetText("dialog_enterCuopon"),
        ["UI/Nowhere"] = () => Resources.Load<Sprite>("UI/Nowhere"),
    };

    public static TheoryData<string> Faults => [.. faults.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_complaint_that_nobody_expected_fails_the_test(string fault)
    {
        var running = new RunningStage();
        faults[fault]();
        Assert.Contains(fault, Assert.Throws<FailException>(running.Dispose).Message);
    }

    [Fact]
    public void An_assertion_that_fails_in_a_handler_or_chore_cannot_be_waved_through()
    {
        var running = new RunningStage();
        GameSystem.Dispatcher.RegisterHandler<Ping>(_ => Assert.Fail("in the handler"));
        new Ping().Dispatch();
        Chore.Execute(FailLater());
        // The chore yields once before it fails, so it needs frames to get there; three are
        // enough.
        running.Frames(3);
        // Takes the logged problems away, as a test does that expects them. The two failed
        // assertions have to reach the verdict by another way.
        running.Problems.Take();
        var verdict = Assert.Throws<FailException>(running.Dispose).Message;
        Assert.Contains("in the handler", verdict);
        Assert.Contains("in the chore", verdict);

        static IEnumerator FailLater()
        {
            yield return null;
            Assert.Fail("in the chore");
        }
    }

    [Fact]
    public void Switches_options_and_lists_do_not_reach_the_next_test()
    {
        var before = (BasicStorage.BGMMute, StageOptions.DropDelay, SyncReportModule.StoreEnable);
        using (new RunningStage())
        {
            // The switches are flipped and the delay is raised, not set to fixed values, so a leak
            // into the next test shows whatever the defaults are.
            BasicStorage.BGMMute ^= true;
            StageOptions.DropDelay++;
            SyncReportModule.StoreEnable ^= true;
            BasicStorage.Tutorial.Add("lesson");
            Assert.True(GameDB.IsInitialized);
        }
        Assert.Equal(before, (BasicStorage.BGMMute, StageOptions.DropDelay, SyncReportModule.StoreEnable));
        // The list has to be empty again, and the database, which was initialized within the
        // stage, must not count as initialized any more.
        Assert.Equal((0, false), (BasicStorage.Tutorial.Count, GameDB.IsInitialized));
    }

    sealed class Ping : MessageBase;
}
