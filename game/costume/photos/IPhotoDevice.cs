namespace Varnok;

/// <summary>What the player must allow before the game may use it.</summary>
public enum PhotoAccess { Gallery, Camera }

public enum PermissionState { Denied, Granted, ShouldAsk }

/// <summary>What the device does for pictures: its gallery, its share sheet, and the permissions for gallery and camera.</summary>
public interface IPhotoDevice
{
    /// <summary>The program sets it before the game starts; without one no picture is taken.</summary>
    static IPhotoDevice? Current { get; set; }

    PermissionState CheckPermission(PhotoAccess access);

    /// <summary>Lets the system ask the player, and gives the answer.</summary>
    PermissionState RequestPermission(PhotoAccess access);

    /// <summary>The system's page on which the player can allow what was denied.</summary>
    void OpenSettings();

    /// <summary>Where the pictures of an album lie, in words for the player.</summary>
    string DescribeAlbum(string album);

    /// <summary>Never replaces a picture. The answer comes in a later frame: what went wrong, or an empty text.</summary>
    void SaveImage(byte[] png, string album, string fileName, Action<string> answer);

    /// <param name="text">None: only the file.</param>
    void Share(string file, string? text);
}
