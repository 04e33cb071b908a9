namespace Varnok;

/// <summary>Feats that unlock costumes.</summary>
public enum UserRecordType
{
    None, ClearEpisode, ClearLevel, GetAttendanceReward, UseCoin, UseButterfly, ConnectFacebook, SendHeart, ShareSnapshot, WatchAdvertisement, UseBomb, UseEventTicket
}
