using System.Collections;
using Services;

namespace Workbench;

/// <summary>The words of play scripts for mail and neighbours: what a play meets, and what it can expect of them.</summary>
static class NeighbourWords
{
    static MailModule Mail => GameSystem.FindModule<MailModule>()!;

    [PlayWith("mail")]
    static void GameMails(PlayHead head, bool isMet) => head.Config.TryAdd(GameMail.NO_MAIL, $"{!isMet}");

    [PlayWith("invitation")]
    static void Invitation(PlayHead head, bool isMet) => head.Config.TryAdd(FacebookSuggestDialog.NO_INVITATION, $"{!isMet}");

    /// <summary>Lets the player have met the neighbours before the play; they have sent that day's heart and request.</summary>
    [PlayWith("neighbours")]
    static void Neighbours(PlayHead head, bool isMet)
    {
        if (isMet) head.Prepare(Meet);
    }

    /// <summary>How many hearts wait in the mailbox.</summary>
    [PlayValue("heart-mails")]
    static int HeartMails() => Mail.Mails.Count(mail => mail.Type == MailType.Heart);

    /// <summary>How many letters from the game wait in the mailbox.</summary>
    [PlayValue("letters")]
    static int Letters() => Mail.Mails.Count(mail => mail.Type is MailType.SystemMail or MailType.GMMail);

    /// <summary>How many neighbours have their portraits loaded.</summary>
    [PlayValue("faces")]
    public static int Faces() => Mail.LuskFriends.Count(friend =>
        GameSystem.FindModule<SnsImageDownloader>()!.Find(SnsImageDownloader.SnsType.Facebook, friend.SubId) != null);

    static IEnumerator Meet(PlayRunner play)
    {
        yield return play.Until(() => GameSystem.FindModule<ServerModule>()!.IsOpened, "there is no login");
        GameSystem.FindModule<LuskModule>()!.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false);
        yield return play.Until(() => HeartMails() > 0, "the neighbours do not write");
    }
}
