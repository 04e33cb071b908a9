using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Gets each press and release of the mouse straight from the X server. The window library only keeps the last state of a button,
/// so it loses a tap on a touchpad and any click that falls into one long frame.
/// </summary>
internal static unsafe partial class X11Buttons
{
    const int ButtonPress = 4, ButtonRelease = 5;

    /// <param name="Number">The button: 1 to 3 for left, middle and right, 4 and 5 for the wheel up and down.</param>
    /// <param name="Position">The pointer's place in the window, from the top left.</param>
    public readonly record struct Change(int Number, bool IsDown, Vector2 Position);

    static readonly ConcurrentQueue<Change> changes = new();
    static delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> convert;

    /// <summary>Begins to listen on the window that was just opened; false when it is not on an X server.</summary>
    public static bool Listen()
    {
        var display = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libGL.so.1", out _) ? CurrentDisplay() : 0;
        if (display == 0) return false;
        changes.Clear();
        // Presses and releases are converted by the same function.
        convert = SetConverter(display, ButtonPress, &Hear);
        SetConverter(display, ButtonRelease, &Hear);
        return true;
    }

    public static bool TryTake(out Change change) => changes.TryDequeue(out change);

    /// <summary>Notes an event, on whichever thread reads from the server, and passes it on to the window library unchanged.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(nint display, nint converted, WireEvent* wire)
    {
        changes.Enqueue(new(wire->Button, (wire->Kind & 0x7f) == ButtonPress, new(wire->X, wire->Y)));
        return convert(display, converted, wire);
    }

    [StructLayout(LayoutKind.Explicit, Size = 32)]
    struct WireEvent
    {
        [FieldOffset(0)] public byte Kind;
        [FieldOffset(1)] public byte Button;
        [FieldOffset(24)] public short X;
        [FieldOffset(26)] public short Y;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> SetConverter(
        nint display, int kind, delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> converter);
}
