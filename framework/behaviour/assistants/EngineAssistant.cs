namespace Quorin;

/// <summary>Sets receiver or event name of all assistants on a node at once.</summary>
public static class EngineAssistant
{
    static readonly List<EngineAssistantBase> assistants = [];

    public static bool SetReceiver(Component component, object? receiver) => SetReceiver(component.Node, receiver);

    /// <summary>Sets who receives the messages of the node's assistants and animator states; false when there are none.</summary>
    public static bool SetReceiver(SceneNode node, object? receiver)
    {
        var hasAssistant = ForEach(node, receiver, static (assistant, receiver) => assistant.MessageReceiver = receiver);
        return AnimatorStateAssistant.SetReceiver(node, receiver) || hasAssistant;
    }

    public static object? GetReceiver(Component component) => GetReceiver(component.Node);

    /// <summary>The first receiver that is set on the node; null when there is none.</summary>
    public static object? GetReceiver(SceneNode node)
    {
        object? found = null;
        ForEach(node, 0, (assistant, _) => found ??= assistant.MessageReceiver);
        return found ?? AnimatorStateAssistant.Find(node)?.MessageReceiver;
    }

    public static bool SetEventName(Component component, string name) => SetEventName(component.Node, name);

    /// <summary>Sets the last part of the message filters. Call it right after creating the node, before its assistants start.</summary>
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
