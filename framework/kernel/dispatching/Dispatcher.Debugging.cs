using System.Diagnostics;

namespace Quorin;

public sealed partial class Dispatcher
{
    /// <summary>Told at each <see cref="DebugPushStack"/> which messages are under way, the outermost first.</summary>
    public Action<List<Item>>? DispatchHook;

    List<Item>? messageStack;
    int accessThreadId;

    public readonly record struct Item(object? Receiver, MessageCore Message);

    /// <summary>To be put around a dispatch while hunting a chain of messages; the dispatcher keeps no stack by itself.</summary>
    public void DebugPushStack(object? receiver, MessageCore msg)
    {
        (messageStack ??= []).Add(new Item(receiver, msg));
        DispatchHook?.Invoke(messageStack);
    }

    public void DebugPopStack() => messageStack?.RemoveLast();

    /// <summary>The thread that registers the first handler owns the dispatcher.</summary>
    [Conditional("DEBUG")]
    public void DebugCheckThreadAcess()
    {
        var caller = Environment.CurrentManagedThreadId;
        if (accessThreadId == 0) accessThreadId = caller;
        if (accessThreadId != caller)
            throw new InvalidOperationException($"Multiple threads accessed same dispatcher: {accessThreadId} / {caller}");
    }

    /// <summary>A cord is built on one thread and runs on another.</summary>
    internal void DebugTakeOver() => accessThreadId = Environment.CurrentManagedThreadId;

    public static void DebugPrintRegistration(DispatcherRegistry.HandlerInfo info)
    {
        if (info.Attribute.Desc.Debug)
            EngineConsole.Info($"Dispatcher.RegisterMethods(): Registered: {info.MethodInfo.DumpString()} / {info.Attribute.Desc.Priority}");
    }

    void DebugCleanup() => (DispatchHook, messageStack, accessThreadId) = (null, null, 0);
}
