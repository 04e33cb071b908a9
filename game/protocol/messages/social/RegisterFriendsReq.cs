namespace Varnok.Protocol;

/// <summary>Names the player's friends at the social network; the reply holds those who play.</summary>
[ToServer]
public class RegisterFriendsReq : SuccessRequestBase
{
    public string? SnsId;
    public List<string>? FriendQosns;

    [Reply] public List<Friend>? Friends;
}
