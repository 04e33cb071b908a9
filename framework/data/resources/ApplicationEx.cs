namespace Quorin;

/// <summary>Tells how and where the program is running.</summary>
public static class ApplicationEx
{
    static readonly string[] arguments = Environment.GetCommandLineArgs();

    /// <summary>True in an editor that is not playing the game.</summary>
    public static bool IsEditingMode => Application.IsEditor && !Application.IsPlaying;
    public static bool IsInternetReachable => Application.Network != Reachability.None;

    /// <summary>Whether the program was started with "-nographics".</summary>
    public static bool IsHeadless { get; } = Environment.CommandLine.Contains(" -nographics", StringComparison.Ordinal);
    public static bool IsBatchMode { get; } = arguments.Contains("-batchmode", StringComparer.OrdinalIgnoreCase);

    /// <summary>The folder of the saves.</summary>
    public static string PersistentDataPath => Application.PersistentFolder;

    /// <summary>All folders that can hold saves. A desktop has only one.</summary>
    public static List<string> PersistentDataPaths => [PersistentDataPath];

    /// <summary>Whether files can be created in a folder. If it does not exist, it is created first.</summary>
    internal static bool IsWritable(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            using var probe = new FileStream(Path.Combine(folder, Path.GetRandomFileName()), FileMode.CreateNew, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
