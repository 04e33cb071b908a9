/*
 * Holds one letter as plain fields, where DateTime.MinValue, the default of ExpiredAtUtc, marks a
 * letter without an end date.
 */
namespace Varnok.Protocol;

/// <summary>A letter in the player's mailbox.</summary>
public class Mail
{
    public long Id;
    public long SenderId;
    public string? SenderDisplayName;
    public MailType Type;
    public string? Title;
    public string? Content;
    public DateTime TimeToSendUtc;
    public DateTime ExpiredAtUtc;
    public List<ServerItem> Attachments = [];

    public bool IsExpirable => ExpiredAtUtc != DateTime.MinValue;
}
