/*
 * Checks the life of nodes and components: waking, switching, copying, searching, messages,
 * routines and destruction. Most tests use an Actor, which writes each callback into a static list
 * and can run an action inside some of them. The helper Calls empties that list, runs something
 * and returns what was recorded, so the order of callbacks can be compared as one string. Nothing
 * moves on by itself: a test steps the host to get a frame, and what is destroyed in the usual way
 * is gone only after that.
 */
using System.Collections;

namespace Engine.Tests.Nodes;

public sealed class NodeLifeTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    /// <summary>A script that records each callback, and can do something in it.</summary>
    sealed class Actor : ScriptComponent
    {
        public static readonly List<string> Calls = [];

        [RunTimeOnly] public Action<SceneNode>? Wakes, Starts, Updates;

        protected internal override void OnWake() => Note("wake", Wakes);
        protected internal override void OnEnable() => Note("enable");
        protected internal override void OnStart() => Note("start", Starts);
        protected internal override void OnUpdate() => Note("update", Updates);
        protected internal override void OnDisable() => Note("disable");
        protected internal override void OnPause(bool paused) => Note(paused ? "pause" : "resume");
        protected internal override void OnFocus(bool focused) => Note(focused ? "focus" : "blur");
        protected internal override void OnDestroy() => Note("destroy");

        /// <summary>
        /// Records the call before it runs the action, so callbacks that the action sets off come
        /// later in the list. The record also stays if the action throws.
        /// </summary>
        void Note(string call, Action<SceneNode>? action = null)
        {
            Calls.Add($"{Node.Name}.{call}");
            action?.Invoke(Node);
        }
    }

    /// <summary>
    /// Makes a node that stays asleep until Enter brings its tree into a scene. That leaves time to
    /// set the actions before OnWake runs.
    /// </summary>
    static Actor Sleeping(string name, SceneNode? parent = null) => new SceneNode(name, false, parent).AddComponent<Actor>();

    /// <summary>
    /// Starts from an empty list, so callbacks from the set-up of a test don't count.
    /// </summary>
    string Calls(Action what)
    {
        Actor.Calls.Clear();
        what();
        return string.Join(' ', Actor.Calls);
    }

    [Fact]
    public void What_a_waking_component_switches_off_wakes_at_its_first_activation()
    {
        var boot = Sleeping("boot");
        var canvas = Sleeping("canvas", boot.Node);
        Sleeping("button", canvas.Node);
        // Boot wakes before its children, so canvas is already off when its turn would come.
        // Neither canvas nor button gets a callback in the first frame.
        boot.Wakes = _ => canvas.Node.SetActive(false);
        Assert.Equal("boot.wake boot.enable boot.start boot.update", Calls(() =>
        {
            boot.Node.Enter(SceneManager.Active);
            host.Step();
        }));
        // No "start" follows here, because that waits for the next frame.
        Assert.Equal("canvas.wake canvas.enable button.wake button.enable", Calls(() => canvas.Node.SetActive(true)));
        // Switching off twice tells it once, and a second activation enables without waking again.
        Assert.Equal("canvas.disable button.disable canvas.enable button.enable", Calls(() =>
        {
            canvas.Node.SetActive(false);
            canvas.Node.SetActive(false);
            canvas.Node.SetActive(true);
        }));
    }

    [Fact]
    public void Nodes_may_destroy_copy_move_and_switch_from_inside_their_callbacks()
    {
        var actor = Sleeping("a");
        var child = Sleeping("child", actor.Node);
        var other = new SceneNode("other");
        SceneNode? copy = null;
        actor.Starts = node =>
        {
            // The copy wakes and is enabled inside Instantiate, which is why both calls come right
            // after "a.start". It also gets its start in the same frame.
            copy = EngineObject.Instantiate(child.Node, other.Transform);
            // Moving the child away saves it: when its former parent is destroyed in the update,
            // the child is no longer below it and goes on.
            child.Transform.SetParent(other.Transform, false);
        };
        actor.Updates = node =>
        {
            EngineObject.Destroy(node);
            // OnDisable is called at once, while OnDestroy waits until the others have had their
            // updates.
            node.SetActive(false);
        };
        Assert.Equal("a.wake a.enable child.wake child.enable a.start child(Clone).wake child(Clone).enable child.start child(Clone).start a.update a.disable child.update child(Clone).update a.destroy",
            Calls(() =>
            {
                actor.Node.Enter(SceneManager.Active);
                host.Step();
            }));
        // The variable still holds the object, as "is not null" shows. Only the == of engine
        // objects treats a destroyed one as null.
        Assert.True(actor == null && actor is not null && actor.Node == null);
        // The copy comes first because it was put under the new parent before the child moved
        // there.
        Assert.Equal([copy!.Transform, child.Transform], [other.Transform.GetChild(0), other.Transform.GetChild(1)]);
    }

    [Fact]
    public void A_destroyed_object_equals_null_from_the_end_of_the_frame_on()
    {
        var node = new SceneNode("gone");
        var actor = node.AddComponent<Actor>();
        var child = new SceneNode("child");
        child.Transform.SetParent(node.Transform);
        // Typed as object, so == would compare references and never notice the destruction.
        // IsAlive is the way to ask.
        object loose = child.Transform;
        EngineObject.Destroy(node);
        // Until the frame ends the node can still be used, but a search no longer finds it or its
        // child.
        Assert.True(node != null && SceneNode.Find("gone") == null && SceneNode.Find("child") == null);
        host.Step();
        Assert.True(node == null && actor == null && child == null && !EngineObject.IsAlive(loose) && actor.OrNull() is null);

        var late = new SceneNode("late");
        EngineObject.Destroy(late, 0.1f);
        host.Step(0.05f);
        Assert.True(late != null);
        // The two steps add up to the delay of 0.1, and the object is gone after the second.
        host.Step(0.05f);
        Assert.True(late == null);

        var kept = new SceneNode("kept");
        var first = kept.AddComponent<Actor>();
        EngineObject.Destroy(first);
        // A doomed component is hidden at once, so another of its type can take its place before
        // the frame ends.
        Assert.Null(kept.GetComponent<Actor>());
        var second = kept.AddComponent<Actor>();
        host.Step();
        Assert.Same(second, kept.GetComponent<Actor>());
        // DestroyNow makes both calls before it returns, without a step. Only the second component
        // is left to answer.
        Assert.Equal("kept.disable kept.destroy", Calls(() => EngineObject.DestroyNow(kept)));
    }

    [Fact]
    public void Minimising_and_focus_are_told_and_the_game_goes_on()
    {
        new SceneNode("a").AddComponent<Actor>();
        var window = (HeadlessBackEnd)host.BackEnd;
        // Gets the start and the first update out of the way, so they don't appear in the list
        // below.
        host.Step();
        // Only a change is told, and before the update of its frame. The second step while
        // minimised gives just an update.
        Assert.Equal("a.pause a.blur a.update a.update a.resume a.focus a.update", Calls(() =>
        {
            (window.IsMinimized, window.IsFocused) = (true, false);
            host.Step();
            host.Step();
            (window.IsMinimized, window.IsFocused) = (false, true);
            host.Step();
        }));
    }

    [Fact]
    public void A_component_that_fails_does_not_stop_the_others()
    {
        var lines = new List<string>();
        void Listen(string text, string stack, LineKind kind)
        {
            lines.Add($"{kind} {text}");
            // Thrown after the line is noted, to check that a failing listener disturbs neither
            // the scripts nor later lines.
            throw new InvalidOperationException("and the log is broken, too");
        }

        // The event is static and outlives the host, so the listener has to be removed again.
        EngineConsole.LineWritten += Listen;
        new SceneNode("bad").AddComponent<Actor>().Updates = _ => throw new InvalidOperationException("broken");
        new SceneNode("good").AddComponent<Actor>();
        Assert.Equal("bad.start good.start bad.update good.update bad.update good.update", Calls(() =>
        {
            host.Step();
            host.Step();
        }));
        EngineConsole.LineWritten -= Listen;
        Assert.Equal(["Exception InvalidOperationException: broken", "Exception InvalidOperationException: broken"], lines);
    }

    sealed class Record
    {
        public int Number;
        public SceneNode? Target;
    }

    /// <summary>
    /// Its number comes in through the constructor and can't be set afterwards.
    /// </summary>
    sealed class Machinery(int seed)
    {
        public int Seed => seed;
    }

    /// <summary>
    /// Has one member for each kind of value a copy must treat in its own way: references inside
    /// and outside the copied tree, a list of records, a property, a marked private field, and some
    /// that aren't copied.
    /// </summary>
    sealed class Settings : ScriptComponent
    {
        public SceneNode? Child, Outside;
        public Transform? Own;
        public List<Record> Records = [];
        public Vector2 Size { get; set; }
        [Setting("secret")] string hidden = "";
        public Machinery Machinery = new(1);
        public object? Receiver;
        internal int State;

        public void Hide(string value) => hidden = value;
        public string Hidden => hidden;
    }

    [Fact]
    public void A_copy_has_the_settings_and_points_into_itself()
    {
        var outside = new SceneNode("outside");
        var source = new SceneNode("source");
        var own = source.Transform;
        // Keeps the local values. With the parent at (1, 2, 0) and the source at (3, 0, 0) in it,
        // the source stands at (4, 2, 0) in the world.
        source.Transform.SetParent(outside.Transform, false);
        (outside.Transform.LocalPosition, source.Transform.LocalPosition, source.Transform.LocalScale) = (new(1, 2, 0), new(3, 0, 0), new(2));
        source.AddComponent<CanvasGroup>();
        var child = new SceneNode("child");
        child.Transform.SetParent(source.Transform, false);
        var settings = source.AddComponent<Settings>();
        (settings.Child, settings.Outside, settings.Own, settings.Size, settings.State) = (child, outside, own, new(3, 4), 5);
        settings.Records.Add(new() { Number = 7, Target = child });
        settings.Receiver = this;
        settings.Hide("x");
        settings.Machinery = new(2);

        // Copying a component copies its whole node with the children, and returns the matching
        // component of the copy.
        var copy = EngineObject.Instantiate(settings);
        Assert.Equal("source(Clone)", copy.Name);
        // The copy stands where its source stands in the world.
        Assert.Equal(new Vector3(4, 2, 0), copy.Transform.Position);
        Assert.Equal(new Vector3(2), copy.Transform.LocalScale);
        // References into the copied tree now point to the copies, and a reference to a node
        // outside stays as it was.
        Assert.True(copy.Child == copy.Transform.GetChild(0).Node && copy.Outside == outside && copy.Own == copy.Transform);
        // The private field is copied because it's marked as a setting. Machinery and State aren't
        // copied: they have the values a new component starts with, 1 and 0, not the 2 and 5 of
        // the source.
        Assert.Equal((new Vector2(3, 4), "x", 1, 0), (copy.Size, copy.Hidden, copy.Machinery.Seed, copy.State));
        Assert.Null(copy.Receiver);
        Assert.NotSame(settings.Records, copy.Records);
        // The list is copied in depth: its record is a new one, whose target points to the copied
        // child.
        Assert.Equal((7, copy.Child), (copy.Records[0].Number, copy.Records[0].Target));
    }

    [Fact]
    public void A_search_finds_active_nodes_roots_first()
    {
        var root = new SceneNode("root");
        var deep = new SceneNode("x");
        deep.Transform.SetParent(root.Transform);
        Assert.Same(deep, SceneNode.Find("x"));
        var top = new SceneNode("x");
        // The new node was made later but is a root, so it comes before the deeper one of the same
        // name.
        Assert.Same(top, SceneNode.Find("x"));
        top.SetActive(false);
        Assert.Same(deep, SceneNode.Find("x"));
        // A new name counts at once, for the old search and the new one.
        deep.Name = "y";
        Assert.Null(SceneNode.Find("x"));
        Assert.Same(deep, SceneNode.Find("y"));
        Assert.Same(deep.Transform, root.Transform.FindBelow("y"));
    }

    sealed class Spawned : ScriptComponent
    {
        public string Heard = "";

        /// <summary>
        /// Found by its name alone, although it's private and overrides nothing.
        /// </summary>
        void OnSpawn() => Heard += "spawn ";
        void Event_Sound(string name) => Heard += name;
    }

    [Fact]
    public void Named_messages_reach_sleeping_components()
    {
        var node = new SceneNode("node");
        node.SetActive(false);
        var spawned = node.AddComponent<Spawned>();
        node.Send("OnSpawn");
        node.Send("Event_Sound", "open");
        // A message without a matching method is ignored.
        node.Send("Nobody");
        Assert.Equal("spawn open", spawned.Heard);
    }

    [Fact]
    public void Routines_wait_for_frames_and_for_each_other_and_end_with_their_node()
    {
        var log = new List<string>();
        var actor = new SceneNode("node").AddComponent<Actor>();
        IEnumerator Inner()
        {
            log.Add("inner");
            yield return null;
            log.Add("inner ends");
        }
        IEnumerator Outer()
        {
            // The outer routine goes on only when the inner one has ended, and does so in the same
            // frame.
            yield return actor.StartRoutine(Inner());
            log.Add("outer");
            yield return EndOfFrame.Wait;
            log.Add("end");
            while (true)
            {
                yield return null;
                log.Add("tick");
            }
        }
        // "inner" is logged here already, before a step. The first step then adds "inner ends",
        // "outer" and, at its end, "end".
        actor.StartRoutine(Outer());
        host.Step();
        Assert.Equal(["inner", "inner ends", "outer", "end"], log);
        host.Step();
        actor.Node.SetActive(false);
        // Switching the node on again doesn't bring the routine back, so the third step adds no
        // second "tick" and the count stays at 5.
        actor.Node.SetActive(true);
        host.Step();
        Assert.Equal("tick", log[^1]);
        Assert.Equal(5, log.Count);
    }

    [Fact]
    public void Destroyed_nodes_leave_nothing_behind()
    {
        var references = new List<WeakReference>();
        // The nodes are made in a method of their own, so that no local variable here keeps them
        // alive.
        Make();
        host.Step();
        host.Step();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection takes what was waiting for its finalizer in the first.
        GC.Collect();
        Assert.All(references, reference => Assert.False(reference.IsAlive));

        // If this were inlined, its variables could live on in the test's frame and hold the
        // nodes.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        void Make()
        {
            for (var i = 0; i < 3; i++)
            {
                var node = new SceneNode("node" + i);
                var rect = new SceneNode("rect", true);
                rect.Transform.SetParent(node.Transform);
                var actor = rect.AddComponent<Actor>();
                // This routine never ends by itself, so it would hold its component for good if it
                // weren't dropped with the node.
                actor.StartRoutine(Wait());
                references.AddRange([new(node), new(rect), new(actor), new(EngineObject.Instantiate(node))]);
                EngineObject.Destroy(node);
                // The last reference added is the copy. It's reached only through the weak
                // reference, so no variable is needed for it.
                EngineObject.Destroy((SceneNode)references[^1].Target!);
            }
        }

        static IEnumerator Wait()
        {
            while (true) yield return null;
        }
    }
}
