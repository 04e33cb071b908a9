/*
 * Sends engine events to assistants on the node Ball and compares, as text, the messages that come
 * of them. Listen adds an assistant, lets it dispatch without a receiver, runs a frame, and then
 * registers Hear for the message types nested in its class. The two files handed to the base class
 * are content that the last two tests load by name.
 */
namespace Quorin.Tests;

public sealed class NodeAssistantTests() : GameOverContent(
    ("Wave.xml", """<AnimationClip length="2"><Event time="0.1" function="OnEvent" text="wave"/></AnimationClip>"""),
    ("Crate.xml", """
        <Node name="Crate">
          <LoadedEntity disableChildren="true" activate="true" activateTargets="./B" handOverChildren="true" targetParentPath="Shelf" suicide="true"/>
          <Node name="A"/> <Node name="B"/> <Node name="C"/>
        </Node>
        """))
{
    readonly List<string> heard = [];
    readonly SceneNode node = new("Ball");

    [Theory]
    [InlineData(CollisionPhase.Enter, false, "Enter")]
    [InlineData(CollisionPhase.Stay, true, "Stay2D")]
    [InlineData(CollisionPhase.Exit, false, "Exit")]
    public void Collisions_and_triggers_are_delivered_once_somebody_wants_them(CollisionPhase phase, bool is2D, string expected)
    {
        var collision = new Collision(new SceneNode("Wall").AddComponent<CapsuleCollider>(), phase, is2D);
        var (collisions, triggers) = (Listen<CollisionAssistant>(), Listen<TriggerAssistant>());
        // Undoes what Listen has set, so of the two events sent below just the collision is
        // reported.
        triggers.DispatchingAlways = false;
        node.Send("OnCollision", collision);
        node.Send("OnTrigger", collision);
        Assert.Equal([expected], heard);

        // The component passed in is the other assistant, but the receiver goes to the
        // TriggerAssistant on the same node. With a receiver it delivers again, and Hear notes the
        // second message.
        TriggerAssistant.SetReceiver(collisions, this);
        node.Send("OnTrigger", collision);
        Assert.Equal([expected, expected], heard);
    }

    [Theory]
    [InlineData(false, "BeforeTransformParentChanged TransformParentChanged TransformChildrenChanged")]
    [InlineData(true, "RectTransformDimensionsChanged CanvasGroupChanged RectTransformRemoved")]
    public void Changes_of_a_node_and_of_its_rectangle_are_reported(bool isRect, string expected)
    {
        // Adding the group also gives the node a RectTransform, on which the choice of branch
        // below depends.
        if (isRect) node.AddComponent<CanvasGroup>();
        Listen<TransformAssistant>();
        if (node.Transform is RectTransform rect)
        {
            rect.SizeDelta = new Vector2(50, 50);
            Host.Step();
            node.GetComponent<CanvasGroup>()!.Interactable = false;
            EngineObject.DestroyNow(node);
        }
        else
        {
            // Attaching raises two messages, before and after the change of parent; the new child
            // raises the third.
            new SceneNode("Box").AttachChild(node);
            node.AddChild("Spot");
        }
        Assert.Equal(expected, string.Join(' ', heard));
    }

    /// <summary>
    /// The text of an effect is name, child and filters, split at dots: Spark.Hand.lit is Spark on
    /// Hand with the filter lit. A lone dot holds no name and yields ParseError with the raw text.
    /// While ProcessFXEvent is on, the assistant handles effects itself and sends no message.
    /// </summary>
    [Theory]
    [InlineData("Event_Sound", "..Bell.loud.near", true, "Bell loud+near")]
    [InlineData("Event_BGMNext", "", true, "BGMNextHappened")]
    [InlineData("Event_General", "cue", true, "EventHappened")]
    [InlineData("Event_FX", "Spark.Hand.lit", true, "")]
    [InlineData("Event_FX", "Spark.Hand.lit", false, "Spark on Hand lit")]
    [InlineData("Event_FX", ".", false, "ParseError: . on  ")]
    public void Events_that_nobody_processes_become_messages(string function, string text, bool processesEffects, string expected)
    {
        Listen<AnimationAssistant>().ProcessFXEvent = processesEffects;
        node.Send(function, new AnimationEvent { Text = text });
        Assert.Equal(expected, string.Join(' ', heard));
        // Logged as the assistant starts; without a processor, sounds go out as messages.
        Assert.Contains("AnimationAssistant.Start(): No ISoundProcessor found.", Lines);
    }

    /// <summary>
    /// Without a query an effect plays if all its filters are among the conditions: night is set
    /// and rain is not, so Glow plays and Spark doesn't. With a query the conditions are not
    /// applied; an answer replaces the name of both effects, and without one they keep their own.
    /// </summary>
    [Theory]
    [InlineData(false, null, "Glow")]
    [InlineData(true, null, "Spark Glow")]
    [InlineData(true, "Smoke", "Smoke Smoke")]
    [InlineData(true, "", "")]
    public void Filters_or_the_answer_to_a_query_choose_the_effect(bool asks, string? answer, string expected)
    {
        var assistant = node.AddComponent<Fireworks>();
        assistant.QueryFXEvent = asks;
        assistant.Conditions["night"] = "";
        if (answer != null) GameSystem.Dispatcher.RegisterChainHandler((AnimationAssistant.FXQuery query) => (query.Output = answer) != null);
        assistant.Event_FX(new AnimationEvent { Text = "Spark.Hand.night.rain" });
        assistant.Event_FX(new AnimationEvent { Text = "Glow.Hand.night" });
        Assert.Equal(expected, string.Join(' ', assistant.Played));
    }

    /// <summary>
    /// The clip lasts 2 seconds. Begin and End both at 0 mean all of it, and an End of 5 is cut to
    /// 2. In the last case the clip starts at 0.01 or later, so the step of 0.1 seconds always
    /// passes the event at 0.1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 2, 0)]
    [InlineData(1.5f, 5, 1.5f, 2, 0)]
    [InlineData(0.01f, 0.05f, 0.01f, 0.05f, 1)]
    public void A_clip_starts_anywhere_in_its_range(float begin, float end, float earliest, float latest, int leastEvents)
    {
        Listen<AnimEventAssistant>();
        var player = node.AddComponent<ClipPlayer>();
        player.Clip = Resources.Load<AnimationClip>("Wave");
        var start = node.AddComponent<AnimationRandomStart>();
        (start.Begin, start.End) = (begin, end);
        var times = new HashSet<float>();
        for (var i = 0; i < 20; i++)
        {
            // Each activation picks a new start. More than ten different times in twenty tries
            // show that it is random.
            node.SetActive(false);
            node.SetActive(true);
            times.Add(player[player.Clip!.Name]!.Time);
        }
        Host.Step(0.1f);

        Assert.True(times.Count > 10 && times.Min() >= earliest && times.Max() <= latest);
        Assert.InRange(heard.Count, leastEvents, 1);
    }

    [Fact]
    public void A_loaded_node_can_hand_its_children_over_and_go()
    {
        // The crate finds its target by the path "Shelf", so this node has to exist before the
        // crate is created.
        var shelf = new SceneNode("Shelf");
        GameSystem.Dispatcher.RegisterHandler((LoadedEntity.Loaded msg) => heard.Add($"{msg.Filter}"));
        var crate = ResourcesEx.Instantiate<SceneNode>("Crate")!;
        // The message is sent while the crate is being created, before any frame runs.
        Assert.Equal([crate.Name], heard);
        Host.Step();

        // The children arrive in reverse order. A and C are still switched off, marked by the
        // dash, and B alone was activated. The emptied crate has destroyed itself, so it converts
        // to false.
        Assert.Equal("Shelf\n  -C\n  B\n  -A", Tree(shelf));
        Assert.False(crate);
    }

    /// <summary>Creates an assistant and records all its messages.</summary>
    T Listen<T>() where T : EngineAssistantBase
    {
        var assistant = node.AddComponent<T>();
        assistant.DispatchingAlways = true;
        Host.Step();
        // Finds the message types by reflection, so a new message nested in an assistant is
        // recorded, and compared, without a change here. Abstract bases are skipped.
        foreach (var type in typeof(T).GetNestedTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(MessageBase))))
            GameSystem.Dispatcher.Register(type, (Action<MessageCore>)Hear);
        return assistant;
    }

    /// <summary>
    /// Sounds and effects are written out with their parts; other messages, ParseError for
    /// instance, by the name of their type.
    /// </summary>
    void Hear(MessageCore msg) => heard.Add(msg switch
    {
        AnimationAssistant.SoundHappened { SoundEvent: var sound } => $"{sound.SoundName} {string.Join('+', sound.Filters)}",
        AnimationAssistant.FXHappened { FxEvent: var fx } => $"{fx.FxName} on {fx.Child} {string.Join('+', fx.Filters)}",
        _ => msg.GetType().Name
    });

    sealed class Fireworks : AnimationAssistant
    {
        public List<string> Played { get; } = [];

        /// <summary>
        /// Notes the name instead of showing an effect, so the test sees which ones passed the
        /// choice.
        /// </summary>
        public override void PlayFX(string fxName, FXEvent fxEvent) => Played.Add(fxName);
    }
}
