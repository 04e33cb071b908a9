using System.Net.Sockets;
using Services;
using TindralServerEngine;
using Varnok;

namespace Tessaly;

/// <summary>
/// Connects the game with its server: the one that "ServerIp" in the configuration names, with the key in "ServerKeyFile", or else one
/// that runs inside this program.
/// </summary>
sealed class ServerLink : Module
{
    /// <summary>The name by which saves know the server. It must never change, or the saves would be wiped.</summary>
    const string SERVER_NAME = "Embedded";

    bool isStarted;
    Task<bool>? opening;

    /// <summary>The data folder of a server that runs by itself, when none was named.</summary>
    public static string LoneFolder => Path.Combine(new HostOptions().FindPersistentFolder(), "Alone");

    /// <summary>The server inside this program; null when the game uses another one.</summary>
    public GameServer? Server { get; private set; }

    public static void TellOfDamage() => new TroubleModule.Report { TextId = "desc_accountDamaged" }.Dispatch();

    // This module is registered first, so that it is removed last. In its first frame the tables are loaded.
    public override void Update()
    {
        if (!isStarted) Start();
        if (opening is { IsCompleted: true }) Report(opening);
    }

    public override void OnUnregistering() => Server?.Dispose();

    void Start()
    {
        isStarted = true;
        try
        {
            GameSystem.FindModule<TSEModule>()!.Cipher = GameSystem.Config["ServerIp"] is { Length: > 0 }
                ? KeyFile.Read(GameSystem.Config["ServerKeyFile"] ?? KeyFile.PathIn(LoneFolder))
                : StartEmbedded();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or SocketException)
        {
            LogSystem.Error("The game has no server: " + problem.Message);
        }
    }

    FrameCipher StartEmbedded()
    {
        var tables = ServerTables.FromGameDB(Warn);
        if (GameSystem.IsConfigOn(EventCalendar.NO_EVENTS)) tables = tables with { Events = (_, _) => [] };
        if (GameSystem.IsConfigOn(OfferTable.NO_OFFERS)) tables = tables with { SpecialOffers = (_, _) => [] };
        if (GameSystem.Config.Get(EventCalendar.ONLY_EVENTS) is { Length: > 0 } types) tables = tables.WithEventsOf(types.Split(','));
        if (GameSystem.IsConfigOn(GameMail.NO_MAIL)) tables = tables with { GameMails = [] };
        var accounts = new AccountSettings(Application.PersistentFolder, SERVER_NAME, tables, () => Time.UtcNow, Log)
        {
            Uptime = () => Time.Uptime,
            AllowsDevelopers = GameSystem.IsConfigOn("DebugMenu"),
            StoreFolder = GameSystem.IsConfigOn("CloseStore") ? null : Application.PersistentFolder,
            Warn = Warn,
        };
        var cipher = FrameCipher.Draw();
        Server = new GameServer(new(accounts, cipher));
        opening = Server.Opening;
        GameSystem.Config.Set("ServerIp", Server.Endpoint.ToString());
        return cipher;
    }

    void Report(Task<bool> opened)
    {
        opening = null;
        if (opened.Exception?.InnerException is { } problem)
        {
            LogSystem.Error("The accounts cannot be opened: " + problem.Message);
            if (problem is NewerSchemaException) Application.Quit(Varnok.Model.LocalJsonStorage.NEWER_SAVE_EXIT);
            else new TroubleModule.Report { TextId = "desc_saveFailed" }.Dispatch();
        }
        else if (opened.Result) TellOfDamage();
    }

    static void Log(string line) => EngineConsole.Info("[Server] " + line);
    static void Warn(string line) => EngineConsole.Warning("[Server] " + line);
}
