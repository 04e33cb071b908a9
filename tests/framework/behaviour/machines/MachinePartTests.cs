/*
 * Checks machine parts, which are objects that carry handlers for a machine owned by someone else.
 * Worker owns a machine and a Sleepiness part, and sets the machine up with itself as context. The
 * part writes to the worker's Diary through IDiarist, so the same class can serve any state enum.
 * Muddle collects the members that a machine must reject.
 */
namespace Quorin.Tests;

public class MachinePartTests : RunningFramework
{
    enum Day { Work, Rest }
    enum Night { Rest, Dream }

    [Fact]
    public void One_part_serves_machines_of_different_states()
    {
        Worker<Day> day = new();
        Worker<Night> night = new();
        day.Setup(Day.Work);
        night.Setup(Night.Rest);
        new Alarm().Dispatch();
        day.Machine.SwitchTo(Day.Rest);
        night.Machine.SwitchTo(Night.Dream);

        // The handlers named Rest match the state by name, not by number: Rest is 1 in Day and 0
        // in Night. The alarm comes while day is in Work, so only night grumbles.
        Assert.Equal(["set up", "left Work", "yawn"], day.Diary);
        Assert.Equal(["set up", "yawn", "grumble", "left Rest"], night.Diary);
        Assert.Empty(Lines);
    }

    [Fact]
    public void A_part_ends_and_begins_again_with_its_machine()
    {
        var night = new Worker<Night>();
        night.Setup(Night.Rest);
        night.Machine.Cleanup();
        new Alarm().Dispatch();
        night.Machine.Setup(night, Night.Dream);
        // A plain Cleanup() sends no EndState, so there is no "left Rest". The alarm goes unheard,
        // and Dream has no yawn of its own.
        Assert.Equal(["set up", "yawn", "cleaned up", "set up"], night.Diary);
    }

    [Fact]
    public void Wrong_parts_are_named_and_the_machine_runs_without_them()
    {
        var machine = new FSM<Day>();
        machine.Setup(new Muddle(), Day.Work);
        Assert.True(machine.IsInitialized);
        // The lines follow the order of the fields in Muddle, one for each faulty member.
        Assert.Collection(Lines,
            line => Assert.Contains("should be inherited from FSMPart", line),
            line => Assert.Contains("Can't cast to TContext", line),
            line => Assert.Contains("FSMPart is NULL", line),
            line => Assert.Contains("should not contain [FSM('SpecificState')]", line));
    }

    sealed class Alarm : MessageBase;

    interface IDiarist
    {
        List<string> Diary { get; }
    }

    sealed class Sleepiness : FormalFSMPart<IDiarist>
    {
        protected override bool OnSetup()
        {
            Context.Diary.Add("set up");
            return true;
        }

        protected override void OnCleanup() => Context.Diary.Add("cleaned up");

        [FSM] void Rest(BeginState e) => Context.Diary.Add("yawn");
        [FSM] void Rest(Alarm msg) => Context.Diary.Add("grumble");
        /// <summary>
        /// During EndState the machine still reports the state that it is leaving.
        /// </summary>
        [FSM(ForAllState = true)] void Leave(EndState e) => Context.Diary.Add("left " + Fsm.CurrentStateName);
    }

    sealed class Worker<TState> : ResettableEntity<TState>, IDiarist where TState : struct, Enum
    {
        [FSMPart] readonly Sleepiness sleepiness = null!;

        public List<string> Diary { get; } = [];
        public FSM<TState> Machine { get; } = new();

        protected override bool OnSetup(TState first)
        {
            Machine.Setup(this, first);
            // Lets the worker's own set up fail if the machine has not set up its part.
            return sleepiness.IsInitialized;
        }

        protected override void OnCleanup() => Machine.Cleanup();
    }

    sealed class Stubbornness : FSMPart
    {
        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }

        [FSM(Day.Work)] void Begin(BeginState e) => Assert.Fail("A part must not name a state");
    }

    sealed class Muddle
    {
        [FSMPart] public object NoPart = new();
        /// <summary>
        /// Sleepiness needs an IDiarist as context, which Muddle is not.
        /// </summary>
        [FSMPart] public Sleepiness ForAnother = new();
        /// <summary>
        /// Muddle is given straight to the machine without injection, so this stays null.
        /// </summary>
        [FSMPart] public Stubbornness? Missing;
        [FSMPart] public Stubbornness Explicit = new();
    }
}
