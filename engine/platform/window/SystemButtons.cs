using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Gets each press and release of the mouse straight from Windows or the X server. The window library only keeps the last state of a
/// button, so it loses a tap on a touchpad and any click that falls into one long frame.
/// </summary>
internal static partial class SystemButtons
{
    /// <param name="Number">The button: 1 to 3 for left, middle and right, on an X server 4 and 5 for the wheel up and down.</param>
    /// <param name="Position">The pointer's place in the window, from the top left.</param>
    public readonly record struct Change(int Number, bool IsDown, Vector2 Position);

    static readonly ConcurrentQueue<Change> changes = new();

    /// <summary>Begins to listen on the window that was just opened; false where the window library has to be asked instead.</summary>
    public static bool Listen()
    {
        changes.Clear();
        return OperatingSystem.IsWindows() ? ListenOnWindows() : OperatingSystem.IsLinux() && ListenOnX11();
    }

    public static bool TryTake(out Change change) => changes.TryDequeue(out change);
}
