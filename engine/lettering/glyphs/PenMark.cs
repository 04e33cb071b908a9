namespace Engine;

/// <summary>A letter of a word at its place, in pixels from the word's start.</summary>
internal readonly record struct PenMark(FontFace Face, GlyphKey Key, float Pen)
{
    /// <summary>What the number of a word begins with, before anything is mixed in.</summary>
    public const ulong FirstHash = 0xcbf29ce484222325;

    /// <summary>A number for the shape around a word: the same only for the same letters at the same places.</summary>
    public static ulong Mix(ulong hash, ulong value) => (hash ^ value) * 0x100000001b3 ^ hash >> 29;

    public ulong MixInto(ulong hash)
    {
        hash = Mix(hash, (ulong)Face.Id << 16 | Key.Letter);
        hash = Mix(hash, (ulong)Key.Size << 2 | (Key.Bold ? 1u : 0) | (Key.Italic ? 2u : 0));
        return Mix(hash, (ulong)(long)(Pen * GlyphKey.Steps));
    }
}
