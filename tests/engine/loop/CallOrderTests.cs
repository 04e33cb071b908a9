/*
 * Pins down the order in which a frame calls its scripts, from waking to destruction. Three
 * scripts with different run orders write each callback into one shared list, and the test adds a
 * marker before each of its own actions. The joined list is then compared with the whole expected
 * story, so an added, missing or moved call fails.
 */
namespace Engine.Tests.Loop;

public class CallOrderTests
{
    /// <summary>
    /// Static, because the engine calls the scripts and they have no reference to the test. It has
    /// to be cleared before use.
    /// </summary>
    static readonly List<string> calls = [];

    abstract class Teller : ScriptComponent
    {
        protected internal override void OnWake() => Tell("wake");
        protected internal override void OnEnable() => Tell("enable");
        protected internal override void OnStart() => Tell("start");
        protected internal override void OnFixedUpdate() => Tell("fixed");
        protected internal override void OnUpdate() => Tell("update");
        protected internal override void OnLateUpdate() => Tell("late");
        protected internal override void OnDisable() => Tell("disable");
        protected internal override void OnQuit() => Tell("quit");
        protected internal override void OnDestroy() => Tell("destroy");

        protected void Tell(string what) => calls.Add($"{Node.Name}.{what}");
    }

    [RunOrder(-1000)]
    sealed class First : Teller
    {
        protected internal override void OnWake()
        {
            base.OnWake();
            // A routine runs up to its first yield inside StartRoutine. So "a.step" comes between
            // "a.wake" and "a.enable", while Ends, which yields first, says nothing until the end
            // of the frame.
            StartRoutine(Steps());
            StartRoutine(Ends());
        }

        System.Collections.IEnumerator Steps()
        {
            Tell("step");
            while (true)
            {
                yield return null;
                Tell("step");
            }
        }

        System.Collections.IEnumerator Ends()
        {
            while (true)
            {
                yield return EndOfFrame.Wait;
                Tell("end");
            }
        }
    }

    sealed class Plain : Teller;

    [RunOrder(1000)]
    sealed class Last : Teller;

    [Fact]
    public void Callbacks_come_in_the_order_of_the_frame()
    {
        calls.Clear();
        using (var host = new EngineHost(new() { Headless = true }))
        {
            // The scripts are created inactive, in an order that differs from the order in which they run.
            var root = new SceneNode("c", false, null);
            // Last sits on the root and First on the deepest node, so neither the tree nor the
            // order of creation could give a, b, c by chance. Only the run order does.
            root.AddComponent<Last>();
            var plain = new SceneNode("b", false, root);
            plain.AddComponent<Plain>();
            new SceneNode("a", false, root).AddComponent<First>();
            root.Enter(SceneManager.Active);
            calls.Add("| frame 1:");
            // A step of 0.02 seconds holds one fixed update. The last step of 0.01 is too short
            // for one, so frame 3 has no "fixed".
            host.Step(0.02f);
            calls.Add("| off:");
            plain.SetActive(false);
            calls.Add("| frame 2:");
            host.Step(0.02f);
            calls.Add("| on:");
            plain.SetActive(true);
            calls.Add("| frame 3, quits:");
            // Quitting doesn't cut the frame short: the next step still updates everything before
            // "quit" is told.
            Application.Quit(3);
            host.Step(0.01f);
        }
        // Compared after the host is disposed, so the calls made while it shuts down are in the
        // list, too.
        Assert.Equal("""
            a.wake a.step a.enable b.wake b.enable c.wake c.enable
            | frame 1: a.fixed b.fixed c.fixed a.start b.start c.start a.update b.update c.update a.step a.late b.late c.late a.end
            | off: b.disable
            | frame 2: a.fixed c.fixed a.update c.update a.step a.late c.late a.end
            | on: b.enable
            | frame 3, quits: a.update b.update c.update a.step a.late b.late c.late a.end a.quit b.quit c.quit a.disable b.disable c.disable c.destroy b.destroy a.destroy
            """.ReplaceLineEndings(" "), string.Join(' ', calls));
    }
}
