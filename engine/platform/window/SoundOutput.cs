using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Plays what the mixer makes, where the machine has a sound device.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>Frames for each pull: a click is heard some 25 ms after it.</summary>
    const int BlockSize = 1024;

    readonly AudioStream stream;

    SoundOutput()
    {
        Raylib.SetAudioStreamBufferSizeDefault(BlockSize);
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        Mixer.IsHeard = true;
    }

    /// <summary>Null without a device; the game goes on in silence.</summary>
    public static SoundOutput? Open()
    {
        // The library looks for a device at great length and tells all about it.
        if (OperatingSystem.IsLinux() && !HasDevice()) return null;
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new() : null;
    }

    public void Dispose()
    {
        Mixer.IsHeard = false;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    static bool HasDevice() => Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var stereo = new Span<float>(buffer, (int)frames * 2);
        try
        {
            Mixer.Mix(stereo);
        }
        catch (Exception exception)
        {
            // Nothing may leave this call: it came from the sound library's own thread.
            stereo.Clear();
            EngineConsole.Exception(exception);
        }
    }
}
