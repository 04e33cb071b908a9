/*
 * Maps a Raylib key to the engine's key code, by arithmetic for runs of neighbouring keys and by a
 * table for the rest.
 */
using Raylib_cs;

namespace Engine;

/// <summary>Translates the window library's keys into the engine's.</summary>
internal static class WindowKeys
{
    /// <summary>
    /// Holds the keys that no range in Of covers. A key added here that lies within one of those
    /// ranges would never be looked up.
    /// </summary>
    static readonly Dictionary<KeyboardKey, KeyCode> special = new()
    {
        [KeyboardKey.Escape] = KeyCode.Escape, [KeyboardKey.Enter] = KeyCode.Return, [KeyboardKey.Tab] = KeyCode.Tab,
        [KeyboardKey.Backspace] = KeyCode.Backspace, [KeyboardKey.Delete] = KeyCode.Delete, [KeyboardKey.Insert] = KeyCode.Insert,
        [KeyboardKey.Right] = KeyCode.Right, [KeyboardKey.Left] = KeyCode.Left, [KeyboardKey.Down] = KeyCode.Down, [KeyboardKey.Up] = KeyCode.Up,
        [KeyboardKey.PageUp] = KeyCode.PageUp, [KeyboardKey.PageDown] = KeyCode.PageDown, [KeyboardKey.Home] = KeyCode.Home, [KeyboardKey.End] = KeyCode.End,
        [KeyboardKey.CapsLock] = KeyCode.CapsLock, [KeyboardKey.ScrollLock] = KeyCode.ScrollLock, [KeyboardKey.NumLock] = KeyCode.NumLock,
        [KeyboardKey.PrintScreen] = KeyCode.PrintScreen, [KeyboardKey.Pause] = KeyCode.Pause, [KeyboardKey.KeyboardMenu] = KeyCode.Menu,
        [KeyboardKey.LeftShift] = KeyCode.LeftShift, [KeyboardKey.RightShift] = KeyCode.RightShift,
        [KeyboardKey.LeftControl] = KeyCode.LeftControl, [KeyboardKey.RightControl] = KeyCode.RightControl,
        [KeyboardKey.LeftAlt] = KeyCode.LeftAlt, [KeyboardKey.RightAlt] = KeyCode.RightAlt,
        [KeyboardKey.LeftSuper] = KeyCode.LeftSuper, [KeyboardKey.RightSuper] = KeyCode.RightSuper,
        [KeyboardKey.KpDecimal] = KeyCode.KeypadPeriod, [KeyboardKey.KpDivide] = KeyCode.KeypadDivide, [KeyboardKey.KpMultiply] = KeyCode.KeypadMultiply,
        [KeyboardKey.KpSubtract] = KeyCode.KeypadMinus, [KeyboardKey.KpAdd] = KeyCode.KeypadPlus, [KeyboardKey.KpEnter] = KeyCode.KeypadEnter,
        [KeyboardKey.KpEqual] = KeyCode.KeypadEquals,
    };

    /// <summary>
    /// The first match wins, so letters must come before the range from Space to Grave, which
    /// contains them. Within a run the distance from its first key is carried over, which needs
    /// both enums to number the run in the same order: C is 2 after A, so it gives KeyCode.A + 2.
    /// Digits and punctuation keep their number, as 5 does with 53. A key that is in neither a
    /// range nor the table gives the KeyCode of value 0 instead of an exception.
    /// </summary>
    public static KeyCode Of(KeyboardKey key) => key switch
    {
        >= KeyboardKey.A and <= KeyboardKey.Z => KeyCode.A + (key - KeyboardKey.A),
        >= KeyboardKey.F1 and <= KeyboardKey.F12 => KeyCode.F1 + (key - KeyboardKey.F1),
        >= KeyboardKey.Kp0 and <= KeyboardKey.Kp9 => KeyCode.Keypad0 + (key - KeyboardKey.Kp0),
        >= KeyboardKey.Space and <= KeyboardKey.Grave => (KeyCode)(int)key,
        _ => special.GetValueOrDefault(key),
    };
}
