using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The channels, rate and length of a sound file. They are read quickly, without decoding the sound.</summary>
internal readonly record struct SoundFormat(int Channels, int Rate, int Frames)
{
    /// <summary>Reads the format; null when the file is neither Ogg Vorbis nor wave.</summary>
    public static SoundFormat? Read(ReadOnlySpan<byte> file) =>
        WaveFile.Read(file) is { } wave ? new(wave.Channels, wave.Rate, wave.Frames) : ReadOgg(file);

    /// <summary>Reads the format of an Ogg file: channels and rate from its first page, the number of samples from its last.</summary>
    static SoundFormat? ReadOgg(ReadOnlySpan<byte> file)
    {
        if (file.Length < 58 || !file.StartsWith("OggS"u8)) return null;
        var packet = file[(27 + file[26])..];
        if (packet.Length < 16 || !packet.StartsWith("\u0001vorbis"u8)) return null;
        var lastPage = file[file.LastIndexOf("OggS"u8)..];
        var (channels, rate) = (packet[11], MemoryMarshal.Read<int>(packet[12..]));
        if (lastPage.Length < 14 || channels is not (1 or 2) || rate <= 0) return null;
        var frames = MemoryMarshal.Read<long>(lastPage[6..]);
        return frames is >= 0 and < int.MaxValue / 4 ? new(channels, rate, (int)frames) : null;
    }
}
