namespace Tessaly;

/// <summary>Creates empty folders that are deleted when the program ends.</summary>
static class ScratchFolder
{
    public static string Create()
    {
        var folder = Directory.CreateTempSubdirectory("Tessaly-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // Some thread still has a file open. The program ends well all the same, and the system deletes such folders in time.
            }
        };
        return folder;
    }
}
