using System.Collections;

namespace Varnok;

// The part of the module that runs a single watch, from the request to the reward.
public partial class AdModule
{
    [Injection] readonly SyncReportModule syncModule = null!;
    [SceneObject("UIRoot/UICharacterCanvas")] readonly RectTransform itemFlyCanvas = null!;

    /// <summary>Whether the watch under way, or the last of several in a row, has earned its reward.</summary>
    bool isEarned;

    /// <summary>Shows a dialog that says why a watch has paid nothing.</summary>
    internal static IEnumerator Tell([Names(NameKind.Text)] string textId) =>
        BasicDialog.Wait(I18N.GetText(textId), I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);

    IEnumerator WatchToTheEnd(AdUnit unit)
    {
        isEarned = false;
        yield return AtEnd.GoOn(() => Finish(unit, isEarned));
        yield return Watch(unit);
    }

    IEnumerator Watch(AdUnit unit)
    {
        if (!unit.IsActive() || !unit.IsAvailable())
            LogSystem.Info($"비활성 상태의 광고 시청 요청 - Kind = {unit.Kind}, IsActive = {unit.IsActive()}, IsAvailable = {unit.IsAvailable()}");
        if (!DebugOptions.EditorAdSuccess) yield return Exit.AndContinue(Fail(unit));
        var request = new AdAdapter.ShowRequest();
        yield return WaitFor.Reply(request, unit.Adapter);
        if (request is { Success: true, IsCompleted: true }) yield return Exit.AndContinue(Complete(unit));
        unit.UpdateWatchTime(isStarted: request.Success);
        if (request.Success) yield return Exit.AndContinue(Cancel(unit));
    }

    /// <summary>Lets a watch fail, for a developer who wants to see what happens then.</summary>
    IEnumerator Fail(AdUnit unit)
    {
        yield return Tell("desc_errorAd");
        unit.UpdateWatchTime(isStarted: false);
    }

    IEnumerator Cancel(AdUnit unit)
    {
        unit.WatchFinish(isCompleted: false);
        yield return Tell("desc_canceledAd");
    }

    IEnumerator Complete(AdUnit unit)
    {
        Grant(unit);
        isEarned = true;
        if (unit.Reward is not { } reward) yield break;
        var dialog = AdRewardDialog.Show(unit.Kind, reward, visibleWatchMore: unit.IsActive() && unit.IsAvailable());
        yield return HandOver(dialog, reward.Kind);
        yield return dialog.WaitForClose();

        if (dialog.ConfirmType != DialogConfirmType.Other) yield break;
        isEarned = false;
        yield return Exit.AndContinue(Watch(unit));
    }

    /// <summary>Lets the reward fly to its counter, which comes in front for that, when the player has answered the dialog.</summary>
    IEnumerator HandOver(AdRewardDialog dialog, AdRewardKind reward)
    {
        yield return AtEnd.GoOn(() =>
        {
            new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = false }.Dispatch();
            SetTrackMode(reward, isTrackMode: true);
            dialog.Close();
        });
        yield return dialog.WaitForOpening();
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = true }.Dispatch();
        yield return dialog.WaitForInput();
        dialog.Hide();
        yield return FlyToStatusBar(dialog.RewardIcon);
    }

    /// <summary>Freezes the reward's counter, or lets it follow the balance again once the reward has flown to it.</summary>
    static void SetTrackMode(AdRewardKind kind, bool isTrackMode)
    {
        if (kind == AdRewardKind.Coin) EntitySystem.Get<CoinStatus>()?.SetTrackMode(isTrackMode, SyncResources.Coin);
        else if (kind == AdRewardKind.Heart) EntitySystem.Get<HeartStatus>()?.SetTrackMode(isTrackMode, Heart.CurrentState);
        else EntitySystem.Get<BatteryPackStatus>()?.SetTrackMode(isTrackMode, BatteryPack.CurrentCount);
    }

    IEnumerator FlyToStatusBar(Transform? icon)
    {
        if (!icon) yield break;
        var flight = new TownUtility.ItemFlyData { Type = TownUtility.GetItemFlyTypeFromName(icon.Name), Tr = icon, CanvasTr = itemFlyCanvas };
        yield return new InputBlockingChore(TownUtility.ItemFlyChore(flight));
    }

    /// <summary>
    /// Counts and reports the watch, which pays coins, and gives a life or battery pack without restarting its timer. All this is saved
    /// together, so that the program can't end with the watch used up and nothing paid.
    /// </summary>
    void Grant(AdUnit unit)
    {
        unit.UpdateWatchTime(isStarted: true);
        unit.WatchFinish(isCompleted: true);
        UserRecord.Increase(UserRecordType.WatchAdvertisement, amount: 1);
        HvAdsModule.TrackingEvent("AD_DAILY USERS", isOnceADay: true);
        HvAdsModule.TrackingEvent("AD_DAILY COMPLETION", isOnceADay: false);
        HvAdsModule.TrackingEvent("AD_USERS_UNIQ", isOnceADay: false);
        var reward = unit.Reward;
        if (reward != null) SetTrackMode(reward.Kind, isTrackMode: false);
        syncModule.ReportAdWatching(GetTier(), unit.Kind, reward is { Kind: AdRewardKind.Coin } ? reward.Amount : 0);
        if (reward is { Kind: AdRewardKind.Heart }) Heart.Charge(amount: 1, -Heart.GetChargeElapsedTime(), allowOverCharge: false);
        if (reward is { Kind: AdRewardKind.BatteryPack }) BatteryPack.Charge(amount: 1, -BatteryPack.GetChargeElapsedTime(), allowOverCharge: false);
    }

    void Finish(AdUnit unit, bool success)
    {
        watchFinishedMsg.AdKind = unit.Kind;
        watchFinishedMsg.Success = success;
        watchFinishedMsg.Dispatch();
        unit.Adapter.Prepare();
    }
}
