namespace Varnok;

/// <summary>Actions of the player that are counted to unlock costumes.</summary>
public enum UserRecordType
{
    None, ClearEpisode, ClearLevel, GetAttendanceReward, UseCoin, UseButterfly, ConnectFacebook, SendHeart, ShareSnapshot, WatchAdvertisement, UseBomb, UseEventTicket
}
