using System.Reflection;

namespace Tessaly;

/// <summary>Connects the game with the platform, the server and the other services around it.</summary>
static class Game
{
    const string TESTER_FOLDER = "artifacts/scouter";

    public static IEnumerable<Assembly> Assemblies =>
        [typeof(Quorin.FrameworkAssembly).Assembly, typeof(Varnok.GameAssembly).Assembly, typeof(Game).Assembly];

    /// <summary>Makes the settings of a run. Runs without a player get saves of their own, unless --data says otherwise.</summary>
    public static HostOptions Options(Arguments arguments, bool hasPlayer)
    {
        var options = arguments.ToHostOptions();
        var isTester = Varnok.ScouterCommandLine.AsksForRun(options.CommandLine);
        var isAtHome = hasPlayer && !isTester && options.PersistentFolder.Length == 0;
        if (options.PersistentFolder.Length == 0)
            options.PersistentFolder = isTester ? TESTER_FOLDER : hasPlayer ? PlayersFolder(options) : ScratchFolder.Create();
        if (hasPlayer) options.Language = null;
        options.ExpectsSound = hasPlayer;
        options.Assemblies.AddRange(Assemblies);
        Application.GameAssembly = typeof(Varnok.GameAssembly).Assembly;
        var platform = new Services.LocalPlatform(options.FindPersistentFolder, ServerLink.TellOfDamage);
        Varnok.Lusk.Platform = platform;
        AdMobModule.Network = platform.Ads;
        Varnok.ITrackingService.Current = new Services.TrackingLog(options.FindPersistentFolder);
        var photos = new Services.LocalPhotos(() => PicturesFolder(options, isAtHome));
        Varnok.IPhotoDevice.Current = photos;
        Device.CameraDriver = new Services.PretendCameras();
        Varnok.VarnokBootstrap.OutsideModules = () => isTester ? [] :
        [
            new ServerLink(),
            new ContentLink(),
            new OutsideScreens(platform, photos),
            new ReminderLink(platform.Reminders, tellsDesktop: hasPlayer),
        ];
        return options;
    }

    /// <summary>The folder for photos: the user's pictures, or one below the saves when these are not at their usual place.</summary>
    static string PicturesFolder(HostOptions options, bool isAtHome) =>
        isAtHome && Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } pictures
            ? pictures
            : Path.Combine(options.FindPersistentFolder(), "Pictures");

    /// <summary>
    /// The folder of the player's saves. Each server, and the developer's game, has one of its own, since saves that meet another server
    /// are wiped, and developers reset theirs.
    /// </summary>
    static string PlayersFolder(HostOptions options)
    {
        var folder = options.FindPersistentFolder();
        if (options.Config.GetValueOrDefault("Variant") == "Dev") folder = Path.Combine(folder, "Dev");
        if (options.Config.GetValueOrDefault("ServerIp") is not { Length: > 0 } server) return folder;
        return Path.Combine(folder, "Servers", string.Concat(server.Select(letter => char.IsAsciiLetterOrDigit(letter) ? letter : '-')));
    }
}
