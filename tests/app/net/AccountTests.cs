/*
 * Runs the game with its embedded server through logouts, deletions, refused logins and lost or
 * damaged files, and checks which stored values survive. Most tests start the game, put a value
 * under KEEPSAKE, let a logout run as a chore while game.Until draws frames, start up again and
 * compare. To imitate a killed game, Copy or Keep takes the data folder at a chosen moment and
 * GoOnFrom starts a second game from it, after the first has been disposed. The last test launches
 * the whole program instead.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Services;
using TindralServerEngine;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests what the player sees of the account: logging out, deleting it and being blocked.</summary>
public sealed partial class AccountTests
{
    const string LOGIN = "TitleCanvas/LoginButton", KEEPSAKE = "Keepsake";

    /// <summary>The folder with saves in which every member has a value of its own.</summary>
    static readonly string examples = Path.Combine(AppContext.BaseDirectory, "saves");

    /// <summary>
    /// Looked up at each use, because a test may run a second game after the first, and a module
    /// kept from the first would then be the wrong one.
    /// </summary>
    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;
    static GameServer Embedded => GameSystem.FindModule<ServerLink>()!.Server!;
    static string SerialNumber => GameSystem.FindModule<LuskModule>()!.Qosn;

    [Fact]
    public void After_a_logout_every_save_is_as_before()
    {
        using var game = new RunningGame(data => FileEx.CopyFolder(examples, data, overwrite: true, includeSubfolder: false));
        game.StartUp();
        var before = Kept();
        var leaving = Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
        game.Until(() => leaving.IsDone, "leaving");
        game.StartUp();
        Assert.Equal(before, Kept());

        // The clock goes on in between, so times only count by the day.
        IEnumerable<string> Kept()
        {
            StorageModule.SaveAllNow();
            // The list is built at once. A lazy query kept in before would read the files only at
            // the comparison, after the logout, and would then compare the new saves with
            // themselves.
            return [.. Saves(game).Select(save => Ticks().Replace(save, ticks => $"day {long.Parse(ticks.Value) / TimeSpan.TicksPerDay}"))];
        }
    }

    [Theory]
    [InlineData(false, 3, 7), InlineData(true, 0, 0)]
    public void After_a_logout_all_comes_back_and_after_a_deletion_nothing(bool deletes, int stars, int keepsake)
    {
        using var game = new RunningGame();
        game.StartUp();
        var before = SerialNumber;
        I18N.ChangeLanguage(LangCode.DE);
        BasicStorage.LangCode = nameof(LangCode.DE);
        // Stars reach the server through the report journal, while the keepsake lies in a save on
        // the client, so both have to come back by their own way. The language is a setting of the
        // device and outlasts even a deletion.
        GameSystem.FindModule<SyncReportModule>()!.GainStoryReward("Test", [ServerItem.NewStar(3)]);
        StashStorage.SetInt(KEEPSAKE, 7);

        var leaving = Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(deletes));
        game.Until(() => leaving.IsDone, "leaving");
        game.StartUp();

        Assert.Equal((stars, keepsake), (SyncResources.GetCount(ServerItemType.Star), StashStorage.GetInt(KEEPSAKE, 0)));
        Assert.Equal((deletes, deletes), (SerialNumber != before, AccountFile.Read(game.Folder, before) == null));
        Assert.Equal(LangCode.DE, BasicStorage.GetLangCode());
    }

    [Fact]
    public void After_a_logout_another_account_finds_nothing()
    {
        using var game = new RunningGame();
        var platform = new MoodyPlatform();
        game.StartUp();
        var before = Server.UserId;
        (BasicStorage.RepeatStageCurrent, BasicStorage.HeartCount) = (7, 2);
        StashStorage.SetInt(KEEPSAKE, 7);
        // Set only after the first start, so that the first login is genuine and the one after the
        // logout yields another account. Results without a serial number pass unchanged.
        platform.Forge = result =>
        {
            if (result is HvPLuskUserInfoResult { Qosn: > 0 } info) (info.Qosn, info.Token) = (1234, "another token");
        };
        Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
        game.Until(() => Server.IsOpened && Server.UserId != before, "waiting for the other account");
        game.StartUp();
        // These are the values of a fresh account: the keepsake is missing, the repeat stage is
        // back from 7 to 1 and the hearts from 2 to 5.
        Assert.Equal((0, 1, 5), (StashStorage.GetInt(KEEPSAKE, 0), BasicStorage.RepeatStageCurrent, Heart.CurrentState.Count));
    }

    [Fact]
    public void Another_account_finds_nothing_although_the_game_was_killed_at_the_logout()
    {
        var kept = "";
        using (var game = new RunningGame())
        {
            game.StartUp();
            StashStorage.SetInt(KEEPSAKE, 7);
            // The copy is taken inside the handler, at the moment the logout is reported, and so
            // holds whatever is on disk before the game can go on. It has to be registered before
            // the logout starts.
            GameSystem.Dispatcher.RegisterHandler<LuskModule.LogoutFinished>(_ => kept = Copy(game), once: true);
            Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
            game.Until(() => kept.Length > 0, "leaving");
        }
        // Puts a newly drawn platform account into the copy, so that the next game logs in as
        // somebody else.
        PlatformAccount.Draw().Write(kept);

        using var next = GoOnFrom(kept);
        next.StartUp();
        Assert.Equal(0, StashStorage.GetInt(KEEPSAKE, 0));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_logout_that_the_platform_does_not_confirm_wipes_nothing(bool breaksDown)
    {
        using var game = new RunningGame();
        var platform = new MoodyPlatform();
        game.StartUp();
        StashStorage.SetInt(KEEPSAKE, 7);
        Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
        // The platform must behave until the server is no longer open. Failing earlier would
        // disturb the last login instead of the logout itself.
        game.Until(() => !Server.IsOpened, "waiting for the last login");
        platform.IsSilent = !breaksDown;
        // Set in both cases, but a silent platform is not expected to log this exception, so it is
        // looked for only when breaksDown is true.
        platform.Forge = _ => throw new InvalidOperationException("The platform fell over");
        game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("dialog_logoutFailed"), "waiting for the dialog");
        if (breaksDown) game.Problems.Expect("The platform fell over");
        game.Click("DialogCanvas/OkButton");
        Assert.Equal(7, StashStorage.GetInt(KEEPSAKE, 0));
    }

    [Fact]
    public void A_deletion_that_was_cut_short_is_finished_at_the_next_login_and_start()
    {
        long before;
        string kept;
        using (var game = new RunningGame())
        {
            var platform = new MoodyPlatform();
            game.StartUp();
            before = Server.UserId;
            var key = SerialNumber;
            StashStorage.SetInt(KEEPSAKE, 7);
            Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: true));
            // The leaving user is noted in SyncStorage before the account is deleted. Silencing
            // the platform from here on lets the server delete the account while the client gets
            // no confirmation, so the copy below holds the saves of an account that is already
            // gone.
            game.Until(() => SyncStorage.LeavingUserId != 0, "waiting for the last login");
            platform.IsSilent = true;
            game.Until(() => AccountFile.Read(game.Folder, key) == null, "waiting for the server");
            kept = Keep(game);

            // The deletion is completed in two ways: here by the same game once the platform
            // answers again, and further down by a new game that starts from the copy.
            game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("dialog_logoutFailed"), "waiting for the dialog");
            platform.IsSilent = false;
            game.Click("DialogCanvas/OkButton");
            AssertNewAccount(game);
        }

        using var next = GoOnFrom(kept);
        AssertNewAccount(next);

        void AssertNewAccount(RunningGame game)
        {
            game.StartUp();
            Assert.Equal((0, true), (StashStorage.GetInt(KEEPSAKE, 0), Server.UserId != before));
        }
    }

    [Fact]
    public void Saves_whose_deletion_was_cut_short_do_not_reach_the_next_account()
    {
        var kept = "";
        using (var game = new RunningGame())
        {
            game.StartUp();
            StashStorage.SetInt(KEEPSAKE, 7);
            // Saves before the handler is registered, as otherwise this save, and not the one
            // during the deletion, would trigger the copy.
            StorageModule.SaveAllNow();
            // The journal is saved once more before any file is deleted.
            GameSystem.Dispatcher.RegisterHandler<StorageModule<SyncStorage>.SaveSucceeded>(_ => kept = Copy(game), once: true);
            new LuskModule.AccountChanged().Dispatch();
            // The copy has to exist as soon as Dispatch returns, so the journal must be saved
            // within that call and not in a later frame.
            Assert.NotEmpty(kept);
        }
        // Makes the copy look as if the deletion had come as far as one file: the basic save is
        // gone, and the others still hold the values of the old account.
        File.Delete(Path.Combine(kept, new BasicStorage().SavePath));
        PlatformAccount.Draw().Write(kept);

        using var next = GoOnFrom(kept);
        next.StartUp();
        Assert.Equal((0, true), (StashStorage.GetInt(KEEPSAKE, 0), Server.IsUserCreated));
    }

    [Theory]
    [InlineData("maintenance", "ContentText", "desc_maintenance")]
    [InlineData("update", "ContentText", "desc_needUpdateClient")]
    [InlineData("block", "ContentText", "Days left: 2")]
    [InlineData("token", "DescText", "CODE:1002")]
    [InlineData("key", "DescText", "CODE:1002")]
    public void A_refusal_ends_in_its_dialog_and_touches_no_save(string cause, string label, string expected)
    {
        using var game = new RunningGame();
        var platform = new MoodyPlatform();
        game.StartUp();
        StashStorage.SetInt(KEEPSAKE, 7);
        Server.Close();
        // Everything in memory is written first, so that a difference at the end can only come
        // from the refusal.
        StorageModule.SaveAllNow();
        var saves = Saves(game);
        Bar(cause, platform);
        game.Frames(10);

        // The title shows messages about versions by itself. The others appear when something needs the login.
        if (cause is "maintenance" or "update") Server.Open();
        else Chore.Execute(ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: true));
        game.Until(() => RunningGame.Shows("DialogCanvas/" + label), "waiting for the dialog");

        Assert.DoesNotContain(game.Problems.Take(), line => line.Contains(GameSystem.FindModule<LuskModule>()!.QoToken));
        // Expected values starting with desc_ are keys of texts and are translated first. The
        // others are looked for as they stand, as a part of the label.
        Assert.Contains(expected.StartsWith("desc_") ? I18N.GetText(expected) : expected, RunningGame.TextOf("DialogCanvas/" + label));
        Assert.Equal(saves, Saves(game));
    }

    [Theory]
    [InlineData(null, "There is no key file"), InlineData("no key", "holds no key")]
    public void A_game_without_its_servers_key_says_so(string? content, string complaint)
    {
        using var game = new RunningGame();
        var file = KeyFile.PathIn(game.Folder);
        if (content != null) File.WriteAllText(file, content);
        // With a server address in the settings the game needs that server's key. The player sees
        // just a general code, so the cause is looked for in the log, and no account file may
        // appear, which would mean that a server of its own had stepped in.
        GameSystem.Config.Set("ServerIp", "127.0.0.1:1");
        GameSystem.Config.Set("ServerKeyFile", file);

        game.Click(LOGIN);
        game.Until(() => RunningGame.TextOf("DialogCanvas/DescText").EndsWith("(CODE:1002)"), "waiting for the dialog");

        game.Problems.Expect(complaint);
        game.Problems.Expect("There is no key for this server");
        Assert.False(File.Exists(AccountFile.PathIn(game.Folder)));
    }

    [Theory]
    [InlineData("Accounts.db"), InlineData("Platform.json")]
    public void A_damaged_account_is_set_aside_and_told(string file)
    {
        using var game = new RunningGame(data => File.WriteAllText(Path.Combine(data, file), new string('?', 500)));
        game.StartUp();
        game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("desc_accountDamaged"), "waiting for the dialog");
        Assert.True(File.Exists(Path.Combine(game.Folder, file + ".damaged")));
        game.Problems.Expect(file);
    }

    [Theory]
    [InlineData("Platform.json", 3), InlineData("Accounts.db", 0)]
    public void Without_their_key_players_come_back_to_their_account_and_without_the_account_they_are_told(string lost, int stars)
    {
        string kept;
        using (var game = new RunningGame())
        {
            game.StartUp();
            var reports = GameSystem.FindModule<SyncReportModule>()!;
            reports.GainStoryReward("Test", [ServerItem.NewStar(3)]);
            // The stars must be in the server's accounts before the copy is made. Otherwise they
            // could come back from the journal and prove nothing about the account.
            game.Until(() => reports.IsJournalEmpty, "waiting for the server");
            kept = Keep(game);
        }
        // The asterisk also takes the files that SQLite may keep beside a database under the same
        // name with a suffix.
        DirectoryEx.DeleteFiles(kept, lost + "*", recursive: false);

        using var next = GoOnFrom(kept);
        next.StartUp();
        Assert.Equal(stars, SyncResources.GetCount(ServerItemType.Star));
        if (stars > 0) next.Problems.Expect("The key to the account was lost");
        else next.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("desc_accountDamaged"), "waiting for the dialog");
    }

    [Fact]
    public void Only_the_user_can_read_token_and_key()
    {
        using var game = new RunningGame();
        game.StartUp();
        KeyFile.ReadOrDraw(KeyFile.PathIn(game.Folder));
        foreach (var file in (string[])[PlatformAccount.PathIn(game.Folder), KeyFile.PathIn(game.Folder)])
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public async Task Accounts_of_a_newer_program_end_the_game_and_a_port_in_use_the_server()
    {
        var folder = Directory.CreateTempSubdirectory("newer").FullName;
        // Without pooling the file is closed on dispose. A pooled connection could keep it open
        // while the program starts and while the folder is deleted.
        using (var connection = new SqliteConnection($"Data Source={AccountFile.PathIn(folder)};Pooling=False"))
        {
            connection.Open();
            using var command = new SqliteCommand("PRAGMA user_version = 999", connection);
            command.ExecuteNonQuery();
        }
        // Port 0 lets the system choose a free port. The listener then holds it until the end of
        // the test, so the server is sure to find it in use.
        using var holder = new TcpListener(IPAddress.Loopback, 0);
        holder.Start();
        var port = ((IPEndPoint)holder.LocalEndpoint).Port;

        var game = await ProgramRun.Whole("--data", folder);
        var server = await ProgramRun.Whole("--serve", "--data", folder, "--port", port.ToString());
        Directory.Delete(folder, recursive: true);

        Assert.Equal((LocalJsonStorage.NEWER_SAVE_EXIT, 1), (game.Code, server.Code));
        Assert.StartsWith($"The server cannot start on port {port}", server.Complaints);
    }

    /// <summary>A copy of the data folder as it is now, as if the game were killed here.</summary>
    static string Keep(RunningGame game)
    {
        // Brings the values in memory to disk first. Copy alone takes just what has already been
        // handed over for writing.
        StorageModule.SaveAllNow();
        return Copy(game);
    }

    /// <summary>
    /// Waits for pending writes, so that no file is copied half written. The temporary folder then
    /// belongs to the caller, who passes it on to GoOnFrom to be deleted.
    /// </summary>
    static string Copy(RunningGame game)
    {
        StorageModule.FinishSaves();
        var kept = Directory.CreateTempSubdirectory("kept").FullName;
        FileEx.CopyFolder(game.Folder, kept, overwrite: true, includeSubfolder: false);
        return kept;
    }

    /// <summary>
    /// Uses up the folder: it is deleted once the new game has its own copy, so each copy can be
    /// continued only once.
    /// </summary>
    static RunningGame GoOnFrom(string kept)
    {
        var game = new RunningGame(data => FileEx.CopyFolder(kept, data, overwrite: true, includeSubfolder: false));
        Directory.Delete(kept, recursive: true);
        return game;
    }

    /// <summary>
    /// Sets up one reason for refusing the next login. The gates are set on the server, while a
    /// wrong key or token is put on the client's side. The block lasts 36 hours, a day and a half,
    /// which the dialog rounds up to 2 days.
    /// </summary>
    static void Bar(string cause, MoodyPlatform platform)
    {
        switch (cause)
        {
            case "maintenance": Embedded.Gate = LoginGate.Maintenance; break;
            case "update": Embedded.Gate = LoginGate.UpdateRequired; break;
            case "block": Embedded.Gate = LoginGate.Blocked(Time.UtcNow.AddHours(36), reason: 3); break;
            case "key": GameSystem.FindModule<TSEModule>()!.Cipher = FrameCipher.Draw(); break;
            case "token":
                platform.Forge = result => (result as HvPLuskUserInfoResult)?.Token = "a forged token";
                // The forged token comes with a reply of the platform, so a new platform login is
                // forced to bring it into the game.
                GameSystem.FindModule<LuskModule>()!.Login(force: true);
                break;
        }
    }

    static string[] Saves(RunningGame game)
    {
        StorageModule.FinishSaves();
        return [.. Directory.GetFiles(game.Folder, "*Storage.json").Order().Select(File.ReadAllText)];
    }

    /// <summary>
    /// Eight digits or more are taken for a time in ticks. A day has 864,000,000,000 ticks, so
    /// times of the same day become equal, but so do shorter long numbers: 12345678 turns into day
    /// 0.
    /// </summary>
    [GeneratedRegex(@"\d{8,}")]
    private static partial Regex Ticks();
}
