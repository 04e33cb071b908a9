namespace Engine;

/// <summary>A letter of a word and its place, in pixels from the word's start.</summary>
internal readonly record struct PenMark(FontFace Face, GlyphKey Key, float Pen)
{
    /// <summary>The starting value for <see cref="Mix"/>.</summary>
    public const ulong FirstHash = 0xcbf29ce484222325;

    /// <summary>Adds a value to the number of a word, which is the same only for the same letters at the same places.</summary>
    public static ulong Mix(ulong hash, ulong value) => (hash ^ value) * 0x100000001b3 ^ hash >> 29;

    public ulong MixInto(ulong hash)
    {
        hash = Mix(hash, (ulong)Face.Id << 16 | Key.Letter);
        hash = Mix(hash, (ulong)Key.Size << 2 | (Key.Bold ? 1u : 0) | (Key.Italic ? 2u : 0));
        return Mix(hash, (ulong)(long)(Pen * GlyphKey.Steps));
    }
}
