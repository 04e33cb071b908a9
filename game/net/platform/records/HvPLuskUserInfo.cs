namespace Varnok;

/// <summary>A player's profile on the platform or on a social network.</summary>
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

    /// <summary>The player's ID on the social network.</summary>
    public string SubId { get; init; } = "";
    public string MemberId { get; init; } = "";
}

/// <summary>The platform's constants for kinds of friends and of notifications.</summary>
public static class QorAccount
{
    public const string FRIEND_FILTER_TYPE_FRIENDS = "friends", FRIEND_FILTER_TYPE_INVITES = "invites", FRIEND_FILTER_TYPE_ALL = "";
    public const int LOCAL_PUSH_TYPE_ON = 0, LOCAL_PUSH_TYPE_AFTER = 1, LOCAL_PUSH_TYPE_NOW = 2;
}

/// <param name="DefaultLoginTypeList">The ways to log in that the platform's login screen offers, in this order.</param>
public sealed record QoOptions(List<QoLoginType>? DefaultLoginTypeList);

/// <summary>Facts about the player that the platform's help pages are given.</summary>
public sealed class QoCSInfo : Dictionary<string, string>;
