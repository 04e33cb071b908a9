/*
 * Builds small random trees, steps the engine and compares each scene with the rules of a sound
 * tree after each frame. Meddle makes one random change, and the Meddler on each node calls it
 * from its callbacks, so changes happen in the middle of other changes. Make adds the nodes, and
 * Check walks the result from the roots down. All chance comes from one static generator, seeded
 * anew for each host, so a reported seed can be run again.
 */
using System.Collections;

namespace Engine.Tests.Nodes;

/// <summary>Tests that the tree stays consistent while nodes are changed at random, mostly from their own callbacks.</summary>
public class RandomLifeTests
{
    static Random random = new(0);
    /// <summary>
    /// How many calls of Meddle are under way inside each other. It has to be 0 when a run begins.
    /// </summary>
    static int depth;

    /// <summary>
    /// The numbers say how seldom a callback acts: an update makes a change about once in 12 times.
    /// </summary>
    sealed class Meddler : ScriptComponent
    {
        protected internal override void OnWake() => Meddle(4);
        protected internal override void OnEnable() => Meddle(4);
        protected internal override void OnStart() => Meddle(4);
        protected internal override void OnUpdate() => Meddle(12);
        protected internal override void OnDisable() => Meddle(4);
        protected internal override void OnDestroy() => Meddle(8);
        protected internal override void OnBeforeParentChange() => Meddle(8);
        protected internal override void OnParentChanged() => Meddle(6);
        protected internal override void OnChildrenChanged() => Meddle(8);

        /// <summary>
        /// The finally block runs after the last step, or when the iterator is disposed halfway, so
        /// the tree can also change while a routine is ending.
        /// </summary>
        public IEnumerator Steps()
        {
            try
            {
                yield return null;
                Meddle(2);
                yield return EndOfFrame.Wait;
                Meddle(2);
            }
            finally
            {
                Meddle(3);
            }
        }
    }

    [Fact]
    public void A_tree_that_changes_under_its_own_callbacks_stays_whole()
    {
        var failures = new List<string>();
        void Listen(string text, string stack, LineKind kind)
        {
            // The stack is kept with the text, because the change that failed may lie several
            // callbacks deep.
            if (kind == LineKind.Exception) failures.Add(text + stack);
        }

        EngineConsole.LineWritten += Listen;
        // Ends with the first seed that fails, so the report isn't flooded by later ones.
        for (var seed = 0; seed < 300 && failures.Count == 0; seed++)
        {
            using var host = new EngineHost(new() { Headless = true });
            (random, depth) = (new(seed), 0);
            for (var i = 0; i < 12; i++) Make(null);
            for (var frame = 0; frame < 40; frame++)
            {
                // With 1 the draw is always 0, so each of these calls gets past it, and a frame
                // begins with up to four changes from outside the callbacks.
                for (var i = 0; i < 4; i++) Meddle(1);
                host.Step();
                foreach (var scene in SceneManager.All)
                    for (var i = 0; i < scene.Roots.Count; i++)
                        Check(scene.Roots[i], null, i, $"seed {seed}, frame {frame}", failures);
            }
        }
        EngineConsole.LineWritten -= Listen;
        Assert.Empty(failures);
    }

    static void Check(SceneNode node, SceneNode? parent, int index, string when, List<string> failures)
    {
        // The node will be destroyed after this frame, so its state doesn't matter any more.
        if (node.IsDoomed) return;
        // A root has no parent and is on if it's active itself. Any other node also needs a parent
        // that is on.
        var isOn = node.ActiveSelf && parent is not { ActiveInHierarchy: false };
        // Links must agree in both directions: the node knows its parent, and its index is its
        // place in the parent's list. It has a name entry only while it's on.
        var isWhole = !node.IsDestroyed && ReferenceEquals(node.ParentNode, parent) && node.SiblingIndex == index
            && node.ActiveInHierarchy == isOn && node.NameEntry is not null == isOn;
        // A script is live exactly if its node is on and it's enabled. On a node that is on, even
        // a disabled script must have been woken. On one that is off, either is fine.
        foreach (var component in node.Components)
            if (component is ScriptComponent script)
                isWhole &= script.IsLive == (isOn && script.Enabled) && (script.IsWoken || !isOn);
        if (!isWhole) failures.Add($"{when}: {node.Name} is torn");
        for (var i = 0; i < node.ChildCount; i++) Check(node.ChildList[i], node, i, when, failures);
    }

    static SceneNode Make(SceneNode? parent)
    {
        // With only 50 names, several nodes often share one, which puts the search by name to the
        // test as well.
        var node = new SceneNode($"n{random.Next(50)}", random.Next(3) == 0);
        if (parent is not null) node.Transform.SetParent(parent.Transform, random.Next(2) == 0);
        node.AddComponent<Meddler>();
        if (random.Next(3) == 0) node.AddComponent<Image>();
        if (random.Next(5) == 0) node.AddComponent<Canvas>();
        if (random.Next(5) == 0) node.AddComponent<VerticalLayout>();
        return node;
    }

    /// <summary>Does something with random nodes, on average once in this many calls.</summary>
    static void Meddle(int seldom)
    {
        // Changes set off callbacks that make more changes. At most four calls run inside each
        // other, which keeps a chain from growing without end.
        if (depth > 3 || random.Next(seldom) != 0) return;
        var all = new List<SceneNode>();
        SceneNode.AllInMemory(all);
        if (all.Count == 0) return;
        depth++;
        // Both may be the same node, or one may already be doomed.
        var (node, other) = (all[random.Next(all.Count)], all[random.Next(all.Count)]);
        // A case whose condition fails does nothing. Number 4, for example, destroys at once in
        // only one of three draws.
        switch (random.Next(11))
        {
            case 0 or 1: node.SetActive(!node.ActiveSelf); break;
            // A node mustn't move below its own descendant, as the tree would become a circle.
            case 2 when !other.Transform.IsChildOf(node.Transform): node.Transform.SetParent(random.Next(4) == 0 ? null : other.Transform, random.Next(2) == 0); break;
            // The Meddler may have been destroyed earlier, so Destroy is sometimes given null.
            case 3: EngineObject.Destroy(random.Next(2) == 0 ? node : node.GetComponent<Meddler>()); break;
            case 4 when random.Next(3) == 0: EngineObject.DestroyNow(node); break;
            case 5 or 6: Make(node); break;
            // Copying a node copies all below it, so without a limit the trees could grow very
            // fast.
            case 7 when all.Count < 300: EngineObject.Instantiate(node, random.Next(2) == 0 ? other.Transform : null, random.Next(2) == 0); break;
            case 8 when node.GetComponent<Meddler>() is { } component: component.Enabled = !component.Enabled; break;
            case 9: node.Transform.SiblingIndex = random.Next(5); break;
            case 10 when node is { ActiveInHierarchy: true } && node.GetComponent<Meddler>() is { } component: component.StartRoutine(component.Steps()); break;
        }
        depth--;
    }
}
