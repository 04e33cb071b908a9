/*
 * Drives assistants on nodes of a headless host and checks which messages they send and to whom.
 * Hall and Watcher objects, registered with GameSystem, do the listening. Their handlers have run
 * by the time the triggering call returns, so the tests compare results without updating
 * GameSystem. Lamp is a bare assistant that exposes Deliver and its result.
 */
namespace Quorin.Tests;

public sealed class AssistantTests : RunningFramework
{
    readonly EngineHost host = new(new HostOptions { Headless = true });

    public override void Dispose()
    {
        base.Dispose();
        host.Dispose();
    }

    sealed class Hall(List<string> heard)
    {
        [Handler] void Handle(AnimatorStateAssistant.ClipCompleted msg) => heard.Add("completed");
        [Handler] void Handle(AnimatorStateAssistant.Exited msg) => heard.Add("left " + msg.StateHash);
        [Handler] void Handle(InputAssistant.BoolValueChanged msg) => heard.Add($"{msg.Filter} {msg.Value}");
        [Handler] void Handle(InputAssistant.PointerClicked msg) => heard.Add($"{msg.Filter} clicked");
    }

    [Theory]
    [InlineData(false, "completed left 7")]
    [InlineData(true, "completed completed left 7")]
    public void A_state_tells_each_round_of_its_clip(bool loop, string expected)
    {
        var heard = new List<string>();
        GameSystem.RegisterObject(new Hall(heard));
        var animator = new SceneNode("Door").AddComponent<Animator>();
        var assistant = new AnimatorStateAssistant { AlwaysDispatching = true };
        StateInfo At(float time) => new(7, 8, 1, time, loop);

        assistant.OnEnter(animator, At(0), 0);
        // The time counts rounds: 1 ends the first and 2.1 the second, while 0.5 and 1.5 lie
        // inside one and tell nothing. A loop reports both ends, any other clip just the first.
        foreach (var time in (float[])[0.5f, 1, 1.5f, 2.1f]) assistant.OnUpdate(animator, At(time), 0);
        assistant.OnExit(animator, At(2.2f), 0);
        Assert.Equal(expected, string.Join(" ", heard));
    }

    [Fact]
    public void A_control_reports_clicks_and_new_values_unless_it_is_switched_off()
    {
        var heard = new List<string>();
        GameSystem.RegisterObject(new Hall(heard));
        var node = new SceneNode("Light");
        var toggle = node.AddComponent<Toggle>();
        var assistant = node.AddComponent<InputAssistant>();
        host.Step();

        toggle.IsOn = true;
        assistant.OnPointerClick(new PointerEvent());
        toggle.IsOn = false;
        // From here on neither the new value nor the click is reported, so the log ends with the
        // change to False made just before.
        toggle.Interactable = false;
        toggle.IsOn = true;
        assistant.OnPointerClick(new PointerEvent());
        Assert.Equal(["Light True", "Light clicked", "Light False"], heard);
    }

    sealed class Lamp : EngineAssistantBase
    {
        /// <summary>
        /// Returns whether the message went out, which takes a receiver or DispatchingAlways.
        /// </summary>
        public bool Shine() => Deliver(new Shone());

        public sealed class Shone : MessageBase;
    }

    sealed class Watcher
    {
        public int Count;

        [Handler] void Handle(Lamp.Shone msg) => Count++;
    }

    [Fact]
    public void What_is_delivered_reaches_the_receiver_only()
    {
        var (chosen, other) = (new Watcher(), new Watcher());
        GameSystem.RegisterObject(chosen);
        GameSystem.RegisterObject(other);
        var node = new SceneNode("Lamp");
        var lamp = node.AddComponent<Lamp>();

        Assert.False(lamp.Shine());
        Assert.True(EngineAssistant.SetReceiver(node, chosen));
        Assert.True(lamp.Shine());
        Assert.Same(chosen, EngineAssistant.GetReceiver(node));
        // Despawning clears the receiver, so a reused node doesn't go on reporting to its former
        // one.
        node.Send("OnDespawn");
        Assert.False(lamp.Shine());
        lamp.DispatchingAlways = true;
        Assert.True(lamp.Shine());
        // The chosen watcher counts the delivery to it as receiver and the general one; the other
        // gets just the latter.
        Assert.Equal((2, 1), (chosen.Count, other.Count));
        // A node without an assistant has nothing that could keep a receiver, hence false.
        Assert.False(EngineAssistant.SetReceiver(new SceneNode("Empty"), chosen));
    }
}
