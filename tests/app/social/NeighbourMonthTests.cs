/*
 * Plays several runs of the game with one account and counts what the neighbours and the server
 * give over the days. Live starts a new game in a folder filled by Restore, plays day by day, and
 * copies the kept files back into memory before the game is disposed. The counters, the ids of
 * taken mails and the letters are fields, so they go on over all runs, and the test compares their
 * totals after each. The order of the runs matters, since each one continues from the files of the
 * one before.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests a month with the neighbours, in the whole game with its own server.</summary>
public sealed class NeighbourMonthTests
{
    readonly Dictionary<string, byte[]> files = [];
    readonly HashSet<long> takenIds = [];
    readonly List<string> letters = [];
    int registrations, downloads, heartsOffered;

    static MailModule Post => GameSystem.FindModule<MailModule>()!;

    [Fact]
    public void Nothing_comes_twice_and_the_limits_hold()
    {
        // The player is away for a week after the fourth day. At the third start, the clock has been set back by three days, and time goes on from there.
        Live(firstDay: 0, lastDay: 3, takesMail: true);
        Live(firstDay: 11, lastDay: 15, takesMail: true);
        Assert.Equal(4 + 3 + 4, heartsOffered);
        Live(firstDay: 12, lastDay: 15, takesMail: true);
        Assert.Equal(4 + 3 + 4 + 3, heartsOffered);
        // Nothing is taken for 15 days, so the mails pile up until the limit of 20 hearts shows.
        Live(firstDay: 16, lastDay: 30, takesMail: false);
        Assert.Equal((1, 8), (registrations, downloads));
        Assert.Equal(["1", "12"], letters);
    }

    /// <summary>Runs the game for some days. A player who takes no mail asks everybody for hearts instead.</summary>
    void Live(int firstDay, int lastDay, bool takesMail)
    {
        using var game = new RunningGame(Restore, withMail: true);
        // Counted from the date at which each new game starts, not from the end of the run before.
        // That is how a run can begin on an earlier day.
        Time.Skip(TimeSpan.FromDays(firstDay));
        game.Until(() => GameSystem.FindModule<MailModule>() != null, "waiting for the modules");
        // Registered as soon as the modules exist but before the start, so that registrations and
        // downloads during the login are counted too.
        GameSystem.RegisterModule(new Counter(this), groupId: null, ModulePriority.Default);
        game.StartUp();
        GameSystem.FindModule<LuskModule>()!.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false);
        game.Until(() => Post.Friends.Count == 7 && NeighbourWords.Faces() == 7, "waiting for the neighbours");
        for (var day = firstDay; day <= lastDay; day++)
        {
            // The fetch has to be finished first, because NoteAndTakeAll builds its request from
            // the mails in the module at that moment.
            Ask(new MailModule.FetchMailsReq());
            if (takesMail) Ask(NoteAndTakeAll());
            else Ask(new MailModule.SendHeartAskingMailsReq { ReceiverIds = Post.Friends.ConvertAll(friend => friend.UserId) });
            Time.Skip(TimeSpan.FromDays(1));
        }
        if (!takesMail) Assert.Equal((20, 27), (Post.Mails.Count(mail => mail.Type == MailType.Heart), Post.Mails.Count));

        StorageModule.SaveAllNow();
        // Files that the game has deleted in this run must not come back in the next.
        files.Clear();
        foreach (var file in Directory.GetFiles(game.Folder, "*", SearchOption.AllDirectories).Where(IsKept))
            files[Path.GetRelativePath(game.Folder, file)] = File.ReadAllBytes(file);

        void Ask(SuccessRequestBase request)
        {
            request.Request();
            game.Until(() => request.Success, "waiting for " + request.GetType().Name);
        }
    }

    static bool IsKept(string file) => Path.GetExtension(file) is ".json" or ".jpg" or ".db";

    MailModule.TakeMailsReq NoteAndTakeAll()
    {
        // Add returns false for an id that an earlier day or run has taken, so a mail that comes
        // twice fails here.
        Assert.All(Post.Mails, mail => Assert.True(takenIds.Add(mail.Id)));
        heartsOffered += Post.Mails.Count(mail => mail.Type == MailType.Heart);
        letters.AddRange(Post.Mails.Where(mail => mail.Type == MailType.SystemMail).Select(mail => mail.Content!));
        return new() { MailIds = Post.Mails.ToDictionary(mail => mail.Id, _ => MailTakenResult.None) };
    }

    void Restore(string folder)
    {
        foreach (var (name, bytes) in files) SafeFile.Write(Path.Combine(folder, name), bytes);
    }

    sealed class Counter(NeighbourMonthTests month) : Module
    {
        [ReplyHandler] void Handler(RegisterFriendsReq reply) => month.registrations++;
        [Handler] void Handler(SnsImageDownloader.ImageDownloaded msg) => month.downloads++;
    }
}
