/*
 * Checks the state machine FSM: switches, clean up from inside handlers, routines, messages and
 * the choice of handler methods. Walker is the context whose handlers pass each event to Hear(),
 * which records it and then runs the action that a test has set for it. Start() enters a state and
 * drops the notes of the set up. Expected strings read in order of events: "-A +B" means that A
 * ended and B began.
 */
using System.Collections;

namespace Quorin.Tests;

public sealed class MachineTests : RunningFrames
{
    readonly Walker walker = new();

    FSM<Step> Machine => walker.Machine;

    enum Step { A, B, C, D }

    sealed class Go(Step to) : MessageBase
    {
        public Step To => to;
    }

    sealed class Word(string text)
    {
        public string Text => text;
    }

    /// <summary>Records the events that it gets. Each test sets what it does with them.</summary>
    sealed class Walker
    {
        public readonly FSM<Step> Machine = new();
        public readonly List<string> Heard = [];
        /// <summary>
        /// Keyed by the recorded text, such as "+B" or "tick".
        /// </summary>
        public readonly Dictionary<string, Action> Actions = [];

        public Func<IEnumerator>? Routine;

        [FSM(ForAllState = true)] void Begin(BeginState evt) => Hear($"+{Machine.CurrentState}");
        [FSM(ForAllState = true)] void End(EndState evt) => Hear($"-{Machine.CurrentState}");
        [FSM(ForAllState = true)] void Initialize(Initializing evt) => Hear("init");
        [FSM(Step.A), FSM(Step.B)] void Tick(Updating evt) => Hear("tick");
        [FSM(Step.A)] void Listen(Word word) => Hear(word.Text);
        /// <summary>
        /// With no state given, the method's name decides, and a leading "State" is ignored, so
        /// StateC below belongs to C.
        /// </summary>
        [FSM] void B(Go go) => Hear("B goes to " + go.To);
        [FSM] void StateC(Go go) => Hear("C goes to " + go.To);
        /// <summary>
        /// A handler that returns an IEnumerator runs as a routine, continued over several updates.
        /// </summary>
        [FSM] IEnumerator C(Updating evt) => Routine!();

        public void Hear(string what)
        {
            Heard.Add(what);
            // The action is removed before it runs, so it happens once but may set itself again,
            // as Back() does in the test of endless switching.
            if (Actions.Remove(what, out var action)) action();
        }

        public string TakeHeard()
        {
            var heard = string.Join(" ", Heard);
            Heard.Clear();
            return heard;
        }
    }

    void Start(Step state)
    {
        Machine.Setup(walker, state);
        walker.TakeHeard();
    }

    /// <summary>Records the answer instead of asserting it, as the machine catches all exceptions of handlers.</summary>
    void Ask(Step state) => walker.Heard.Add(Machine.SwitchTo(state) ? "yes" : "no");

    [Fact]
    public void Set_up_tells_its_state_and_leaves_switches_to_the_first_update()
    {
        walker.Actions["+A"] = () => Ask(Step.B);
        Machine.Setup(walker, Step.A);
        // The switch is answered with "no" during set up, but the request is kept. The first
        // update is still handled in A before the machine goes to B.
        Assert.Equal("init +A no", walker.TakeHeard());
        Machine.Update();
        Assert.Equal("tick -A +B", walker.TakeHeard());
    }

    /// <summary>
    /// The second Start() comes without a Cleanup(). The clock is back at 0, and a single "B goes
    /// to C" shows that the handlers were not registered twice.
    /// </summary>
    [Fact]
    public void Set_up_again_a_machine_has_forgotten_its_last_life()
    {
        Start(Step.B);
        Frames(2);
        Start(Step.B);
        Assert.Equal(0, Machine.StateElapsedTime);
        new Go(Step.C).Dispatch();
        Machine.Cleanup();
        Assert.False(new Go(Step.C).Dispatch());
        Assert.Equal("B goes to C", walker.TakeHeard());
    }

    [Fact]
    public void Each_state_has_a_clock_of_its_own()
    {
        Start(Step.A);
        Frames(2);
        // Two frames of 0.02 seconds each.
        Assert.Equal(0.04f, Machine.StateElapsedTime, 0.001f);
        Machine.SwitchTo(Step.B);
        Assert.Equal(0, Machine.StateElapsedTime);
    }

    [Fact]
    public void Switches_follow_each_other_in_one_chain()
    {
        Start(Step.A);
        walker.Actions["+B"] = () => Ask(Step.C);
        walker.Actions["+C"] = () => Ask(Step.A);
        Assert.True(Machine.SwitchTo(Step.B));
        // Each "yes" stands before the next "-", so a switch requested in a handler is accepted at
        // once but carried out after the handler returns. The outer call returns when the whole
        // chain is done.
        Assert.Equal("-A +B yes -B +C yes -C +A", walker.TakeHeard());
        Assert.Equal((Step.C, Step.A), (Machine.PrevState, Machine.CurrentState));

        // A switch that is requested while the old state ends follows after the one under way.
        walker.Actions["-A"] = () => Machine.SwitchTo(Step.D);
        Machine.SwitchTo(Step.B);
        Assert.Equal("-A +B -B +D", walker.TakeHeard());
    }

    [Fact]
    public void A_state_is_entered_again_only_on_demand()
    {
        Start(Step.A);
        Assert.False(Machine.SwitchTo(Step.A));
        Assert.True(Machine.SwitchTo(Step.A, recurrentable: true));
        Assert.True(Machine.SwitchTo("B"));
        // The name must match exactly. Enum parsing would take "0" as A, and "B, C" as 1 | 2 = 3,
        // which is D.
        Assert.False(Machine.SwitchTo("a") || Machine.SwitchTo("0") || Machine.SwitchTo("B, C"));
        Assert.Equal("-A +A -A +B", walker.TakeHeard());
    }

    /// <summary>
    /// Every entry requests the opposite state, so the chain would never end by itself. The machine
    /// stops after 101 entries; odd ones enter B, so it rests there. The update shows that the last
    /// request was dropped and not kept.
    /// </summary>
    [Fact]
    public void A_circle_of_switches_ends()
    {
        Start(Step.A);
        void Back()
        {
            walker.Actions["+B"] = Back;
            walker.Actions["+A"] = Back;
            Machine.SwitchTo(Machine.CurrentState == Step.A ? Step.B : Step.A);
        }
        Back();
        Assert.Equal(101, walker.Heard.Count(what => what[0] == '+'));
        Assert.Contains("FSM.CheckNextState(): Infinite switching detected.", Lines);
        walker.Actions.Clear();
        Machine.Update();
        Assert.Equal(Step.B, Machine.CurrentState);
    }

    /// <summary>
    /// The handler requests D and then cleans up, at three different moments. The current state
    /// gets its EndState exactly once: not again if it is already ending, as in "-A", and B gets
    /// one if it has just begun. D is never entered.
    /// </summary>
    [Theory]
    [InlineData("-A", "-A")]
    [InlineData("+B", "-A +B -B")]
    [InlineData("tick", "tick -A")]
    public void A_clean_up_from_a_handler_stops_the_switch(string when, string expected)
    {
        Start(Step.A);
        walker.Actions[when] = () =>
        {
            Machine.SwitchTo(Step.D);
            Machine.Cleanup(advanceToEndState: true);
        };
        if (when == "tick") Machine.Update();
        else Machine.SwitchTo(Step.B);

        // After the clean up the machine accepts these calls but does nothing.
        Machine.Update();
        Machine.Input(new Word("lost"));
        Assert.False(Machine.SwitchTo(Step.C));
        Assert.Equal(expected, walker.TakeHeard());
        Assert.False(new Go(Step.A).Dispatch());
    }

    /// <summary>
    /// While A ends, both events are still handled in A. The pending switch must not begin a second
    /// time, so there is a single "-A".
    /// </summary>
    [Fact]
    public void Events_asked_for_inside_a_switch_do_not_start_it_again()
    {
        Start(Step.A);
        walker.Actions["-A"] = () =>
        {
            Machine.Input(new Word("aside"));
            Machine.Update();
        };
        Machine.SwitchTo(Step.B);
        Assert.Equal("-A aside tick +B", walker.TakeHeard());
    }

    [Fact]
    public void An_update_while_a_state_ends_does_not_start_its_routine_again()
    {
        walker.Routine = Routine;
        Start(Step.C);
        Machine.Update();
        // This update falls in the middle of the switch. If it continued the routine, a second
        // "runs" would follow "-C".
        walker.Actions["-C"] = Machine.Update;
        Machine.SwitchTo(Step.A);
        Machine.Update();
        Assert.Equal("runs -C +A tick", walker.TakeHeard());

        IEnumerator Routine()
        {
            while (true)
            {
                walker.Hear("runs");
                yield return null;
            }
        }
    }

    /// <summary>
    /// A state hears messages from its BeginState up to and including its EndState: the one sent at
    /// "-B" still reaches B, the one sent at "+C" already reaches C. A has no handler for Go, so
    /// the first dispatch finds nobody.
    /// </summary>
    [Fact]
    public void Messages_reach_only_the_current_state()
    {
        Start(Step.A);
        Assert.False(new Go(Step.A).Dispatch());
        walker.Actions["-B"] = () => new Go(Step.B).Dispatch();
        walker.Actions["+C"] = () => new Go(Step.C).Dispatch();
        Machine.SwitchTo(Step.B);
        Machine.SwitchTo(Step.C);
        Machine.Cleanup();
        Assert.False(new Go(Step.D).Dispatch());
        Assert.Equal("-A +B -B B goes to B +C C goes to C", walker.TakeHeard());
    }

    [Theory]
    // If the routine continues in an update, the switch follows immediately.
    [InlineData(false, false, "asks | asked -C +A")]
    [InlineData(false, true, "asks | asked ends -C +A")]
    // If a signal wakes the routine, the switch comes at its end or in the next update.
    [InlineData(true, false, "asks | asked | -C +A")]
    [InlineData(true, true, "asks | asked ends -C +A | tick")]
    public void A_routine_asks_for_a_switch_and_is_cancelled_at_its_next_yield(bool isWoken, bool endsAtOnce, string expected)
    {
        var signal = WaitFor.Resume();
        walker.Routine = Routine;
        Start(Step.C);
        Machine.Update();
        // The bars separate the calls in the expected text, so it shows which call caused which
        // events.
        walker.Heard.Add("|");
        if (isWoken)
        {
            signal.Trigger();
            walker.Heard.Add("|");
        }
        Machine.Update();

        Assert.Equal(expected, walker.TakeHeard());
        // Time alone must not bring the cancelled routine back.
        Frames(2);
        Assert.Equal("", walker.TakeHeard());

        IEnumerator Routine()
        {
            walker.Hear("asks");
            yield return isWoken ? signal : null;
            Machine.SwitchTo(Step.A);
            // Another event in between must not end the state while its step is running.
            Machine.Input(new Word("unheard"));
            walker.Hear("asked");
            // The yield is where the pending switch cancels the routine, so "ends" is heard only
            // if there is no yield here.
            if (!endsAtOnce) yield return null;
            walker.Hear("ends");
        }
    }

    [Fact]
    public void A_routine_runs_once_in_each_stay_and_waits_like_any_chore()
    {
        walker.Routine = Routine;
        Start(Step.C);
        // Eight updates cover 0.16 seconds, more than the wait of 0.05. The updates after "wakes"
        // must not start the finished routine again.
        for (var i = 0; i < 8; i++)
        {
            Machine.Update();
            Frames(1);
        }
        Assert.Equal("begins goes on wakes", walker.TakeHeard());
        // Entering C again counts as a new stay, so the routine begins from its start.
        Machine.SwitchTo(Step.C, recurrentable: true);
        Machine.Update();
        Assert.Equal("-C +C begins", walker.TakeHeard());

        IEnumerator Routine()
        {
            walker.Hear("begins");
            yield return null;
            walker.Hear("goes on");
            yield return WaitFor.Seconds(0.05f);
            walker.Hear("wakes");
        }
    }

    /// <summary>
    /// Derived overrides A without repeating the attribute, and its version is called once. Its
    /// other methods each break one rule: a bool result, no parameter, a routine for an event other
    /// than Updating, and a name that is no state.
    /// </summary>
    [Fact]
    public void Only_sound_handlers_are_taken_and_an_override_counts_once()
    {
        var machine = new FSM<Step>();
        var derived = new Derived();
        machine.Setup(derived, Step.A);
        Assert.Equal(["derived"], derived.Heard);
        // Each line is cut after the first colon or period that follows "():", which drops the
        // method's signature from the comparison.
        Assert.Equal(
        [
            "FSM.ExtractMethods(): Return Type Invalid: ",
            "FSM.ExtractMethods(): ParameterCount Invalid: ",
            "FSM.ExtractMethods(): FSM Chore Handler is only for Updating event.",
            "FSM.ParseAttributeToStates(): Can't guess State from MethodName: ",
        ], Lines.Select(line => line[..(line.IndexOfAny([':', '.'], line.IndexOf("():") + 3) + 1)] + (line.Contains("Updating event") ? "" : " ")));
    }

    class Base
    {
        public readonly List<string> Heard = [];

        [FSM] protected virtual void A(BeginState evt) => Heard.Add("base");
    }

    sealed class Derived : Base
    {
        protected override void A(BeginState evt) => Heard.Add("derived");

        [FSM] bool B(BeginState evt) => true;
        [FSM] void C() { }
        [FSM] IEnumerator D(BeginState evt) { yield break; }
        [FSM] void Nowhere(BeginState evt) { }
    }
}
