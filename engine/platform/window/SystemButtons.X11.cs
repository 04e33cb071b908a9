using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

// The part for an X server: what comes from it passes a converter on its way to the window library, and two of these are ours.
internal static unsafe partial class SystemButtons
{
    const int ButtonPress = 4, ButtonRelease = 5;

    static delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> convert;

    /// <summary>Begins to listen; false when the window is not on an X server.</summary>
    static bool ListenOnX11()
    {
        var display = NativeLibrary.TryLoad("libGL.so.1", out _) ? CurrentDisplay() : 0;
        if (display == 0) return false;
        // Presses and releases are converted by the same function.
        convert = SetConverter(display, ButtonPress, &HearWire);
        SetConverter(display, ButtonRelease, &HearWire);
        return true;
    }

    /// <summary>Notes an event, on whichever thread reads from the server, and passes it on to the window library unchanged.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int HearWire(nint display, nint converted, WireEvent* wire)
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
