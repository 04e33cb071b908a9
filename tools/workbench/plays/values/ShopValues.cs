using Services;

namespace Workbench;

/// <summary>What plays can expect of the store, and of the server behind the shop.</summary>
static class ShopValues
{
    /// <summary>The number of payments whose goods are not granted yet.</summary>
    [PlayValue("payments")]
    static int Payments() => new PaymentLedger(Application.PersistentFolder).All().Count;

    /// <summary>The coins in the file of the server inside the game, less those that the game shows.</summary>
    [PlayValue("coin-difference")]
    static int? CoinDifference() =>
        AccountFile.Read(Application.PersistentFolder, GameSystem.FindModule<LuskModule>()!.Qosn)?[ServerItemType.Coin] - SyncResources.Coin;

    [PlayValue("blocked")]
    static bool IsInputBlocked() => GameSystem.FindModule<InputBlockModule>()!.IsBlocked;

    [PlayValue("adverts-watched")]
    static int? AdvertsWatched() => GameSystem.FindModule<AdModule>()?.GetRewardedVideoTotalWatchCount();

    /// <summary>"tracked 00_FIRST PURCHASE": waits until the log of tracked events has a line with these words.</summary>
    [PlayStep("tracked")]
    static PlayAction Tracked(PlayLine line)
    {
        if (line.Rest.Length == 0) throw line.Wants("the name of an event");
        return play => play.Until(() => File.ReadAllText(TrackingLog.PathIn(Application.PersistentFolder)).Contains(line.Rest), "it was not tracked");
    }
}
