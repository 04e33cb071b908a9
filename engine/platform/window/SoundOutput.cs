using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Plays the mixer's stream through a sound server or a sound card.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>How much sound a server keeps ahead: it bridges stalls of the mixer, but delays every click by as much.</summary>
    const string ServerMilliseconds = "60";

    /// <summary>The priority of the sound thread, the same that sound servers give themselves.</summary>
    const int Urgent = -11;

    /// <summary>The library plays the middle more quietly than the sides.</summary>
    const float MiddleVolume = 0.6875f;

    /// <summary>After how many seconds without a call the effects of that time are dropped.</summary>
    const float LongestStall = 0.5f;

    /// <summary>How many seconds an output has to wake after it is opened, as headphones without a cable can take more than one.</summary>
    const int SecondsToWake = 2;

    /// <summary>How many milliseconds the library may take to close.</summary>
    const int LongestClosing = 1000;

    [ThreadStatic] static bool isThreadRaised;

    /// <summary>From when on a stall counts: since the last call, but not before the output has had its time to wake.</summary>
    static long stallsFrom;

    readonly AudioStream stream;

    SoundOutput()
    {
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleVolume);
        stallsFrom = Stopwatch.GetTimestamp() + SecondsToWake * Stopwatch.Frequency;
        Raylib.PlayAudioStream(stream);
        Mixer.IsHeard = true;
    }

    /// <summary>Opens the sound output; null when there is none, and the game goes on in silence.</summary>
    public static SoundOutput? Open()
    {
        if (OperatingSystem.IsLinux()) PrepareLinux();
        using var messages = WindowMessages.Collect(withChatter: true);
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return null;
        // When nothing else works, the library plays into nothing, and only its messages tell.
        if (!messages.Text.Contains("| Null", StringComparison.Ordinal)) return new();
        Raylib.CloseAudioDevice();
        return null;
    }

    public void Dispose()
    {
        Mixer.IsHeard = false;
        // The library waits until the server has taken all sound: for ever, when the server or its last device is gone.
        var closing = new Thread(Close) { IsBackground = true };
        closing.Start();
        closing.Join(LongestClosing);
    }

    void Close()
    {
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    static void PrepareLinux()
    {
        // The library has no setting for its buffer, but the sound server's
        // client reads this variable. A value that the player has set stays.
        _ = SetNativeVariable("PULSE_LATENCY_MSEC", ServerMilliseconds, overwrite: 0);
        // Without a sound card, ALSA would write a dozen lines to the terminal.
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa) && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&SayNothing);
    }

    /// <summary>Sets a variable of the environment for native libraries, as they don't see what .NET sets.</summary>
    [DllImport("libc", EntryPoint = "setenv", BestFitMapping = false)]
    static extern int SetNativeVariable([MarshalAs(UnmanagedType.LPUTF8Str)] string name, [MarshalAs(UnmanagedType.LPUTF8Str)] string value, int overwrite);

    /// <summary>Gives the calling thread priority over drawing and other programs, where the system allows it.</summary>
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
            if (Stopwatch.GetElapsedTime(stallsFrom).TotalSeconds > LongestStall) Mixer.DropMissed();
            stallsFrom = Math.Max(stallsFrom, Stopwatch.GetTimestamp());
            Mixer.Mix(stereo);
        }
        catch (Exception exception)
        {
            // No exception may leave this call, as it came from the sound library's own thread.
            stereo.Clear();
            EngineConsole.Exception(exception);
        }
    }
}
