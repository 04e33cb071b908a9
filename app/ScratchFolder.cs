namespace Tessaly;

/// <summary>Empty folders that go when the program ends.</summary>
static class ScratchFolder
{
    public static string Create()
    {
        var folder = Directory.CreateTempSubdirectory("Tessaly-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        };
        return folder;
    }
}
