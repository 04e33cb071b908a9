using System.Text;

namespace Varnok;

/// <summary>When a notification is shown: a date, or for a delay the number of days, hours, minutes and seconds.</summary>
public readonly record struct QoNotificationTime(int Year, int Month, int Day, int Hour, int Minute, int Sec);

/// <summary>A notification that the device shows by itself. Its texts are kept in Base64, as the platform expects them.</summary>
public sealed record QoNotificationData(int NotificationID)
{
    public string? Title { get; init => field = Encode(value); } = "";
    public string? Message { get; init => field = Encode(value); } = "";
    public string? Meta { get; init => field = Encode(value); } = "";
    public QoNotificationTime Time { get; init; }

    /// <summary>When the notification is shown: one of the LOCAL_PUSH_TYPE constants of <see cref="QorAccount"/>.</summary>
    public int PushType { get; init; }
    public int BadgeNumber { get; init; }
    public string GroupID { get; init; } = "";

    static string Encode(string? text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text ?? ""));
}

/// <summary>Whether the player agrees to one kind of notification.</summary>
public sealed record HvPPushPolicy(string Key, bool Enable, string Name);

public sealed record HvPPushPolicies(HvPPushPolicy AdPolicy, HvPPushPolicy NightPolicy, IReadOnlyList<HvPPushPolicy> GamePolicies)
{
    public const string AD_PUSH_KEY = "1", NIGHT_PUSH_KEY = "2";
}

public class HvPLuskGetPushPolicyResult : HvPResult
{
    public HvPPushPolicies? Policies;
}
