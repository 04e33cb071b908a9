namespace Varnok.Protocol;

/// <summary>Codes that stand for a mail's text, which the client has in the player's language.</summary>
public static class MailContent
{
    public const string PresentFromGM = "1";
    public const string EventReward = "2";
    public const string CommunityEventReward = "3";
    public const string MaintenanceReward = "4";
    public const string Compensation = "5";
    public const string ClientUpdateReward = "11";
    public const string FriendSyncReward = "12";
}
