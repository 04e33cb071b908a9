namespace Varnok.Protocol;

/// <summary>Sends a list of the player's friends at the social network. The reply contains those who play the game.</summary>
[ToServer]
public class RegisterFriendsReq : SuccessRequestBase
{
    public string? SnsId;
    public List<string>? FriendQosns;

    [Reply] public List<Friend>? Friends;
}
