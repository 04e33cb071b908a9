namespace Workbench;

/// <summary>What plays can expect of photos, the ticket machine and the runway's miles.</summary>
static class PhotoValues
{
    /// <summary>The folder of the game's photos, in a run with a data folder of its own.</summary>
    public static string Album => Path.Combine(Application.PersistentFolder, "Pictures", "Tessaly");

    [PlayValue("pictures")]
    public static int Pictures() => Directory.Exists(Album) ? Directory.GetFiles(Album).Length : 0;

    [PlayValue("shared")]
    public static int Shared() => UserRecord.Get(UserRecordType.ShareSnapshot).IntArg;

    /// <summary>The name of the camera that is filming; "off" when none is.</summary>
    [PlayValue("web-cam")]
    public static string WebCam()
    {
        List<Texture> textures = [];
        Texture.AllLoaded(textures);
        return string.Join(" and ", textures.OfType<CameraTexture>().Where(camera => camera.IsPlaying).Select(camera => camera.Name).DefaultIfEmpty("off"));
    }

    [PlayValue("tickets-due")]
    static bool TicketsDue() => GameSystem.FindModule<TicketMachineModule>()?.CanReceiveTicket() == true;

    [PlayValue("miles")]
    static int Miles() => UserRecord.Get(UserRecordType.UseEventTicket).IntArg;

    [PlayValue("tier-waits")]
    static bool TierWaits() => GameSystem.FindModule<RunwayMileage>() is { ExistReward: true };
}
