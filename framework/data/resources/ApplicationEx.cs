namespace Quorin;

/// <summary>Questions about the running program.</summary>
public static class ApplicationEx
{
    static readonly string[] arguments = Environment.GetCommandLineArgs();

    /// <summary>Inside an editor that is not playing.</summary>
    public static bool IsEditingMode => Application.IsEditor && !Application.IsPlaying;
    public static bool IsInternetReachable => Application.Network != Reachability.None;

    /// <summary>Started with "-nographics".</summary>
    public static bool IsHeadless { get; } = Environment.CommandLine.Contains(" -nographics", StringComparison.Ordinal);
    public static bool IsBatchMode { get; } = arguments.Contains("-batchmode", StringComparer.OrdinalIgnoreCase);

    /// <summary>Where saves go.</summary>
    public static string PersistentDataPath => Application.PersistentFolder;

    /// <summary>A desktop has only the one.</summary>
    public static List<string> PersistentDataPaths => [PersistentDataPath];

    /// <summary>Whether files can be made there; a missing folder is made first.</summary>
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
