/*
 * Brings the server's balances in line with what a player has already spent or earned in the game.
 * Apply lets a report change the account only if its id is higher than the last one recorded, and
 * then fills in the totals in either case. Change picks the booking by the report's type, with
 * Clear shared by both versions of a stage result. TellTotals writes the balances into the report
 * itself, which thereby becomes the answer. It has to run after Change, or the client would
 * receive outdated numbers.
 */
using Varnok;
using Varnok.Protocol;
using static Varnok.Protocol.ServerItemType;

namespace Services;

/// <summary>
/// Applies to the account what the client has already done to its own copy. Both must follow the same rules, or balances would jump.
/// No report is ever refused, since the client would send it again at every login.
/// </summary>
static class Reports
{
    const int TICKETS = 2, HARD_STAGE_TICKETS = 4;

    /// <summary>Applies a report. One that was applied before only gets the totals.</summary>
    public static bool Apply(Visit visit, PostReportReq report)
    {
        // Ids have to rise for each account. With 7 recorded, report 8 is applied, while 7 or 5
        // changes nothing.
        if (report.PostReportId > visit.Account.LastReportId)
        {
            // The id and the balances belong to the same account and are saved together, so a
            // report cannot be booked without being remembered.
            visit.Account.LastReportId = report.PostReportId;
            Change(visit, report);
        }
        TellTotals(visit.Account, report);
        return true;
    }

    /// <summary>
    /// A report that matches no case changes no balance, yet its id still counts as applied.
    /// </summary>
    static void Change(Visit visit, PostReportReq report)
    {
        var account = visit.Account;
        switch (report)
        {
            case StageStartedReqV3 start:
                account.Take(start.UsedItems);
                break;
            case ItemUsedReq use:
                account.Take(use.UsedItems);
                break;
            // A stage that was not cleared matches neither result case, so it earns nothing here.
            case StagePlayResultReqV3 { IsCleared: true } win:
                Clear(account, win.Kind, win.StageNumber, win.IsHardStage, win.CoinRewarded);
                account.Add(SeasonCoin, win.SeasonCoinRewarded);
                break;
            case StagePlayResultReqV2 { IsCleared: true } win:
                Clear(account, win.Kind, win.StageNumber, win.IsHardStage, win.RewardCoin);
                break;
            case StarUsedReq use:
                account.Take(Star, use.UsedStarCount);
                break;
            case CostumeBoughtReqV2 purchase:
                account.Take(Coin, purchase.CoinCost);
                account.Take(EventTicket, purchase.EventTicketCost);
                break;
            case StoryRewardedReq reward:
                account.Add(reward.RewardedItems);
                break;
            case EventRewardedReq reward:
                account.Add(reward.RewardedItems);
                break;
            case AdRewardedReq reward:
                account.Add(reward.RewardedItems);
                break;
            case AdWatchedReqV3 advert:
                account.Add(Coin, advert.CoinRewarded);
                break;
            case AdWatchedReqV2 advert:
                // This version brings only the kind of advert, so the amount is looked up; V3
                // brings the amount itself.
                account.Add(Coin, AdKindUtil.ToReward(advert.Kind).Count);
                break;
            // This case and the next only write to the log and leave the balances alone.
            case PhotoStudioPlayedReq round:
                visit.Log($"photo studio {round.Group}, phase {round.Phase}, level {round.Level}, cleared: {round.IsCleared}");
                break;
            case EventHappened happened:
                visit.Log($"{happened.EventName} {happened.Args}");
                break;
        }
    }

    static void Clear(Account account, StageKind kind, int stageNumber, bool isHard, int coins)
    {
        if (kind == StageKind.Main)
        {
            // Winning an old stage must not set the player back: at 40, a win of stage 12 gives 13
            // and 40 stays, while a win of stage 40 gives 41. The sum is made as a long and then
            // clamped, so the highest int cannot wrap to a negative number.
            account.StageNumber = Math.Max(account.StageNumber, int.CreateSaturating(stageNumber + 1L));
            account.Add(Star, 1);
            account.Add(EventTicket, isHard ? HARD_STAGE_TICKETS : TICKETS);
        }
        // A repeated stage brings no star and no progress, and its tickets do not depend on
        // whether it is hard.
        if (kind == StageKind.Repeat) account.Add(EventTicket, TICKETS);
        // Coins are added for every kind of stage, also for those that bring no tickets.
        account.Add(Coin, coins);
    }

    static void TellTotals(Account account, PostReportReq report)
    {
        switch (report)
        {
            case StageStartedReqV3 start:
                start.TotalItems = account.Totals();
                break;
            case ItemUsedReq use:
                use.TotalItems = account.Totals();
                break;
            // Unlike in Change, IsCleared is not asked for: a lost stage is answered with the
            // balances too.
            case StagePlayResultReqV3 result:
                result.TotalCoinCount = account[Coin];
                result.TotalStarCount = account[Star];
                result.TotalEventTicketCount = account[EventTicket];
                result.TotalSeasonCoinCount = account[SeasonCoin];
                break;
            case StagePlayResultReqV2 result:
                result.TotalCoinCount = account[Coin];
                result.TotalStarCount = account[Star];
                result.TotalEventTicketCount = account[EventTicket];
                break;
            case StarUsedReq use:
                use.TotalStarCount = account[Star];
                break;
            case CostumeBoughtReqV2 purchase:
                purchase.TotalCoinCount = account[Coin];
                purchase.TotalEventTicketCount = account[EventTicket];
                break;
            case StoryRewardedReq reward:
                reward.TotalItems = account.Totals();
                break;
            case EventRewardedReq reward:
                reward.TotalItems = account.Totals();
                break;
            case AdRewardedReq reward:
                reward.TotalItems = account.Totals();
                break;
            case AdWatchedReqV3 advert:
                advert.TotalCoinCount = account[Coin];
                break;
            case AdWatchedReqV2 advert:
                advert.TotalCoinCount = account[Coin];
                break;
        }
    }
}
