using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Where the processor draws, pictures lie in the program's own memory. The system clears new memory when it is first touched, which takes
/// far longer than to copy a picture there: so some is touched ahead, and what old pictures leave is kept for new ones.
/// </summary>
internal static unsafe partial class PictureMemory
{
    /// <summary>What the pictures of a town, a stage and their screens take.</summary>
    const int Blocks = 16, BlockBytes = 32 << 20;

    public static void Prepare()
    {
        const int trimThreshold = -1, mostMappings = -4, pageBytes = 4096;
        if (SetOption(mostMappings, 0) == 0 || SetOption(trimThreshold, int.MaxValue) == 0) return;
        // Taken on this thread, which draws: others have heaps of their own.
        var blocks = new nint[Blocks];
        foreach (ref var block in blocks.AsSpan()) block = (nint)NativeMemory.Alloc(BlockBytes);
        // Not a task: those read pictures meanwhile.
        new Thread(() =>
        {
            foreach (var block in blocks)
            {
                for (var i = 0; i < BlockBytes; i += pageBytes) ((byte*)block)[i] = 1;
                NativeMemory.Free((void*)block);
            }
        }) { IsBackground = true }.Start();
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
