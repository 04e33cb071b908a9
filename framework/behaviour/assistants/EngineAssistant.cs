namespace Quorin;

/// <summary>All assistants of a node at once.</summary>
public static class EngineAssistant
{
    static readonly List<EngineAssistantBase> assistants = [];

    public static bool SetReceiver(Component component, object? receiver) => SetReceiver(component.Node, receiver);

    /// <summary>Also for the states of the node's animator. False when there is nobody to tell.</summary>
    public static bool SetReceiver(SceneNode node, object? receiver)
    {
        var hasAssistant = ForEach(node, receiver, static (assistant, receiver) => assistant.MessageReceiver = receiver);
        return AnimatorStateAssistant.SetReceiver(node, receiver) || hasAssistant;
    }

    public static object? GetReceiver(Component component) => GetReceiver(component.Node);

    /// <summary>The first one that is set.</summary>
    public static object? GetReceiver(SceneNode node)
    {
        object? found = null;
        ForEach(node, 0, (assistant, _) => found ??= assistant.MessageReceiver);
        return found ?? AnimatorStateAssistant.Find(node)?.MessageReceiver;
    }

    public static bool SetEventName(Component component, string name) => SetEventName(component.Node, name);

    /// <summary>Right after the node was made: the filter is built when its assistants start.</summary>
    public static bool SetEventName(SceneNode node, string name) => ForEach(node, name, static (assistant, name) => assistant.EventName = name);

    static bool ForEach<T>(SceneNode node, T value, Action<EngineAssistantBase, T> action)
    {
        node.GetComponents(assistants);
        foreach (var assistant in assistants) action(assistant, value);
        var isAny = assistants.Count > 0;
        assistants.Clear();
        return isAny;
    }
}
