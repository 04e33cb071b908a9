/*
 * Builds 5,000 named nodes in groups of 50, times frames in which only empty updates run, and then
 * times lookups by name. Run returns 1 if a lookup misses its node. The times are only printed and
 * don't change the result.
 */
namespace Workbench;

/// <summary>Measures a large scene in which nothing happens, and searches for nodes by name.</summary>
[Bench("nodes", "a large scene at rest, and searches by name")]
public static class NodesBench
{
    const int Nodes = 5000, Components = 1000, Searches = 1000;

    sealed class Idle : ScriptComponent
    {
        protected override void OnUpdate() { }
    }

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(new() { Headless = true });
        var names = new string[Nodes];
        var group = new SceneNode("group");
        for (var i = 0; i < Nodes; i++)
        {
            if (i % 50 == 0) group = new SceneNode("group" + i);
            var node = new SceneNode(names[i] = "node" + i);
            node.Transform.SetParent(group.Transform, keepWorld: false);
            // Every fifth node gets the component, as 5000 / 1000 = 5, which makes 1,000 in all.
            if (i % (Nodes / Components) == 0) node.AddComponent<Idle>();
        }
        for (var i = 0; i < BenchLine.Times(2000); i++) host.Step();

        var frame = BenchLine.Milliseconds(2001, () => host.Step());
        BenchLine.Print($"{Nodes} nodes, {Components} empty updates: a frame", frame, "ms", 0.3);
        BenchLine.Print("allocated in it", FrameStats.AllocatedBytes, "bytes", 1);
        var found = 0;
        var search = BenchLine.Milliseconds(21, () =>
        {
            // The step of 7 shares no factor with 5,000, so the searches of one run ask for 1,000
            // different nodes from all over the scene.
            for (var i = 0; i < Searches; i++)
                if (SceneNode.Find(names[i * 7 % Nodes]) != null)
                    found++;
        });
        BenchLine.Print($"{Searches} searches by name", search, "ms", 20);
        return found == Searches * BenchLine.Times(21) ? 0 : 1;
    }
}
