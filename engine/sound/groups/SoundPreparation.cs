using System.Collections.Concurrent;

namespace Engine;

/// <summary>Decodes short clips in the background, one after another, so that they play without delay the first time, too.</summary>
internal static class SoundPreparation
{
    static readonly ConcurrentQueue<SoundSamples> Waiting = [];
    static int running;

    public static void Add(AudioClip clip)
    {
        Waiting.Enqueue(clip.Samples);
        if (Interlocked.Exchange(ref running, 1) == 0) Task.Run(Run);
    }

    static void Run()
    {
        do
        {
            while (Waiting.TryDequeue(out var samples)) samples.WaitFor(int.MaxValue);
            Volatile.Write(ref running, 0);
        }
        while (!Waiting.IsEmpty && Interlocked.Exchange(ref running, 1) == 0);
    }
}
