namespace Varnok;

/// <summary>A permission that the player must give before the game may use the gallery or camera.</summary>
public enum PhotoAccess { Gallery, Camera }

public enum PermissionState { Denied, Granted, ShouldAsk }

/// <summary>What the device offers for pictures: its gallery, its sharing menu, and the permissions for gallery and camera.</summary>
public interface IPhotoDevice
{
    /// <summary>The device, set by the program before the game starts; null when pictures aren't possible.</summary>
    static IPhotoDevice? Current { get; set; }

    PermissionState CheckPermission(PhotoAccess access);

    /// <summary>Lets the system ask the player for a permission, and returns the answer.</summary>
    PermissionState RequestPermission(PhotoAccess access);

    /// <summary>Opens the system's settings, where the player can still give a permission that was denied.</summary>
    void OpenSettings();

    /// <summary>Returns where the pictures of an album are stored, in words for the player.</summary>
    string DescribeAlbum(string album);

    /// <summary>Saves a picture without replacing another. The answer, in a later frame, is an error text or, for success, empty.</summary>
    void SaveImage(byte[] png, string album, string fileName, Action<string> answer);

    /// <param name="text">A text to share with the file; null for none.</param>
    void Share(string file, string? text);
}
