/*
 * Runs chores in a headless engine and checks the exact order in which they begin, wake, end and
 * tell their listeners. Most tests start routines that append to one shared trace, advance the
 * engine with Frames, and compare the joined trace with a single string, so an extra, missing or
 * misplaced step fails the test. Executing a chore runs its routine up to its first wait before
 * the call returns, so entries can exist before any frame has run. Errors and warnings of the
 * framework are not thrown at the test but looked up in Lines.
 */
using System.Collections;

namespace Quorin.Tests;

/// <summary>Tests chores that wake, cancel and restart each other or themselves in the middle of a step.</summary>
public sealed class ChoreTests : RunningFrames
{
    readonly List<string> trace = [];

    string Trace => string.Join(", ", trace);

    sealed class Note : MessageBase;

    /// <summary>A routine that records its steps, and runs the action in the second one.</summary>
    IEnumerator Steps(string name, object? wait, Action action)
    {
        // Written while Execute is still running, which is why several tests clear the trace once
        // their chores are started.
        trace.Add(name);
        yield return wait;
        trace.Add(name + " wakes");
        // Runs while this chore is in the middle of its step, so an action that cancels or
        // triggers something acts from inside the scheduler's work.
        action();
        // Splits waking from ending, so that a chore stopped during or after its second step shows
        // up by its missing "ends".
        yield return null;
        trace.Add(name + " ends");
    }

    Chore Listened(Chore chore)
    {
        // Records the state at the moment of the call. Wrapped around Execute, this subscribes
        // only after the first step has run, so a chore that can finish in that step must be
        // created, listened to and then executed.
        chore.OnFinished += finished => trace.Add("told " + finished.State);
        return chore;
    }

    [Fact]
    public void A_trigger_wakes_all_in_order_before_it_returns()
    {
        var signal = WaitFor.Resume();
        // Declared ahead because B's action captures the variable. It is still null when B starts
        // and is set by the time B wakes.
        Chore? third = null;
        // A triggers the signal again while that same signal is waking its chores. The expected
        // trace holds each waking once, so the nested call must not wake anyone twice.
        Chore.Execute(Steps("A", signal, () => signal.Trigger()));
        Chore.Execute(Steps("B", signal, () => third!.Cancel()));
        third = Listened(Chore.Execute(Steps("C", signal, () => { })));
        Chore.Execute(Steps("D", signal, () => { }));
        trace.Clear();

        // B cancels C while C is still due in this round: "told Canceled" stands between B and D,
        // and "C wakes" is missing. "triggered" comes after "D wakes", which proves that Trigger
        // returns only when the waiting chores have run.
        signal.Trigger();
        trace.Add("triggered");
        Frames(2);

        Assert.Equal("A wakes, B wakes, told Canceled, D wakes, triggered, A ends, B ends, D ends", Trace);
        Assert.Equal(0, Scheduler.Count);
    }

    [Fact]
    public void A_signal_ends_with_the_last_chore_that_waits_for_it()
    {
        var signal = WaitFor.Resume();
        var first = Chore.Execute(Steps("A", signal, () => { }));
        var last = Chore.Execute(Steps("B", signal, () => { }));
        first.Cancel();
        // B still waits here, so losing one of two chores must leave the signal open. Only the
        // second cancel takes the last one away and turns the signal to cancelled.
        Assert.False(signal.IsTriggered);
        last.Cancel();
        Assert.True(signal.IsCanceled);
    }

    [Fact]
    public void A_chore_cancels_a_later_one_of_the_same_update()
    {
        Chore? third = null;
        Chore.Execute(Steps("A", null, () => { }));
        Chore.Execute(Steps("B", null, () => third!.Cancel()));
        third = Listened(Chore.Execute(Steps("C", null, () => { })));
        Chore.Execute(Steps("D", null, () => { }));
        trace.Clear();

        // All four are due in the same update and run in the order they were started. B removes C
        // before its turn, and D, which stands behind the gap, must neither be skipped nor
        // delayed.
        Frames(3);

        Assert.Equal("A wakes, B wakes, told Canceled, D wakes, A ends, B ends, D ends", Trace);
    }

    [Fact]
    public void A_cancel_from_within_ends_the_chore_at_its_next_yield()
    {
        Chore? chore = null;
        chore = Listened(Chore.Execute(Outer));
        Frames(3);

        // Cancel returns false to a chore that calls it on itself, and the code runs on to the
        // next yield. There the whole chain ends, so neither "inner wakes" nor "outer goes on" is
        // written.
        Assert.Equal("refused, inner goes on, told Canceled", Trace);
        Assert.Contains(Lines, line => line.StartsWith("Chore.Cancel(): Self-Canceled: "));
        // The chore was ended just as it yielded a wait for Note. A dispatch that returns false
        // shows that this wait left no handler behind.
        Assert.False(new Note().Dispatch());
        Assert.Equal(0, Scheduler.Count);

        IEnumerator Outer()
        {
            // Lets Execute return first, so that the variable chore is assigned before Inner uses
            // it.
            yield return null;
            yield return Inner();
            trace.Add("outer goes on");
        }

        IEnumerator Inner()
        {
            trace.Add(chore!.Cancel() ? "cancelled" : "refused");
            trace.Add("inner goes on");
            yield return WaitFor.Message<Note>();
            trace.Add("inner wakes");
        }
    }

    [Fact]
    public void An_owner_spares_the_chore_that_is_just_running_its_code()
    {
        Chore? running = null;
        // A asks from within its own step and is spared, so it reaches "A ends". B is asked while
        // it waits, and is cancelled before it can write "B wakes".
        running = Chore.Execute(Steps("A", null, () => running.CancelIfNotOnStack()));
        var waiting = Chore.Execute(Steps("B", null, () => { }));
        waiting.CancelIfNotOnStack();
        Frames(3);
        Assert.Equal("A, B, A wakes, A ends", Trace);
        // Unlike a plain Cancel from within, which logs a self-cancel, sparing the running chore
        // leaves no line.
        Assert.Empty(Lines);
    }

    [Theory]
    [InlineData(false, "begins, told Canceled")]
    [InlineData(true, "begins, told Canceled, begins, goes on, told Done")]
    public void An_exitable_action_cancels_its_chore_at_once(bool restarts, string expected)
    {
        Chore? chore = null;
        // Created from the method and not from a finished enumerator, so that it can be executed a
        // second time. Create and Execute are separate because CancelIt already needs the variable
        // and the listener in the first step.
        chore = Listened(Chore.Create(Routine));
        chore.Execute();
        Frames(2);

        Assert.Equal(expected, Trace);

        IEnumerator Routine()
        {
            trace.Add("begins");
            // True only in the first run, when the trace holds just "begins". After a restart it
            // holds "begins, told Canceled, begins", the count is 3, and the routine passes on to
            // its ordinary wait.
            if (trace.Count == 1) yield return Exitable.Action(CancelIt);
            yield return null;
            trace.Add("goes on");
        }

        void CancelIt()
        {
            // Takes effect within this call, in contrast to a cancel from the routine's own code:
            // "told Canceled" is written before the restart writes its "begins".
            chore!.Cancel();
            if (restarts) chore.Execute();
        }
    }

    [Fact]
    public void Exits_leave_one_routine_replace_it_or_end_the_chore()
    {
        // No frame is run: every yield below is worked off inside this one Execute, down to "told
        // Done".
        Listened(Chore.Create(Outer)).Execute();
        Assert.Equal("inner, between, replaced, replacement, outer, last, told Done", Trace);

        IEnumerator Outer()
        {
            yield return Inner();
            trace.Add("between");
            yield return Replaced();
            trace.Add("outer");
            yield return Last();
            trace.Add("never");
        }

        IEnumerator Inner()
        {
            trace.Add("inner");
            // Leaves Inner alone. Its caller goes on with "between".
            yield return Exit.Dispatch(new Note());
            trace.Add("never");
        }

        IEnumerator Replaced()
        {
            trace.Add("replaced");
            // Replacement takes the place of Replaced, so when it ends, control goes back to Outer
            // and not to the line below.
            yield return Exit.AndContinue(Replacement());
            trace.Add("never");
        }

        IEnumerator Replacement()
        {
            trace.Add("replacement");
            yield break;
        }

        IEnumerator Last()
        {
            trace.Add("last");
            // Ends the callers as well, so Outer does not get past its last yield. The chore still
            // counts as Done and not as Canceled.
            yield return Exit.AllChoreChain();
        }
    }

    [Fact]
    public void A_failure_ends_one_chore_and_reaches_no_other()
    {
        var failing = Chore.Create(Steps("A", null, () => throw new InvalidOperationException("broken step")));
        // Subscribed before the recording listener, so "told Canceled" in the trace proves that a
        // listener that throws does not keep the next one from being called.
        failing.OnFinished += _ => throw new InvalidOperationException("broken listener");
        Listened(failing).Execute();
        Chore.Execute(Steps("B", null, () => { }));
        Frames(3);

        // A throws in the same update in which B is due, and B still wakes and ends. Both
        // exceptions are found in the log, one line each.
        Assert.Equal("A, B, A wakes, told Canceled, B wakes, B ends", Trace);
        Assert.Single(Lines, line => line.Contains("broken step"));
        Assert.Single(Lines, line => line.Contains("broken listener"));
    }

    /// <summary>
    /// Each case ends Take in another way. "back" and "caller back" must appear in all of them, the
    /// inner one first, while "caller goes on" appears only where control returns to the caller.
    /// </summary>
    [Theory]
    [InlineData("ends", "next, back, caller goes on, caller back, told Done")]
    [InlineData("exits", "next, back, caller goes on, caller back, told Done")]
    [InlineData("is replaced", "next, back, replacement, caller goes on, caller back, told Done")]
    [InlineData("ends the chain", "next, back, caller back, told Done")]
    [InlineData("fails", "next, back, caller back, told Canceled")]
    [InlineData("is cancelled", "back, caller back, told Canceled")]
    [InlineData("cancels itself", "back, caller back, told Canceled")]
    public void What_a_routine_has_taken_comes_back_however_it_ends(string end, string expected)
    {
        Chore? chore = null;
        chore = Listened(Chore.Create(Caller()));
        chore.Execute();
        Frames(1);
        // After one frame Take has passed its empty yield and waits for a signal that nobody
        // triggers, so only this cancel can end it.
        if (end == "is cancelled") chore.Cancel();
        Frames(2);
        Assert.Equal(expected, Trace);

        IEnumerator Caller()
        {
            yield return AtEnd.GiveBack(() => trace.Add("caller back"));
            yield return Take();
            trace.Add("caller goes on");
        }

        IEnumerator Take()
        {
            yield return AtEnd.GiveBack(() => trace.Add("back"));
            // Yielded after "back" but run before it. It also runs when the routine fails, but not
            // when the chore is cancelled, from outside or by itself. With a replacement, both
            // actions run before "replacement" is written.
            yield return AtEnd.GoOn(() => trace.Add("next"));
            yield return null;
            if (end == "exits") yield return ChoreInstructionDepot.Exit;
            if (end == "is replaced") yield return Exit.AndContinue(Replacement());
            if (end == "ends the chain") yield return Exit.AllChoreChain();
            if (end == "fails") throw new InvalidOperationException("a broken routine");
            if (end == "cancels itself") yield return Exitable.Action(() => chore!.Cancel());
            if (end == "is cancelled") yield return WaitFor.Resume();
        }

        IEnumerator Replacement()
        {
            trace.Add("replacement");
            yield break;
        }
    }

    [Fact]
    public void A_wait_that_is_always_over_lets_the_frame_end()
    {
        // Zero game seconds are over at once, so this loop would keep a single step going for
        // ever. The step must be broken off and logged, and the chore stays alive.
        var chore = Chore.Execute(Forever);
        Frames(1);
        Assert.True(chore.IsExecuting);
        Assert.Contains(Lines, line => line.StartsWith("Chore.StepExecute(): Never waits"));

        static IEnumerator Forever()
        {
            while (true) yield return WaitFor.GameSeconds(0);
        }
    }

    [Fact]
    public void Game_seconds_stand_still_in_a_pause_and_real_ones_pass()
    {
        // Five frames are 0.1 real seconds, enough for the wait of 0.05 and the last step of
        // "real", while game time does not move. With the scale back at 1, the next five frames
        // give "game" the same 0.1 seconds.
        Time.Scale = 0;
        Chore.Execute(Steps("game", WaitFor.GameSeconds(0.05f), () => { }));
        Chore.Execute(Steps("real", WaitFor.Seconds(0.05f), () => { }));
        Frames(5);
        Time.Scale = 1;
        trace.Add("goes on");
        Frames(5);
        Assert.Equal("game, real, real wakes, real ends, goes on, game wakes, game ends", Trace);
    }

    [Fact]
    public void Only_a_chore_with_a_factory_runs_again()
    {
        // The first gets a finished enumerator, which can run through only once. The second gets
        // the method and its arguments, so a new enumerator can be made for each run. The casts
        // give the compiler types that null and a lambda lack.
        var (once, again) = (Chore.Create(Steps("once", null, () => { })), Chore.Create(Steps, "again", (object?)null, (Action)(() => { })));
        Assert.True(once.Execute());
        Assert.False(once.Execute());
        Assert.True(again.Execute());
        Frames(3);
        trace.Clear();

        Assert.False(once.Execute());
        Assert.True(again.Execute());
        // The chore waits in its second run at this point. Reset drops that run and makes it
        // Ready, so "again" remains the only entry.
        again.Reset();

        Assert.Equal("again", Trace);
        Assert.Equal((Chore.StateType.Done, Chore.StateType.Ready), (once.State, again.State));
        Assert.Contains(Lines, line => line.StartsWith("Chore.Execute(): Unresettable Chore: "));
    }

    [Fact]
    public void A_reset_that_a_listener_repeats_leaves_one_routine()
    {
        var chore = Chore.Execute(() => Steps("A", null, () => { }));
        // Resetting a waiting chore tells its listeners, and this one resets it again from inside
        // the first reset. If both calls left a routine behind, the trace below would hold its
        // steps twice.
        chore.OnFinished += finished => finished.Reset();
        chore.Reset();
        trace.Clear();
        chore.Execute();
        Frames(6);
        Assert.Equal("A, A wakes, A ends", Trace);
    }

    [Fact]
    public void Waits_for_frames_and_seconds_allocate_nothing()
    {
        // The delegates are made once here, so that calling them in the loop adds no allocation of
        // its own.
        Func<object?>[] waits = [WaitFor.Update, WaitFor.FixedUpdate, WaitFor.OnDisplaying, () => WaitFor.Seconds(0)];
        var steps = 0;
        foreach (var wait in waits) Chore.Execute(Repeat, wait);
        // Warms up: whatever is allocated on first use must fall before the measurement. Service
        // is called directly, because a whole engine frame could allocate too.
        for (var i = 0; i < 5; i++) Scheduler.Service();

        steps = 0;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) Scheduler.Service();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        // Four chores times ten calls make 40 steps. The count guards against a pass in which
        // nothing was allocated because nothing ran.
        Assert.Equal((40, 0), (steps, bytes));

        IEnumerator Repeat(Func<object?> wait)
        {
            for (; ; steps++) yield return wait();
        }
    }

    [Fact]
    public void Values_pass_in_and_out_of_a_waiting_chore()
    {
        var chore = Chore.Execute(Doubles);
        // The chore waits for an int, so a plain resume and a text are both refused, and the wait
        // stays as it was.
        Assert.False(chore.Resume() || chore.FetchInput("text"));
        // Runs the routine on inside the call: 21 is taken, doubled, and 42 is on offer before the
        // next line asks for it.
        Assert.True(chore.FetchInput(21));
        Assert.True(chore.IsWaitingForFetchOutput<int>());
        Assert.True(chore.FetchOutput(out int doubled));
        Assert.Equal(42, doubled);
        // Accepted now, since fetching the output has moved the routine on to its last wait. No
        // frame is needed to finish it.
        Assert.True(chore.Resume());
        Assert.True(chore.IsDone);

        static IEnumerator Doubles()
        {
            var input = WaitFor.FetchInput<int>();
            yield return input;
            yield return WaitFor.FetchOutput(input.Value * 2);
            yield return WaitFor.Resume();
        }
    }

    [Fact]
    public void A_callback_that_comes_at_once_is_not_missed_and_only_the_first_counts()
    {
        Action<int>? rung = times => trace.Add("bell " + times);
        Chore.Execute(Listen);
        Assert.Equal("bell 1, bell 2, heard 1", Trace);
        // Only the test's own handler is left, so the wait has removed the one it added.
        Assert.Equal(1, rung.Count());

        IEnumerator Listen()
        {
            // The second lambda starts the work and rings twice, before the routine has even
            // yielded the signal. Both calls arrive, but the signal keeps the argument of the
            // first, 1.
            var signal = WaitFor.Delegate(() => rung, () => Array.ForEach([1, 2], times => rung(times)));
            yield return signal;
            trace.Add("heard " + signal.Arg1);
        }
    }

    [Fact]
    public void A_routine_with_a_result_hands_it_to_its_caller()
    {
        Chore.Execute(Caller);
        Frames(2);
        Assert.Equal("asks, waited, True, True, False", Trace);

        IEnumerator Caller()
        {
            trace.Add("asks");
            var answer = ChoreReturn.Call(Answer());
            yield return answer;
            trace.Add(answer.Value.ToString());
            // The result can also be asked for without the call object, right after the routine
            // has returned.
            trace.Add(ChoreReturn.Result<bool>().ToString());
            var none = ChoreReturn.Call(Nothing());
            yield return none;
            trace.Add(none.Value.ToString());
        }

        IEnumerator<ChoreReturn<bool>> Answer()
        {
            yield return WaitFor.Seconds(0.01f);
            trace.Add("waited");
            // A yielded value is the result and ends the routine, while the yielded wait above
            // only delays it.
            yield return true;
            trace.Add("never");
        }

        IEnumerator<ChoreReturn<bool>> Nothing()
        {
            // Ends without a result, so the caller reads false, the default, and not the true of
            // the call before.
            yield break;
        }
    }

    [Fact]
    public void A_signal_wakes_chores_on_the_thread_they_belong_to()
    {
        var signal = WaitFor.Resume();
        var worker = new ChoreScheduler();
        // The two events fix the order: the worker's chore must wait before the signal is
        // triggered, and the worker may service its scheduler only afterwards.
        using var isWaiting = new ManualResetEventSlim();
        using var isTriggered = new ManualResetEventSlim();
        var (awakeOn, workerId) = (0, 0);
        var thread = new Thread(() =>
        {
            workerId = Environment.CurrentManagedThreadId;
            Chore.Create(Worker()).Execute(worker);
            isWaiting.Set();
            isTriggered.Wait(TestContext.Current.CancellationToken);
            worker.Service();
        });
        Chore.Execute(Steps("main", signal, () => { }));
        thread.Start();
        isWaiting.Wait(TestContext.Current.CancellationToken);
        // Called on the test's thread, it wakes "main" at once. The worker's chore has to wait for
        // Service on its own thread.
        signal.Trigger();
        Assert.Equal("main, main wakes", Trace);
        isTriggered.Set();
        thread.Join();

        // Join has returned, so both values are written. A chore that did not wake would leave
        // awakeOn at 0.
        Assert.Equal(workerId, awakeOn);

        IEnumerator Worker()
        {
            yield return signal;
            awakeOn = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void A_periodic_chore_counts_from_the_end_of_each_call()
    {
        var calls = new List<int>();
        var chore = PeriodicChore.Execute(0.05f, () => calls.Add(Time.FrameCount));
        Frames(10);
        chore.Cancel();
        Frames(5);
        // At 0.02 seconds a frame, 0.05 seconds are over after three frames. Counting anew from
        // each call gives 3, 6, 9, whereas a fixed beat of 0.05, 0.10 and 0.15 would give 3, 5, 8.
        // A call in the five frames after the cancel would add a fourth number.
        Assert.Equal([3, 6, 9], calls);
    }
}
