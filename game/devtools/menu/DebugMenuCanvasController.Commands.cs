/*
 * Offers commands that test the device, print times, change the player's records or reset the
 * whole game. The reset has a fixed order: local saves first, then the server's play record, and
 * only if that succeeds StartOver leaves the running game and connects again. The record commands
 * share ChangeUserRecord, which asks for the new value.
 */
using System.Collections;

namespace Varnok;

// The part of the menu with commands of its own.
public partial class DebugMenuCanvasController
{
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly SyncReportModule syncModule = null!;

    [DevCommand("Varnok", "진동 테스트")]
    static void TestVibrate()
    {
        if (HapticModule.IsHapticSupported()) HapticModule.ExecuteHaptic(HapticType.HeavyImpact);
        else LogSystem.Info("This device cannot vibrate.");
    }

    [DevCommand("Varnok", "시간 로그 출력")]
    static void PrintDateTime()
    {
        LogSystem.Info("TimeModule.Now() = " + TimeModule.Now().ToStringWithInvariant());
        LogSystem.Info("TimeModule.UtcNow() = " + TimeModule.UtcNow().ToStringWithInvariant());
    }

    [DevCommand("Varnok Progress", "튜토리얼 리셋")] static void ResetTutorialClear() => Tutorial.ResetCleared();
    [DevCommand("Varnok Progress", "UserRecord 초기화")] static void ClearStoredUserRecord() => UserRecord.Dev_ClearStorageData();

    /// <summary>Turns the player into a new one, here and on the server. The saves are reset first, whatever the server answers.</summary>
    [DevCommand("Varnok Progress", "초기화")]
    IEnumerator InitializeGame()
    {
        InputBlockModule.BlockWaiting("초기화하고 있습니다!");
        // The release of the input is registered right after the block, before any step that waits
        // or may fail.
        yield return AtEnd.GiveBack(() => InputBlockModule.Allow(applyInstantly: false));
        StorageModule.MakeDefault<BasicStorage>();
        StorageModule.MakeDefault<CostumeStorage>();
        StorageModule.MakeDefault<StoryStorage>();
        StorageModule.MakeDefault<StashStorage>();
        StorageModule.SaveAllNow();
        Heart.Charge(Heart.MAX_COUNT, chargeTimeOffset: 0, allowOverCharge: false);

        var reset = new ServerDevModule.DevResetPlayRecordReq();
        yield return WaitFor.Reply(reset);
        // ServerDevModule forwards the request and passes on the server's result. On failure the
        // menu and the connection stay as they are, though the local saves are already reset.
        if (reset.Success) yield return StartOver();
        else LogSystem.Error("초기화에 실패하였습니다.");
    }

    IEnumerator StartOver()
    {
        syncModule.ForgetJournal();
        new CloseCall().Dispatch();
        new AppStateModule.ExitCall().Dispatch();
        // The two calls get a frame to take effect before the connection is touched.
        yield return null;
        // An open connection is closed and given a frame before it is opened again; a closed one
        // is opened directly.
        if (!serverModule.IsClosed)
        {
            serverModule.Close();
            yield return null;
        }
        serverModule.Open();
    }

    [DevCommand("Varnok", "HvAds(Adjust) 이벤트 발송 (Ad_Heart)")]
    static void TestEvent() => new HvAdsModule.TrackingEventCall { EventName = "AD_HEART", IsOnceADay = false }.Dispatch();

    [DevCommand("INAPP & Lusk", "페이스북 언링크")]
    static void FacebookUnlink() => GameSystem.FindModule<LuskModule>()?.SnsDisconnect(QoSnsType.FaceBook);

    [DevCommand("UserRecord", "보낸 하트 개수 변경")] static IEnumerator ChangeSendHeart() => ChangeUserRecord(UserRecordType.SendHeart);
    [DevCommand("UserRecord", "광고 시청 횟수 변경")] static IEnumerator ChangeWatchAdvertisement() => ChangeUserRecord(UserRecordType.WatchAdvertisement);
    [DevCommand("UserRecord", "접속 보상 횟수 변경")] static IEnumerator ChangeGetAttendanceRecord() => ChangeUserRecord(UserRecordType.GetAttendanceReward);
    [DevCommand("UserRecord", "코인 사용 개수 변경")] static IEnumerator ChangeUseCoin() => ChangeUserRecord(UserRecordType.UseCoin);
    [DevCommand("UserRecord", "나비 사용 횟수 변경")] static IEnumerator ChangeUseButterfly() => ChangeUserRecord(UserRecordType.UseButterfly);

    /// <summary>
    /// The action only runs for a confirmed text that isn't empty, so cancelling leaves the record
    /// unchanged. Text that can't be read as a number counts as 0.
    /// </summary>
    static IEnumerator ChangeUserRecord(UserRecordType type) =>
        DevQuestion.Ask("UserRecord: " + type, "변경할 값 입력", input => UserRecord.Dev_Set(type, StringConv.ToInt(input, defaultValue: 0)));
}
