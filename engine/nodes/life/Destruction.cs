/*
 * Ends the life of nodes, components and assets. Request puts an object in requested, or in later
 * while it has a delay; RunRequests moves the due ones over and hands them to Perform, which can
 * also be called directly. IsDoomed is set before the callbacks of a component or node run and
 * IsDestroyed after them, so in OnDestroy the object doesn't equal null yet.
 */
namespace Engine;

/// <summary>Destroys objects at the end of the frame in which they are due.</summary>
internal static class Destruction
{
    static readonly List<EngineObject> requested = [];
    static readonly List<(EngineObject Object, double Due)> later = [];

    public static void Request(EngineObject? o, float delay)
    {
        if (o is null || o.IsDestroyed) return;
        if (delay > 0)
        {
            // The object isn't doomed while it waits, so a request without delay can still end it
            // sooner. A delay of 2 at clock 10 falls due in the first run at 12 or later.
            later.Add((o, Time.GameClock + delay));
            return;
        }
        if (o.IsDoomed || IsTransform(o)) return;
        o.IsDoomed = true;
        requested.Add(o);
    }

    /// <summary>Carries out all requests that are due, with those that OnDisable and OnDestroy make meanwhile.</summary>
    public static void RunRequests()
    {
        // Runs backwards, so that RemoveAt shifts only entries that were already looked at.
        for (var i = later.Count - 1; i >= 0; i--)
        {
            if (later[i].Due > Time.GameClock) continue;
            var due = later[i].Object;
            later.RemoveAt(i);
            Request(due, 0);
        }
        // Count is read on each pass, so requests that callbacks append are carried out in this
        // same run, before the list is cleared.
        for (var i = 0; i < requested.Count; i++) Perform(requested[i]);
        requested.Clear();
    }

    public static void Perform(EngineObject? o)
    {
        if (o is null || o.IsDestroyed || IsTransform(o)) return;
        if (o is SceneNode node) DestroyTree(node);
        else if (o is Component component) DestroyComponent(component);
        else
        {
            o.IsDestroyed = true;
            o.Release();
        }
    }

    public static void Clear()
    {
        requested.Clear();
        later.Clear();
    }

    static void DestroyComponent(Component component)
    {
        // Must come before Rest, which disables a component on an active node only if it is
        // doomed; otherwise OnDisable would not be called.
        component.IsDoomed = true;
        if (component.Node.ActiveInHierarchy) component.NodeSwitchedOff();
        if (component is ScriptComponent script)
        {
            script.Rest();
            script.BeDestroyed();
        }
        component.IsDestroyed = true;
        component.Node.Components.Remove(component);
        component.Release();
    }

    static void DestroyTree(SceneNode node)
    {
        node.IsDoomed = true;
        node.SwitchOffForGood();
        var nodes = new List<SceneNode>();
        // Repeated, since OnDestroy may still add nodes to the tree that is being destroyed, or take some away.
        for (var someCalled = true; someCalled;)
        {
            // BeDestroyed resets IsWoken, so a script is called once and a pass that finds no
            // woken script ends the loop. That last pass also leaves in nodes the final tree,
            // which is marked below.
            someCalled = false;
            nodes.Clear();
            node.AddTree(nodes);
            foreach (var member in nodes)
                if (member.IsBelow(node))
                    someCalled |= SayGoodbye(member);
        }
        node.Leave();
        foreach (var member in nodes) member.MarkDestroyed();
    }

    static bool SayGoodbye(SceneNode node)
    {
        node.IsGoing = true;
        var someCalled = false;
        for (var i = 0; i < node.Components.Count; i++)
        {
            // A script that never woke gets no OnDestroy.
            if (node.Components[i] is not ScriptComponent { IsWoken: true } script) continue;
            if (script is UIComponent placed) Guard.Call(placed, static c => c.OnRectRemoved());
            script.BeDestroyed();
            someCalled = true;
        }
        return someCalled;
    }

    static bool IsTransform(EngineObject o)
    {
        if (o is not Transform) return false;
        EngineConsole.Error($"{o.Name}: a transform can't be destroyed without its node");
        return true;
    }
}
