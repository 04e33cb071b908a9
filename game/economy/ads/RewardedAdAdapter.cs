/*
 * Turns the ad network's messages into one reply for each ShowRequest. ProcessRequest loads an
 * advert if none is ready, shows it, waits until it is closed and replies. The handlers store the
 * answers in loaded, showed and closed, which the coroutines poll frame by frame, so Load and Show
 * must clear them before they start a step. In the reply, Success means that the advert was shown,
 * and IsCompleted that the reward is earned.
 */
using System.Collections;

namespace Varnok;

/// <summary>Loads a rewarded advert while input is blocked, shows it, and decides whether the player has earned the reward.</summary>
public class RewardedAdAdapter : AdAdapter
{
    const float LOAD_TIMEOUT = 10, SHOW_TIMEOUT = 5;

    /// <summary>The seconds of watching that earn the reward, even when the ad network says otherwise.</summary>
    const double PATIENT_SECONDS = 14;

    readonly ResultReport resultReportMsg = new();

    [Injection] readonly TimeModule timeModule = null!;
    [Managed] RewardedAd rewardedAd = null!;

    // The answers of the ad network since the present step began. Other placements load at the same time, so only messages about this
    // adapter's own advert are kept.
    RewardedAd.Loaded? loaded;
    RewardedAd.Showed? showed;
    RewardedAd.Closed? closed;
    bool isGivenUp;

    public override string UnitId => rewardedAd.UnitId;
    public override string MediationAdapterClassName => rewardedAd.MediationAdapterClassName;

    public override void Prepare()
    {
        // AdModule.Finish calls this after each watch, so that the next advert starts loading
        // early.
        if (!IsShowing) StartLoading();
    }

    protected override bool OnSetup(string unitId) => (rewardedAd = new()).Setup(unitId);
    protected override void OnCleanup() { }

    protected override IEnumerator ProcessRequest(ShowRequest req)
    {
        var start = timeModule.ClockTime;
        if (!rewardedAd.IsLoaded)
        {
            yield return Load();
            // Covers both a load that failed and one that the player canceled, which leaves loaded
            // null.
            if (loaded is not { Success: true })
            {
                // The player is told before the reply, because AdModule.Watch shows no dialog when
                // Success is false.
                yield return ExplainLoadFailure();
                req.ReplyResult(success: false);
                yield break;
            }
        }
        LogSystem.Info("광고 로드 소요시간: " + (timeModule.ClockTime - start).TotalSeconds);

        start = timeModule.ClockTime;
        yield return Show();
        if (showed is not { Success: true })
        {
            Report(showed == null ? "ShowTimeout" : "ShowFailed", showed?.Message ?? "Timeout");
            yield return AdModule.Tell("desc_errorAd");
            req.ReplyResult(success: false);
            yield break;
        }
        while (closed == null) yield return null;
        var seconds = (timeModule.ClockTime - start).TotalSeconds;
        LogSystem.Info("광고 시청 소요시간: " + seconds);

        // Closed without a reward after 20 seconds, the watch still counts (20 > 14) and is
        // reported as CompletedWithCancel; after 10 seconds it is Canceled. The time runs from
        // before Show, so it includes the wait for the advert to appear.
        req.IsCompleted = closed.IsEarnedReward || seconds > PATIENT_SECONDS;
        Report(closed.IsEarnedReward ? "Completed" : req.IsCompleted ? "CompletedWithCancel" : "Canceled");
        // True even for a canceled advert: AdModule.Watch then uses IsCompleted to choose between
        // Complete and Cancel.
        req.ReplyResult(success: true);
    }

    void StartLoading()
    {
        if (rewardedAd.IsLoaded) return;
        LogSystem.Info("Prepare " + UnitId);
        rewardedAd.LoadAd();
    }

    /// <summary>Loads the advert. When that takes long, the player can cancel it.</summary>
    IEnumerator Load()
    {
        // The handlers also store answers to loads begun by Prepare. An old failure left here
        // would end the wait at once.
        loaded = null;
        input.Take(isSeen: true);
        StartLoading();
        for (var end = Time.UnscaledNow + LOAD_TIMEOUT; loaded == null && Time.UnscaledNow < end;) yield return null;
        if (loaded == null)
        {
            // Any click on the input block sets this flag, so an earlier one must be forgotten.
            // From here on there is no time limit: only an answer or the cancel button ends the
            // wait.
            isGivenUp = false;
            InputBlockModule.BlockWaiting(I18N.GetText("desc_requestDelayed"), I18N.GetText("btn_cancel"));
            while (loaded == null && !isGivenUp) yield return null;
        }
        input.Release();
    }

    /// <summary>
    /// Not an iterator: the report goes out as soon as this is called, and the returned dialog
    /// coroutine runs afterwards.
    /// </summary>
    IEnumerator ExplainLoadFailure()
    {
        Report(loaded == null ? "LoadCanceled" : "LoadFailed");
        if (loaded == null) return AdModule.Tell("desc_canceledAd");
        if (loaded.Message is AdMobModule.NO_FILL or AdMobModule.NO_AD_TO_SHOW) return AdModule.Tell("desc_errorAd2");
        LogSystem.Error($"The advert {UnitId} could not be loaded: {loaded.Message}");
        return AdModule.Tell("desc_errorAd");
    }

    IEnumerator Show()
    {
        showed = null;
        // Otherwise the previous advert's closing would end the wait in ProcessRequest and decide
        // this reward.
        closed = null;
        input.Take(isSeen: true);
        rewardedAd.Show();
        for (var end = Time.UnscaledNow + SHOW_TIMEOUT; showed == null && Time.UnscaledNow < end;) yield return null;
        input.Release();
    }

    void Report(string result, string? desc = null)
    {
        // One message object serves all reports, so each field is set every time, even Desc to
        // null, or the last report's text would remain.
        resultReportMsg.Adapter = this;
        resultReportMsg.Result = result;
        resultReportMsg.Desc = desc;
        resultReportMsg.Dispatch();
    }

    [Handler] void Handler(RewardedAd.Loaded msg) => Keep(msg, ref loaded);
    [Handler] void Handler(RewardedAd.Showed msg) => Keep(msg, ref showed);
    [Handler] void Handler(RewardedAd.Closed msg) => Keep(msg, ref closed);
    [Handler] void Handler(InputBlockModule.ButtonClicked msg) => isGivenUp = true;

    void Keep<T>(T msg, ref T? kept) where T : RewardedAd.RewardedAdMessageBase
    {
        // The first answer stays until Load or Show clears the field; later ones are ignored.
        if (msg.RewardedAd == rewardedAd) kept ??= msg;
    }
}
