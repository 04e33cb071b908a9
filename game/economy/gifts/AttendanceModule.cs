using System.Collections;

namespace Varnok;

/// <summary>
/// Gives the daily gift when asked to and one is due: first the gifts of a new player's eight days, then those of the weekly rows. The
/// counters in the status bar stand still meanwhile, and change when the gift lands on them.
/// </summary>
public partial class AttendanceModule : Module
{
    /// <summary>The switch of the configuration that stops gifts from coming by themselves.</summary>
    public const string NO_GIFTS = "NoGifts";

    const StatusType REWARD_COUNTERS = StatusType.Coin | StatusType.Heart | StatusType.EventTicket | StatusType.SeasonCoin;

    /// <summary>How long no gift is asked for after a claim that failed.</summary>
    static readonly TimeSpan coolTime = TimeSpan.FromHours(6);

    [Injection] readonly TimeModule timeModule = null!;

    readonly FirstDailyReward firstDailyReward = new();
    readonly BasicDailyReward basicDailyReward = new();

    Chore? checkChore;
    DateTime? nextCheckAvailableTime;

    /// <summary>Asks for the gift that is due. Succeeds also when none is due; fails when it is declined or a claim fails.</summary>
    public class CheckAttendanceRequest : SuccessRequestBase
    {
        public bool FromPopupSequence, IgnoreCoolTime;
    }

    /// <summary>Sent when the server has told which daily gifts the player has claimed.</summary>
    public class StateUpdated : MessageBase
    {
        public DailyRewardSolid Solid = null!;
    }

    /// <summary>Freezes counters at their balance, or lets them follow it again.</summary>
    public class SetTrackModeCall : MessageBase
    {
        public StatusType TargetStatusType;
        public bool Value;
    }

    public override void OnRegistered()
    {
        // The second object finds the first by injection.
        firstDailyReward.Setup();
        basicDailyReward.Setup();
    }

    public override void OnUnregistering()
    {
        if (checkChore != null) checkChore.OnFinished = null;
        Smart.Cleanup(ref checkChore);
        basicDailyReward.Cleanup();
        firstDailyReward.Cleanup();
    }

    /// <summary>Freezes counters at their balance, or lets them follow it again. Ignores counters that a daily gift can't change.</summary>
    public static void SetTrackMode(bool isTrackMode, StatusType targetStatus)
    {
        targetStatus &= REWARD_COUNTERS;
        if ((targetStatus & StatusType.Heart) != 0) EntitySystem.Get<HeartStatus>()?.SetTrackMode(isTrackMode, Heart.CurrentState);
        foreach (var counter in EntitySystem.Enumerable<BalanceStatus>())
            if ((targetStatus & counter.StatusType) != 0)
                counter.SetTrackMode(isTrackMode, counter.Balance);
    }

    bool IsDeclined(CheckAttendanceRequest request) =>
        checkChore is { IsExecuting: true } || GameSystem.IsConfigOn(NO_GIFTS)
        || !request.IgnoreCoolTime && nextCheckAvailableTime is { } next && timeModule.ClockTime < next
        || !request.FromPopupSequence && !TownPopupSequenceModule.IsSequenceEnd();

    /// <summary>Claims what is due. On the last of the first eight days, the player also gets the first weekly gift.</summary>
    IEnumerator Check(CheckAttendanceRequest request)
    {
        foreach (var reward in new DailyReward[] { firstDailyReward, basicDailyReward })
        {
            if (!reward.IsAvailable()) continue;
            SetTrackMode(isTrackMode: false, REWARD_COUNTERS);
            var claim = ChoreReturn.Call(reward.Claim());
            yield return claim;
            SetTrackMode(isTrackMode: true, REWARD_COUNTERS);
            if (claim.Value) continue;
            nextCheckAvailableTime = timeModule.ClockTime + coolTime;
            yield break;
        }
        request.Success = true;
    }

    static void Announce(bool isSuccess, DailyRewardSolid? solid)
    {
        if (isSuccess) new StateUpdated { Solid = solid ?? new() }.Dispatch();
    }

    [RequestHandler]
    void Handler(CheckAttendanceRequest request)
    {
        request.Success = false;
        if (IsDeclined(request))
        {
            request.Reply();
            return;
        }
        checkChore = Chore.Create(Check(request));
        checkChore.OnFinished = check =>
        {
            if (check.IsCanceled) SetTrackMode(isTrackMode: true, REWARD_COUNTERS);
            request.Reply();
        };
        checkChore.Execute();
    }

    [ReplyHandler] void Handler(SyncReqV3 reply) => Announce(reply.Success, reply.DailyRewardSolid);
    [ReplyHandler] void Handler(FirstDailyRewardReq reply) => Announce(reply.Success, reply.Solid);
    [ReplyHandler] void Handler(BasicDailyRewardReq reply) => Announce(reply.Success, reply.Solid);

    [Handler] void Handler(SetTrackModeCall call) => SetTrackMode(call.Value, call.TargetStatusType);
    [Handler] void Handler(LogoutModule.AccountCleared msg) => nextCheckAvailableTime = null;
}
