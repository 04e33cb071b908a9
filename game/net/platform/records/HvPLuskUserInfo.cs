namespace Varnok;

/// <summary>A person as the platform or a social network knows them.</summary>
public record HvPLuskUserInfo
{
    public long Qosn { get; init; }
    public string? Name { get; init; }
    public string FirstName { get; init; } = "";
    public string LastName { get; init; } = "";
    public string Email { get; init; } = "";
    public string Birthday { get; init; } = "";
    public string PictureUrl { get; init; } = "";
    public int MinAgeRange { get; init; }
    public int MaxAgeRange { get; init; }
    public int Gender { get; init; }
    public int MembershipType { get; init; }

    /// <summary>The person's id on the network.</summary>
    public string SubId { get; init; } = "";
    public string MemberId { get; init; } = "";
}

/// <summary>The platform's words for kinds of friends and of notifications.</summary>
public static class QorAccount
{
    public const string FRIEND_FILTER_TYPE_FRIENDS = "friends", FRIEND_FILTER_TYPE_INVITES = "invites", FRIEND_FILTER_TYPE_ALL = "";
    public const int LOCAL_PUSH_TYPE_ON = 0, LOCAL_PUSH_TYPE_AFTER = 1, LOCAL_PUSH_TYPE_NOW = 2;
}

/// <param name="DefaultLoginTypeList">What the platform's next login screen offers, in this order.</param>
public sealed record QoOptions(List<QoLoginType>? DefaultLoginTypeList);

/// <summary>What the platform's help pages are told about the player.</summary>
public sealed class QoCSInfo : Dictionary<string, string>;
