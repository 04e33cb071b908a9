/*
 * Lets developers change what the player owns, by two routes. Coins, season coins, stars and
 * tickets go through Gain or Empty, which build a server request and hand it to Ask to wait for
 * the reply. Lives and battery packs are changed by direct calls to Heart and BatteryPack. No
 * command here writes to a counter; the counters follow the messages about the changed state.
 */
using System.Collections;

namespace Varnok;

// The part of the status bar with commands that give developers anything, or take it away.
public partial class PlayerStatus
{
    const string DEV_GROUP = "Varnok Resource";
    const int DEV_INFINITE_HOURS = 2;

    [DevCommand("Varnok", "Player Status 상태 로그")]
    public void PrintCurrentPlayerStatusState()
    {
        foreach (var status in statusEntities) status.PrintCurrentState();
    }

    [DevCommand(DEV_GROUP, "코인 3000개 획득")] IEnumerator Dev_GainCoin() => Gain(ServerItemType.Coin, count: 3000, "코인을");
    [DevCommand(DEV_GROUP, "코인을 0개로")] IEnumerator Dev_ResetCoin() => Empty(ServerItemType.Coin, "코인을");
    [DevCommand(DEV_GROUP, "시즌 코인 1000개 획득")] IEnumerator Dev_GainSeasonCoin() => Gain(ServerItemType.SeasonCoin, count: 1000, "코인을");
    [DevCommand(DEV_GROUP, "시즌 코인을 0개로")] IEnumerator Dev_ResetSeasonCoin() => Empty(ServerItemType.SeasonCoin, "코인을");
    [DevCommand(DEV_GROUP, "별 10개 획득")] IEnumerator Dev_GainStar() => Gain(ServerItemType.Star, count: 10, "별을");
    [DevCommand(DEV_GROUP, "별 0개로")] IEnumerator Dev_ResetStar() => Empty(ServerItemType.Star, "별을");
    [DevCommand(DEV_GROUP, "이벤트 티켓 30개 획득")] IEnumerator Dev_GainEventTicket() => Gain(ServerItemType.EventTicket, count: 30, "이벤트 티켓을");
    [DevCommand(DEV_GROUP, "이벤트 티켓 0개로")] IEnumerator Dev_ResetEventTicket() => Empty(ServerItemType.EventTicket, "이벤트 티켓을");

    [DevCommand(DEV_GROUP, "하트 가득 충전")] void Dev_ChargeHeart() => Heart.Refill();
    [DevCommand(DEV_GROUP, "하트 제거")] void Dev_ResetHeart() => Heart.Remove_Dev();
    [DevCommand(DEV_GROUP, "무제한 하트 2시간 추가")] void Dev_SetInfiniteHeart() => Heart.AddInifiniteTime(TimeSpan.FromHours(DEV_INFINITE_HOURS));
    [DevCommand(DEV_GROUP, "무제한 하트 제거")] void Dev_UnsetInfiniteHeart() => Heart.RemoveInfiniteTime_Dev();
    [DevCommand(DEV_GROUP, "배터리팩 가득 충전")] void Dev_ChargeBatteryPack() => BatteryPack.Refill();
    [DevCommand(DEV_GROUP, "배터리팩 제거")] void Dev_ResetBatteryPack() => BatteryPack.Remove_Dev();

    /// <summary>
    /// Adds to the balance, whereas Empty sets it to zero outright. The text in what must bring its
    /// own Korean object particle, because it is joined directly to the rest of the failure
    /// message: "코인을" and " 추가하는데 실패하였습니다." make one sentence.
    /// </summary>
    static IEnumerator Gain(ServerItemType type, int count, string what) =>
        Ask(new ServerDevModule.DevAddItemReq { Item = ServerItem.NewStackable(type, count) }, what + " 추가하는데 실패하였습니다.");

    static IEnumerator Empty(ServerItemType type, string what) =>
        Ask(new ServerDevModule.DevSetItemReq { Item = ServerItem.NewStackable(type, count: 0) }, what + " 초기화하는데 실패하였습니다.");

    static IEnumerator Ask<T>(T request, string failure) where T : SuccessRequestBase
    {
        // Success is read only after this wait, since the reply decides it. A failure is logged
        // and nothing is retried.
        yield return WaitFor.Reply(request);
        if (!request.Success) LogSystem.Error(failure);
    }
}
