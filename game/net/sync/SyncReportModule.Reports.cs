namespace Varnok;

/// <summary>What the game can report. Each change is made to the client copy just as the server will make it.</summary>
public partial class SyncReportModule
{
    const int TICKETS_PER_STAGE = 2, TICKETS_PER_DIFFICULT_STAGE = 4;

    /// <summary>The tickets that a win of that stage gives.</summary>
    public static int GetTicketReward(StagePlayInfo info) => info.Kind switch
    {
        StageKind.Main when info.IsDifficultStage() => TICKETS_PER_DIFFICULT_STAGE,
        StageKind.Main or StageKind.Repeat => TICKETS_PER_STAGE,
        _ => 0
    };

    /// <summary>False for none, or more than the player has.</summary>
    public bool UseStar(int amount)
    {
        if (amount <= 0 || Client.Star < amount) return false;
        Client.Star -= amount;
        InitiatePostReportedReq(new StarUsedReq { UsedStarCount = amount });
        return true;
    }

    /// <summary>False, and nothing is taken, when one of them is missing.</summary>
    public bool UseItem(List<ServerItem> items)
    {
        if (!Client.IsAffordable(items)) return false;
        Client.Remove(items);
        InitiatePostReportedReq(new ItemUsedReq { UsedItems = [.. items] });
        return true;
    }

    /// <param name="usedBoosterItems">Taken from what the player owns, without a test.</param>
    /// <param name="appliedBoosterItems">All that lie on the board, infinite ones too.</param>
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

    /// <summary>Only a cleared stage pays, whatever the amounts say.</summary>
    public void FinishStage(StagePlayInfo info, bool isCleared, bool isGiveUp, float objectiveProgress, int turnUsed, int turnLeft,
        int continueCount, int coinRewarded, int seasonCoinRewarded, Heart.State heartState)
    {
        if (isCleared) PayClear(info, coinRewarded, seasonCoinRewarded);
        InitiatePostReportedReq(new StagePlayResultReqV3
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
        });
    }

    /// <param name="items">The report keeps this very list.</param>
    public void GainStoryReward(string rewardId, List<ServerItem> items)
    {
        Client.Add(items);
        InitiatePostReportedReq(new StoryRewardedReq { RewardId = rewardId, RewardedItems = items });
    }

    /// <summary>The reward's costumes are left to the caller. One without a row is not reported.</summary>
    public void GainEventReward(string rewardId, EventRewardDB.Item rewardItem)
    {
        if (string.IsNullOrEmpty(rewardItem.Id)) return;
        Client.Add(rewardItem.ServerItems);
        InitiatePostReportedReq(new EventRewardedReq { RewardId = rewardId, RewardBundleId = rewardItem.Id, RewardedItems = rewardItem.ServerItems });
    }

    /// <param name="items">The report keeps this very list.</param>
    public void GainAdReward(string adType, List<ServerItem> items)
    {
        Client.Add(items);
        InitiatePostReportedReq(new AdRewardedReq { AdType = adType, ClockTime = Time.LocalNow.ToClockTime(), RewardedItems = items });
    }

    /// <summary>Pays for a costume; the wardrobe collects it. False for no costume, a price below nothing, or one that is too high.</summary>
    public bool BuyCostume(string costumeKey, CostumeSalePrice price)
    {
        if (price.Gold < 0 || price.EventTicket < 0 || string.IsNullOrEmpty(costumeKey)) return false;
        if (Client.Coin < price.Gold || Client.EventTicket < price.EventTicket) return false;
        Client.Coin -= price.Gold;
        Client.EventTicket -= price.EventTicket;
        UserRecord.Increase(UserRecordType.UseCoin, price.Gold);
        UserRecord.Increase(UserRecordType.UseEventTicket, price.EventTicket);
        // The tickets spent are the runway miles.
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

    /// <summary>Only the film in the mailbox pays coins.</summary>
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

    /// <summary>Sent at once and only once: it changes nothing.</summary>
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
