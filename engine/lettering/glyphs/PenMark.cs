namespace Engine;

/// <summary>A letter of a word at its place, in pixels from the word's start.</summary>
internal readonly record struct PenMark(FontFace Face, GlyphKey Key, float Pen)
{
    /// <summary>A number for the shape around a word: the same only for the same letters at the same places.</summary>
    public static ulong Mix(ulong hash, ulong value) => (hash ^ value) * 0x100000001b3 ^ hash >> 29;

    public ulong MixInto(ulong hash) => Mix(Mix(Mix(hash, (ulong)Face.Id << 16 | Key.Letter), (ulong)Key.Size << 2 | (Key.Bold ? 1u : 0) | (Key.Italic ? 2u : 0)), (ulong)(long)(Pen * 4));
}
