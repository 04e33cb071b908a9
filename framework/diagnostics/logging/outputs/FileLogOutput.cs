using System.Globalization;
using System.Text;

namespace Quorin;

/// <summary>Writes lines to a text file, which is overwritten by each start of the program.</summary>
public class FileLogOutput : Logger.IOutput
{
    readonly StreamWriter writer;

    /// <summary>Creates the file; throws when that is impossible.</summary>
    public FileLogOutput(string path, bool immediate)
    {
        (Path, Immediate) = (path, immediate);
        PathEx.AssurePath(path);
        // Allow others to read the file while the game is running.
        writer = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite), new UTF8Encoding(false)) { AutoFlush = immediate };
    }

    public string Path { get; }

    /// <summary>Whether every line is written to the file at once, so that the last one before a crash is not lost.</summary>
    public bool Immediate { get; }
    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new FixedWidthLogFormatter { PrintStacktraceOnException = true };

    public static FileLogOutput Register(string path, bool immediate, bool addTimestampToFilename)
    {
        if (addTimestampToFilename)
        {
            var name = System.IO.Path.GetFileNameWithoutExtension(path) + Time.LocalNow.ToString("yyMMdd_HHmmss", CultureInfo.InvariantCulture);
            path = PathEx.ReplaceFileName(path, name, preserveExtension: true);
        }
        return GameSystem.Logger.AddOutput(new FileLogOutput(path, immediate));
    }

    public void Log(LogEntry entry)
    {
        if (entry.Level < OutputLevel) return;
        writer.Write((Formatter?.Print(entry) ?? entry.Message) + "\n");
    }

    public void Flush() => writer.Flush();

    public void Cleanup() => writer.Dispose();
}
