using Engine;
using Varnok;

namespace Services;

/// <summary>
/// Stands in for a phone's gallery and share sheet. An album is a folder, and sharing sends nothing: it only shows where the file
/// lies. Whoever draws the sheet watches <see cref="Shared"/>.
/// </summary>
/// <param name="findPictures">The folder in which the albums lie.</param>
public sealed class LocalPhotos(Func<string> findPictures) : IPhotoDevice
{
    /// <summary>What the share sheet shows; none while it is closed.</summary>
    public (string File, string? Text)? Shared { get; private set; }

    /// <summary>A path as the player knows it: from the home folder on, where it lies there.</summary>
    public static string Describe(string path)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return home.Length > 1 && path.StartsWith(home + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? "~" + path[home.Length..] : path;
    }

    public PermissionState CheckPermission(PhotoAccess access) => PermissionState.Granted;
    public PermissionState RequestPermission(PhotoAccess access) => PermissionState.Granted;

    /// <summary>Nothing is ever denied here, so there is no such page.</summary>
    public void OpenSettings() { }

    public string DescribeAlbum(string album) => Describe(Path.Combine(findPictures(), album));

    public void SaveImage(byte[] png, string album, string fileName, Action<string> answer)
    {
        var error = "";
        try
        {
            SafeFile.Write(FindFreeName(Path.Combine(findPictures(), album), fileName), png);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            error = problem.Message;
        }
        Application.Post(() => answer(error));
    }

    public void Share(string file, string? text) => Shared = (file, text);
    public void CloseSheet() => Shared = null;

    static string FindFreeName(string folder, string fileName)
    {
        var file = Path.Combine(folder, fileName);
        for (var number = 2; Path.Exists(file); number++)
            file = Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(fileName)}_{number}{Path.GetExtension(fileName)}");
        return file;
    }
}
