using System.Diagnostics;

namespace Quorin;

public sealed partial class Dispatcher
{
    /// <summary>Called by each <see cref="DebugPushStack"/> with all messages that are being sent, the outermost first.</summary>
    public Action<List<Item>>? DispatchHook;

    List<Item>? messageStack;
    int accessThreadId;

    public readonly record struct Item(object? Receiver, MessageCore Message);

    /// <summary>For debugging a chain of messages: call this before a dispatch and <see cref="DebugPopStack"/> after it.</summary>
    public void DebugPushStack(object? receiver, MessageCore msg)
    {
        (messageStack ??= []).Add(new Item(receiver, msg));
        DispatchHook?.Invoke(messageStack);
    }

    public void DebugPopStack() => messageStack?.RemoveLast();

    /// <summary>Throws when the dispatcher is used by another thread than the one that used it first.</summary>
    [Conditional("DEBUG")]
    public void DebugCheckThreadAcess()
    {
        var caller = Environment.CurrentManagedThreadId;
        if (accessThreadId == 0) accessThreadId = caller;
        if (accessThreadId != caller)
            throw new InvalidOperationException($"Multiple threads accessed same dispatcher: {accessThreadId} / {caller}");
    }

    /// <summary>Makes the calling thread the dispatcher's owner, because a cord is created on one thread and runs on another.</summary>
    internal void DebugTakeOver() => accessThreadId = Environment.CurrentManagedThreadId;

    public static void DebugPrintRegistration(DispatcherRegistry.HandlerInfo info)
    {
        if (info.Attribute.Desc.Debug)
            EngineConsole.Info($"Dispatcher.RegisterMethods(): Registered: {info.MethodInfo.DumpString()} / {info.Attribute.Desc.Priority}");
    }

    void DebugCleanup() => (DispatchHook, messageStack, accessThreadId) = (null, null, 0);
}
