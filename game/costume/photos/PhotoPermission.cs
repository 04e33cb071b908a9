namespace Varnok;

/// <summary>Gets the player's leave to use gallery or camera. The system asks only once, for either; later the way leads to its settings.</summary>
public static class PhotoPermission
{
    public static PermissionState Check(PhotoAccess access) => IPhotoDevice.Current?.CheckPermission(access) ?? PermissionState.Denied;

    public static bool IsGranted(PhotoAccess access) => Check(access) == PermissionState.Granted;

    /// <summary>Lets the system ask, without a word of the game's. True when it is granted.</summary>
    public static bool Request(PhotoAccess access)
    {
        var answer = IPhotoDevice.Current?.RequestPermission(access);
        BasicStorage.IsCameraPermissionRequested = true;
        StorageModule.Save<BasicStorage>();
        return answer == PermissionState.Granted;
    }

    /// <summary>Explains first what the permission is for. True when it is granted in the end.</summary>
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
