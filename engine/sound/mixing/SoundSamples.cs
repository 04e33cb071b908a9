using NVorbis;

namespace Engine;

/// <summary>The decoded samples of a clip. A worker fills them from the front, so a song can sound before it is read to its end.</summary>
internal sealed class SoundSamples(string name, byte[] file, SoundFormat format)
{
    short[] data = [];
    int started, available;

    public SoundFormat Format => format;

    /// <summary>How many frames are decoded so far.</summary>
    public int Available => Volatile.Read(ref available);

    public ReadOnlySpan<short> Data => data;

    /// <summary>Begins to decode on another thread; further calls do nothing.</summary>
    public void Start()
    {
        if (Interlocked.Exchange(ref started, 1) == 0) Task.Run(Decode);
    }

    /// <summary>Waits until a frame is decoded. Only for mixing without a sound device, where nobody hears the pause.</summary>
    public void WaitFor(int frame)
    {
        Start();
        var wait = new SpinWait();
        while (Available < Math.Min(frame, format.Frames)) wait.SpinOnce();
    }

    void Decode()
    {
        data = new short[format.Frames * format.Channels];
        try
        {
            if (WaveFile.Read(file) is { } wave) wave.Decode(file, data);
            else DecodeOgg();
        }
        catch (Exception exception)
        {
            EngineConsole.Error($"{name} cannot be decoded: {exception.Message}");
        }
        // Whatever is missing at the end of a damaged file is silence.
        Volatile.Write(ref available, format.Frames);
    }

    void DecodeOgg()
    {
        using var reader = new VorbisReader(new MemoryStream(file), closeOnDispose: true);
        var block = new float[format.Channels * 4096];
        var done = 0;
        while (done < data.Length && reader.ReadSamples(block, 0, Math.Min(block.Length, data.Length - done)) is > 0 and var count)
        {
            for (var i = 0; i < count; i++) data[done + i] = (short)(Math.Clamp(block[i], -1, 1) * short.MaxValue);
            done += count;
            Volatile.Write(ref available, done / format.Channels);
        }
    }
}
