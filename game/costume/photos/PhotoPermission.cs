namespace Varnok;

/// <summary>Asks the player for permission to use the gallery or camera. The system asks only once; later, its settings open.</summary>
public static class PhotoPermission
{
    public static PermissionState Check(PhotoAccess access) => IPhotoDevice.Current?.CheckPermission(access) ?? PermissionState.Denied;

    public static bool IsGranted(PhotoAccess access) => Check(access) == PermissionState.Granted;

    /// <summary>Lets the system ask, without an explanation by the game. Returns true when the player agrees.</summary>
    public static bool Request(PhotoAccess access)
    {
        var answer = IPhotoDevice.Current?.RequestPermission(access);
        BasicStorage.IsCameraPermissionRequested = true;
        StorageModule.Save<BasicStorage>();
        return answer == PermissionState.Granted;
    }

    /// <summary>Explains what the permission is for, and then asks for it. Returns whether the game has it in the end.</summary>
    public static IEnumerator<ChoreReturn<bool>> TryGetPermission(PhotoAccess access)
    {
        if (IsGranted(access)) yield return true;
        var isDenied = Check(access) == PermissionState.Denied;
        var reason = access == PhotoAccess.Gallery
            ? I18N.GetText(isDenied ? "desc_accessLibraryDenied" : "desc_accessLibrary")
            : I18N.GetText(isDenied ? "desc_accessLibraryDenied2" : "desc_accessLibrary2");
        var ok = I18N.GetText(isDenied ? "btn_openAppSetting" : "btn_ok");
        var dialog = ClosableDialog.Show(I18N.GetText("title_accessLibrary"), reason, ok, DialogOptions.AutoClose);
        yield return ChoreReturn.Control(dialog.WaitForClose());
        if (!dialog.IsConfirmed) yield return false;

        yield return ChoreReturn.WaitFor.Update();
        if (!isDenied && !BasicStorage.IsCameraPermissionRequested) yield return Request(access);
        IPhotoDevice.Current?.OpenSettings();
        yield return false;
    }
}
