using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

// The part for Windows: a hook sees each message before the window library does.
internal static unsafe partial class SystemButtons
{
    const int MessagesOfThread = 3;
    const nint Removed = 1;

    /// <summary>The numbers of the messages for a press of the left, middle and right button; the release has the next number.</summary>
    static readonly uint[] presses = [0x201, 0x207, 0x204];

    // The window's messages come to the thread that has opened it, which is this one.
    static bool ListenOnWindows() => SetHook(MessagesOfThread, &HearMessage, module: 0, CurrentThread()) != 0;

    /// <summary>Notes presses and releases, and passes every message on.</summary>
    [UnmanagedCallersOnly]
    static nint HearMessage(int code, nint removal, Message* message)
    {
        // A program can look at a message and take it later: it counts when it is taken.
        if (code >= 0 && removal == Removed)
            for (var i = 0; i < presses.Length; i++)
                if (message->Kind - presses[i] is 0 or 1)
                    changes.Enqueue(new(i + 1, message->Kind == presses[i], new(message->X, message->Y)));
        return PassOn(hook: 0, code, removal, message);
    }

    [StructLayout(LayoutKind.Explicit, Size = 48)]
    struct Message
    {
        [FieldOffset(8)] public uint Kind;
        [FieldOffset(24)] public short X;
        [FieldOffset(26)] public short Y;
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowsHookExW")]
    private static partial nint SetHook(int kind, delegate* unmanaged<int, nint, Message*, nint> hook, nint module, uint thread);

    [LibraryImport("user32.dll", EntryPoint = "CallNextHookEx")]
    private static partial nint PassOn(nint hook, int code, nint removal, Message* message);

    [LibraryImport("kernel32.dll", EntryPoint = "GetCurrentThreadId")]
    private static partial uint CurrentThread();
}
