/*
 * Finds the samples in a RIFF wave file and turns them into 16-bit ones. Read walks the chunks and
 * gives null for a file it can't use. Decode needs the same bytes again, since the struct holds
 * only offsets into them.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The format of a wave file, and where its samples lie: whole numbers of 8, 16, 24 or 32 bits, or floats.</summary>
internal readonly record struct WaveFile(int Channels, int Rate, int Bits, bool IsFloat, int Start, int Length)
{
    public int Frames => Length / (Channels * Bits / 8);

    public static WaveFile? Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8)) return null;
        var wave = default(WaveFile);
        for (var at = 12; at + 8 <= file.Length;)
        {
            // A size that goes beyond the file is cut to what is left, so a file that breaks off
            // still gives its samples.
            var size = (int)Math.Min(MemoryMarshal.Read<uint>(file[(at + 4)..]), (uint)(file.Length - at - 8));
            var body = file.Slice(at + 8, size);
            // This sets Start back to 0, so the data chunk must come after the format or the file
            // is refused.
            if (file[at..].StartsWith("fmt "u8) && size >= 16)
                wave = new(MemoryMarshal.Read<short>(body[2..]), MemoryMarshal.Read<int>(body[4..]), MemoryMarshal.Read<short>(body[14..]), MemoryMarshal.Read<short>(body) == 3, 0, 0);
            else if (file[at..].StartsWith("data"u8))
                wave = wave with { Start = at + 8, Length = size };
            // Chunks begin at even offsets: one of 5 bytes is followed by a byte of padding.
            at += 8 + size + (size & 1);
        }
        return wave is { Channels: 1 or 2, Rate: > 0, Bits: 8 or 16 or 24 or 32, Start: > 0 } ? wave : null;
    }

    public void Decode(ReadOnlySpan<byte> file, Span<short> into)
    {
        var width = Bits / 8;
        for (var i = 0; i < into.Length; i++)
        {
            var sample = file.Slice(Start + i * width, width);
            // Single bytes are unsigned with silence at 128: 0 becomes -32768 and 255 becomes
            // 32512. Of 24 or 32 bits only the upper two bytes are kept.
            into[i] = IsFloat ? (short)(Math.Clamp(MemoryMarshal.Read<float>(sample), -1, 1) * short.MaxValue)
                : Bits == 8 ? (short)(sample[0] - 128 << 8)
                : MemoryMarshal.Read<short>(sample[(width - 2)..]);
        }
    }
}
