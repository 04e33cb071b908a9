using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Plays what the mixer makes, through a sound server or a sound card.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>How much a sound server keeps ahead: a longer stall of the mixer is a gap, and every click is heard that much later.</summary>
    const string ServerMilliseconds = "40";

    /// <summary>The niceness that sound servers give themselves.</summary>
    const int Urgent = -11;

    [ThreadStatic] static bool isThreadRaised;

    readonly AudioStream stream;

    SoundOutput()
    {
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        Mixer.IsHeard = true;
    }

    /// <summary>Null when there is no output; the game goes on in silence.</summary>
    public static SoundOutput? Open()
    {
        if (OperatingSystem.IsLinux()) PrepareLinux();
        using var messages = WindowMessages.Collect(withChatter: true);
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return null;
        // As its last resort the library plays into nothing, and only its chatter tells.
        if (!messages.Text.Contains("| Null", StringComparison.Ordinal)) return new();
        Raylib.CloseAudioDevice();
        return null;
    }

    public void Dispose()
    {
        Mixer.IsHeard = false;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    static void PrepareLinux()
    {
        // The library has no setting for its buffer, but the server's client reads this. A player's own value stays.
        _ = SetNativeVariable("PULSE_LATENCY_MSEC", ServerMilliseconds, overwrite: 0);
        // Without a card ALSA writes a dozen lines to the terminal.
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa) && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&SayNothing);
    }

    /// <summary>What .NET sets in the environment, native libraries do not see.</summary>
    [DllImport("libc", EntryPoint = "setenv", BestFitMapping = false)]
    static extern int SetNativeVariable([MarshalAs(UnmanagedType.LPUTF8Str)] string name, [MarshalAs(UnmanagedType.LPUTF8Str)] string value, int overwrite);

    /// <summary>Lets the calling thread go before drawing and other programs. Where the system does not allow it, nothing changes.</summary>
    static void RaiseThread()
    {
        isThreadRaised = true;
        if (OperatingSystem.IsLinux()) _ = SetNiceness(which: 0, who: 0, Urgent);
    }

    [DllImport("libc", EntryPoint = "setpriority")]
    static extern int SetNiceness(int which, int who, int niceness);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void SayNothing() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var stereo = new Span<float>(buffer, (int)frames * 2);
        try
        {
            if (!isThreadRaised) RaiseThread();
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
