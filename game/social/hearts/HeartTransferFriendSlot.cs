namespace Varnok;

/// <summary>A friend in the list of those who can be sent a life, or asked for one.</summary>
public class HeartTransferFriendSlot
{
    public long Id { get; init; }
    public string Qosn { get; init; } = "";
    public string Name { get; init; } = "";

    /// <summary>The stage that the friend plays next.</summary>
    public int Level { get; init; }

    /// <summary>When the friend last got a life, or was last asked for one, in universal time.</summary>
    public DateTime LastTransferTime { get; init; }
    public required Sprite Picture { get; set; }
    public bool IsChecked { get; set; }

    public bool IsReady => HeartTransfer.GetChargeRemainTime(LastTransferTime) == 0;
}

/// <summary>One row in the list of friends.</summary>
public sealed record ListViewHeartTransferDescription(IReadOnlyList<HeartTransferFriendSlot> Friends);
