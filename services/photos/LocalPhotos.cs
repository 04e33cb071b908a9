using Engine;
using Varnok;

namespace Services;

/// <summary>
/// Stands in for a phone's gallery and share sheet. An album is a folder, and sharing sends nothing: the sheet only shows where the file
/// lies. A screen draws it while <see cref="Shared"/> is set.
/// </summary>
/// <param name="findPictures">The folder in which the albums lie.</param>
public sealed class LocalPhotos(Func<string> findPictures) : IPhotoDevice
{
    /// <summary>The picture and words on the share sheet; null while it is closed.</summary>
    public (string File, string? Text)? Shared { get; private set; }

    /// <summary>A path as the player knows it: "~" stands for the home folder.</summary>
    public static string Describe(string path)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return home.Length > 1 && path.StartsWith(home + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? "~" + path[home.Length..] : path;
    }

    public PermissionState CheckPermission(PhotoAccess access) => PermissionState.Granted;
    public PermissionState RequestPermission(PhotoAccess access) => PermissionState.Granted;

    /// <summary>Does nothing: permissions are never denied here, so there is no page to change them.</summary>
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
