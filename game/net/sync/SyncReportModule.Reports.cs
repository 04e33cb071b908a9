namespace Varnok;

// The part of the module with everything that the game can report, and how it changes the player's balances.
public partial class SyncReportModule
{
    const int TICKETS_PER_STAGE = 2, TICKETS_PER_DIFFICULT_STAGE = 4;

    /// <summary>Returns the event tickets for winning this stage.</summary>
    public static int GetTicketReward(StagePlayInfo info) => info.Kind switch
    {
        StageKind.Main when info.IsDifficultStage() => TICKETS_PER_DIFFICULT_STAGE,
        StageKind.Main or StageKind.Repeat => TICKETS_PER_STAGE,
        _ => 0
    };

    /// <summary>Spends stars; false when the amount is 0 or less, or more than the player has.</summary>
    public bool UseStar(int amount)
    {
        if (amount <= 0 || Client.Star < amount) return false;
        Client.Star -= amount;
        InitiatePostReportedReq(new StarUsedReq { UsedStarCount = amount });
        return true;
    }

    /// <summary>Uses items of the player. If one of them is missing, it returns false and takes none.</summary>
    public bool UseItem(List<ServerItem> items)
    {
        if (!Client.IsAffordable(items)) return false;
        Client.Remove(items);
        InitiatePostReportedReq(new ItemUsedReq { UsedItems = [.. items] });
        return true;
    }

    /// <param name="usedBoosterItems">The boosters to take from the player. Whether there are enough isn't checked.</param>
    /// <param name="appliedBoosterItems">All boosters on the board, including free ones with a time limit.</param>
    public void StartStage(StagePlayInfo info, List<ServerItem> usedBoosterItems, List<ServerItem> appliedBoosterItems, Heart.State heartState)
    {
        Client.Remove(usedBoosterItems);
        InitiatePostReportedReq(new StageStartedReqV3
        {
            Kind = info.Kind,
            StageNumber = info.StageNumber,
            Partner = info.Partner,
            UsedItems = [.. usedBoosterItems],
            AppliedItems = [.. appliedBoosterItems],
            HeartCount = heartState.Count,
            IsInfiniteHeart = heartState.InfiniteStatus,
        });
    }

    /// <summary>Reports the result of a stage, and adds its rewards if it was won.</summary>
    /// <param name="isFinal">
    /// False while a won stage still earns coins. Its report is then only kept, and the next run sends it if this one ends before the final call.
    /// </param>
    public void FinishStage(StagePlayInfo info, bool isCleared, bool isGiveUp, float objectiveProgress, int turnUsed, int turnLeft,
        int continueCount, int coinRewarded, int seasonCoinRewarded, Heart.State heartState, bool isFinal = true)
    {
        var report = new StagePlayResultReqV3
        {
            Kind = info.Kind,
            StageNumber = info.StageNumber,
            IsHardStage = info.IsDifficultStage(),
            Partner = info.Partner,
            IsCleared = isCleared,
            IsGiveUp = isGiveUp,
            TurnUsed = turnUsed,
            TurnLeft = turnLeft,
            CoinRewarded = coinRewarded,
            SeasonCoinRewarded = seasonCoinRewarded,
            ObjectiveProgress = objectiveProgress,
            ContinueCount = continueCount,
            HeartCount = heartState.Count,
            IsInfiniteHeart = heartState.InfiniteStatus,
        };
        SyncStorage.KeptWin = isFinal ? null : report;
        if (!isFinal)
        {
            journal?.SaveNow();
            return;
        }
        if (isCleared) PayClear(info, coinRewarded, seasonCoinRewarded);
        InitiatePostReportedReq(report);
    }

    /// <param name="items">The reward. The report keeps this list, so it must not be changed later.</param>
    public void GainStoryReward(string rewardId, List<ServerItem> items)
    {
        Client.Add(items);
        InitiatePostReportedReq(new StoryRewardedReq { RewardId = rewardId, RewardedItems = items });
    }

    /// <summary>Adds an event's reward and reports it, unless it has no ID. Its costumes are left to the caller.</summary>
    public void GainEventReward(string rewardId, EventRewardDB.Item rewardItem)
    {
        if (string.IsNullOrEmpty(rewardItem.Id)) return;
        Client.Add(rewardItem.ServerItems);
        InitiatePostReportedReq(new EventRewardedReq { RewardId = rewardId, RewardBundleId = rewardItem.Id, RewardedItems = rewardItem.ServerItems });
    }

    /// <param name="items">The reward. The report keeps this list, so it must not be changed later.</param>
    public void GainAdReward(string adType, List<ServerItem> items)
    {
        Client.Add(items);
        InitiatePostReportedReq(new AdRewardedReq { AdType = adType, ClockTime = Time.LocalNow.ToClockTime(), RewardedItems = items });
    }

    /// <summary>Pays for a costume, which the caller adds to the wardrobe. False when it costs too much or is invalid.</summary>
    public bool BuyCostume(string costumeKey, CostumeSalePrice price)
    {
        if (price.Gold < 0 || price.EventTicket < 0 || string.IsNullOrEmpty(costumeKey)) return false;
        if (Client.Coin < price.Gold || Client.EventTicket < price.EventTicket) return false;
        Client.Coin -= price.Gold;
        Client.EventTicket -= price.EventTicket;
        UserRecord.Increase(UserRecordType.UseCoin, price.Gold);
        UserRecord.Increase(UserRecordType.UseEventTicket, price.EventTicket);
        // Saved immediately, because the spent tickets are also the player's runway miles.
        StorageModule.SaveNow<StashStorage>();
        InitiatePostReportedReq(new CostumeBoughtReqV2
        {
            CostumeKey = costumeKey,
            CoinCost = price.Gold,
            EventTicketCost = price.EventTicket,
            IsRewardedByAd = price.Advertisement,
        });
        return true;
    }

    /// <summary>Reports that an advert was watched. Only the one in the mailbox pays coins.</summary>
    public void ReportAdWatching(int userAdTier, AdKind kind, int coinRewarded)
    {
        if (kind != AdKind.MailBox && coinRewarded > 0)
        {
            LogSystem.Error($"SyncReportModule.ReportAdWatching(): Invalid parameter. kind={kind}, coinRewarded={coinRewarded}");
            return;
        }
        Client.Add(ServerItem.NewCoin(coinRewarded));
        InitiatePostReportedReq(new AdWatchedReqV3 { UserAdTier = userAdTier, Kind = kind, CoinRewarded = coinRewarded });
    }

    public void ReportPhotoStudioPlayed(int group, int prevPhase, int phase, int prevLevel, int level, bool isCleared) => InitiatePostReportedReq(
        new PhotoStudioPlayedReq { Group = group, PrevPhase = prevPhase, PrevLevel = prevLevel, Phase = phase, Level = level, IsCleared = isCleared });

    public void ReportEvent(string eventName, KeyValueLine args) =>
        InitiatePostReportedReq(new EventHappened { EventName = eventName, Args = args.ToString() });

    public void ReportReviewAskEvent(ABTestType type, string kind, ReviewAskResult result) =>
        ReportEvent(AnalyticEvent.REVIEW_ASK, new() { ["ABTestType"] = $"{type}", ["Kind"] = kind, ["Result"] = $"{result}" });

    public void ReportButterflyCatched(string eventId, int count) =>
        ReportEvent(AnalyticEvent.BUTTERFLY_CATCHED, new() { ["EventId"] = eventId, ["Count"] = $"{count}" });

    /// <summary>Reports a failed payment. Sent only once and without the journal, because it changes no balance.</summary>
    public void ReportPayFail(string reason, string productId, string productName, string localizedPrice, string market) =>
        new ReportPayFailReq { Reason = reason, ProductId = productId, ProductName = productName, LocalizedPrice = localizedPrice, Market = market }
            .Request();

    /// <summary>Writes items to the log.</summary>
    public static void Dump(List<ServerItem> items, string methodName)
    {
        if (!string.IsNullOrEmpty(methodName)) LogSystem.Info(methodName);
        foreach (var item in items) LogSystem.Info(item.Dump());
    }

    void PayClear(StagePlayInfo info, int coins, int seasonCoins)
    {
        if (info.Kind == StageKind.Main)
        {
            Client.StageNumber = Math.Max(Client.StageNumber, info.StageNumber + 1);
            Client.Add(ServerItem.NewStar(1));
        }
        Client.Add(ServerItem.NewEventTicket(GetTicketReward(info)));
        Client.Add(ServerItem.NewCoin(coins));
        Client.Add(ServerItem.NewStackable(ServerItemType.SeasonCoin, seasonCoins));
    }
}
