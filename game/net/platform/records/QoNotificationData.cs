using System.Text;

namespace Varnok;

/// <summary>A date, or for a notification after a delay its days to seconds.</summary>
public readonly record struct QoNotificationTime(int Year, int Month, int Day, int Hour, int Minute, int Sec);

/// <summary>A notification that the device shows by itself. Its three texts read back in Base64, as the platform wants them.</summary>
public sealed record QoNotificationData(int NotificationID)
{
    public string? Title { get; init => field = Encode(value); } = "";
    public string? Message { get; init => field = Encode(value); } = "";
    public string? Meta { get; init => field = Encode(value); } = "";
    public QoNotificationTime Time { get; init; }

    /// <summary>One of the types of <see cref="QorAccount"/>.</summary>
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
