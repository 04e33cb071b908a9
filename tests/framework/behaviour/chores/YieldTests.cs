/*
 * Pins down when a routine continues after each kind of wait, as a frame number and a scheduler
 * phase. Every wait is yielded from three places: a module's fixed step, a module's update and the
 * end of a frame. Run arranges the start, steps six frames and returns what the routine noted in
 * the field resumed. The expected values depend on the frame length of 0.02 seconds set in the
 * base class.
 */
using System.Collections;

namespace Quorin.Tests;

/// <summary>Tests in which frame and phase a routine continues after each kind of wait.</summary>
public sealed class YieldTests : RunningFrames
{
    /// <summary>
    /// Holds functions and not waits, since signals, chores and enumerators are used up by one run
    /// and each theory case needs three. The names stand in for them because attributes accept only
    /// constants.
    /// </summary>
    static readonly Dictionary<string, Func<object?>> waits = new()
    {
        ["update"] = WaitFor.Update,
        ["fixed update"] = WaitFor.FixedUpdate,
        ["displaying"] = WaitFor.OnDisplaying,
        ["no seconds"] = () => WaitFor.Seconds(0),
        ["seconds"] = () => WaitFor.Seconds(0.05f),
        ["no game seconds"] = () => WaitFor.GameSeconds(0),
        ["game seconds"] = () => WaitFor.GameSeconds(0.05f),
        ["condition"] = () => FalseTwice(),
        ["routine that ends"] = () => Ends(),
        ["routine that waits"] = () => Waits(),
        ["chore that ends"] = () => Chore.Create(Ends()),
        ["chore that waits"] = () => Chore.Create(Waits()),
        ["chore that fails"] = () => Chore.Create(Fails()),
        ["cancelled chore"] = () => Cancelled(),
        ["triggered signal"] = () => Triggered(),
        ["signal and chore"] = () => WaitFor.All<ChoreSignal>(Triggered(), WaitFor.Chore(Chore.Create(Waits()))),
        ["callback from a thread"] = CalledBack,
        ["tween"] = () => WaitForEx.TweenCompletion(Tween.Run(0, 1, 0.05f, null, _ => { })),
        ["engine routine"] = () => WaitFor.EngineRoutine(GameSystem.CoroutineProcessor!.StartRoutine(Waits())),
        ["action"] = () => Exitable.Action(() => { }),
        ["number"] = () => 5,
        ["engine wait"] = () => EndOfFrame.Wait,
    };

    /// <summary>
    /// Written by the routine when it continues. It keeps "never" if that does not happen within
    /// the frames of one run.
    /// </summary>
    string resumed = "";

    /// <summary>
    /// Frame 1 is the one in which the wait is yielded. Example: 0.05 seconds begun in the update
    /// of frame 1 have passed 0.06 seconds later, which gives "4 Update".
    /// </summary>
    [Theory]
    // Yielded:                   in a fixed step   in a module's update   at the end of a frame
    [InlineData("update",                 "2 Update",       "2 Update",       "3 Update")]
    [InlineData("fixed update",           "2 FixedUpdate",  "2 FixedUpdate",  "3 FixedUpdate")]
    [InlineData("displaying",             "1 OnDisplaying", "1 OnDisplaying", "2 OnDisplaying")]
    [InlineData("no seconds",             "2 Update",       "1 Update",       "2 Update")]
    [InlineData("seconds",                "4 Update",       "4 Update",       "4 Update")]
    [InlineData("no game seconds",        "at once",        "at once",        "at once")]
    [InlineData("game seconds",           "4 Update",       "4 Update",       "4 Update")]
    [InlineData("condition",              "3 Update",       "3 Update",       "4 Update")]
    [InlineData("routine that ends",      "at once",        "at once",        "at once")]
    [InlineData("routine that waits",     "2 Update",       "2 Update",       "3 Update")]
    [InlineData("chore that ends",        "at once",        "at once",        "at once")]
    [InlineData("chore that waits",       "2 Update",       "2 Update",       "3 Update")]
    [InlineData("chore that fails",       "at once",        "at once",        "at once")]
    [InlineData("cancelled chore",        "at once",        "at once",        "at once")]
    [InlineData("triggered signal",       "at once",        "at once",        "at once")]
    [InlineData("signal and chore",       "2 Update",       "2 Update",       "3 Update")]
    [InlineData("callback from a thread", "3 Update",       "3 Update",       "4 Update")]
    [InlineData("tween",                  "4 Update",       "4 Update",       "5 Update")]
    [InlineData("engine routine",         "2 Update",       "2 Update",       "2 Update")]
    [InlineData("action",                 "at once",        "at once",        "at once")]
    [InlineData("number",                 "2 Update",       "2 Update",       "3 Update")]
    [InlineData("engine wait",            "2 Update",       "2 Update",       "3 Update")]
    public void A_routine_goes_on_when_its_wait_is_over(string wait, string fromFixedStep, string fromUpdate, string fromEnd)
    {
        Assert.Equal(fromFixedStep, Run(wait, start => GameSystem.RegisterModule(new Starter { InFixedUpdate = start }, null, ModulePriority.Default)));
        Assert.Equal(fromUpdate, Run(wait, start => GameSystem.RegisterModule(new Starter { InUpdate = start }, null, ModulePriority.Default)));
        Assert.Equal(fromEnd, Run(wait, start => Chore.Execute(AtEndOfFrame, start)));
        // Yielding an engine wait works but logs a warning, once for each of the three runs. No
        // other wait may log it.
        Assert.Equal(wait == "engine wait" ? 3 : 0, Lines.Count(line => line.Contains("DO NOT Use Chore with EngineRoutine, EngineWait together")));
    }

    string Run(string wait, Action<Action> arrange)
    {
        var firstFrame = Time.FrameCount;
        resumed = "never";
        arrange(() =>
        {
            // Still true after the yield only if the routine continued before Execute returned,
            // which is what "at once" means.
            var isStarting = true;
            Chore.Execute(Routine);
            isStarting = false;

            IEnumerator Routine()
            {
                // The wait is made here and not beforehand, so that its time and its phase count
                // from the place under test.
                yield return waits[wait]();
                resumed = isStarting ? "at once" : $"{Time.FrameCount - firstFrame} {Scheduler.CurrentPhase}";
            }
        });
        // One frame more than the latest expected result, 5, so that a routine that comes too late
        // is reported with its real frame.
        Frames(6);
        // Removes the Starter, so that the next run begins without modules.
        GameSystem.UnregisterAllModules();
        return resumed;
    }

    sealed class Starter : Module
    {
        public Action? InFixedUpdate, InUpdate;

        public override void FixedUpdate() => Call(ref InFixedUpdate);
        public override void Update() => Call(ref InUpdate);

        static void Call(ref Action? action)
        {
            // The engine calls the module in every frame, but the routine may start only once. The
            // reference lets this method clear the caller's field, and it does so before the call.
            var once = action;
            action = null;
            once?.Invoke();
        }
    }

    static IEnumerator AtEndOfFrame(Action action)
    {
        // The action runs inside this chore's step, so here the tested chore is started from
        // within another one.
        yield return WaitFor.OnDisplaying();
        action();
    }

    static IEnumerator Ends()
    {
        yield break;
    }

    static IEnumerator Waits()
    {
        yield return null;
    }

    static IEnumerator Fails()
    {
        // Passes through a nested routine that has already ended, so the exception comes after a
        // return to this one and still in the same step.
        yield return Ends();
        throw new InvalidOperationException("This chore fails");
    }

    static Chore Cancelled()
    {
        // Execute brings the chore to its wait first, so what gets yielded is a chore that was
        // running and is already over.
        var chore = Chore.Execute(Waits());
        chore.Cancel();
        return chore;
    }

    static ChoreSignal Triggered()
    {
        var signal = WaitFor.Resume();
        // Triggered before anyone waits. The signal has to remember it, or the routine that yields
        // it would wait for ever.
        signal.Trigger();
        return signal;
    }

    static WaitForEnumerator FalseTwice()
    {
        var left = 2;
        // The checks see 2, 1 and 0, so the third one ends the wait. From an update in frame 1
        // that leads to "3 Update".
        return WaitFor.Condition(() => left-- == 0);
    }

    /// <summary>Returns a signal that another thread triggers in the next update, too late for the routine to continue there.</summary>
    static ChoreSignal CalledBack()
    {
        var signal = WaitFor.AsyncCallback();
        // The cast turns the signal into a delegate that triggers it when called.
        Chore.Execute(CallFromThread, (AsyncCallback)signal);
        return signal;
    }

    static IEnumerator CallFromThread(AsyncCallback callback)
    {
        // Puts the callback off to the next update, when the tested routine is already waiting.
        yield return null;
        var thread = new Thread(() => callback(Task.CompletedTask));
        thread.Start();
        // Waiting for the thread makes sure that the callback has come before this step ends, so
        // the result does not depend on thread timing. Triggered in frame 2, the routine continues
        // in frame 3.
        thread.Join();
    }
}
