using System.Collections;

namespace Varnok;

/// <summary>Makes boosters free for a while. Until the server's clock is known, nothing is free and no time can be added.</summary>
public class InfiniteBooster : Module
{
    const int DEV_MINUTES = 30;

    /// <summary>The items that make boosters free, in the order of the slots before a stage.</summary>
    static readonly ServerItemType[] infiniteTypes =
        [ServerItemType.InfiniteBoosterRnB, ServerItemType.InfiniteBoosterCube, ServerItemType.InfiniteBoosterBomb];

    static bool isInitialized;

    /// <summary>Sent when the free time of a booster was extended.</summary>
    public class InfiniteBoosterAdded : MessageBase
    {
        /// <summary>The index of the booster's slot before a stage.</summary>
        public int BoosterIndex;
    }

    /// <summary>Returns the item that makes the booster of this slot free.</summary>
    public static ServerItemType TranslateInfiniteItem(int index) => TranslateInfiniteItem(SyncResources.BoosterIndexToType(index));

    /// <summary>Returns the item that makes this booster free; the type itself, with a warning, if it is no such booster.</summary>
    public static ServerItemType TranslateInfiniteItem(ServerItemType type)
    {
        if (type is >= ServerItemType.BoosterRocketAndButterfly and <= ServerItemType.BoosterCube)
            return ServerItemType.InfiniteBoosterRnB + (type - ServerItemType.BoosterRocketAndButterfly);
        Warn(nameof(TranslateInfiniteItem), type);
        return type;
    }

    public static void AddInfiniteTime(ServerItemType type, TimeSpan duration)
    {
        if (!HasPeriod(type, "AddInfiniteBoosterTime")) return;
        EndTime(type) = InfinitePeriod.Extend(EndTime(type), duration);
        StorageModule.SaveNow<BasicStorage>();
        new InfiniteBoosterAdded { BoosterIndex = Array.IndexOf(infiniteTypes, type) }.Dispatch();
    }

    public static bool IsInfiniteTime(ServerItemType type) => HasPeriod(type, "IsInfiniteBoosterTime") && TimeModule.UtcNow() <= EndTime(type);

    /// <inheritdoc cref="Heart.GetInfiniteRemainTime"/>
    public static int GetInfiniteRemainTime(ServerItemType type, long customEndTimeTick = 0) =>
        HasPeriod(type, "GetInfiniteRemaintTime") ? InfinitePeriod.SecondsLeft(EndTime(type), customEndTimeTick) : 0;

    public static string GetInfiniteRemainTimeString(ServerItemType type, long customEndTimeTick = 0) =>
        I18N.GetLocalizedTimeSpanForStatus(TimeSpan.FromSeconds(GetInfiniteRemainTime(type, customEndTimeTick)));

    public static void Dev_RemoveInfiniteTime(ServerItemType type)
    {
        if (Array.IndexOf(infiniteTypes, type) < 0) return;
        EndTime(type) = DateTime.MinValue;
        StorageModule.SaveNow<BasicStorage>();
    }

    public override void OnUnregistering() => isInitialized = false;

    static bool HasPeriod(ServerItemType type, string operation)
    {
        if (!isInitialized) return false;
        if (Array.IndexOf(infiniteTypes, type) >= 0) return true;
        Warn(operation, type);
        return false;
    }

    internal static ref DateTime EndTime(ServerItemType type)
    {
        if (type == ServerItemType.InfiniteBoosterRnB) return ref BasicStorage.InfiniteBoosterRocketAndButterflyEndTime;
        return ref type == ServerItemType.InfiniteBoosterBomb ? ref BasicStorage.InfiniteBoosterBombEndTime : ref BasicStorage.InfiniteBoosterCubeEndTime;
    }

    static void Warn(string operation, ServerItemType type) => LogSystem.Warning($"InfiniteBooster.{operation}, 유효하지 않은 타입입니다. type={type}");

    [DevCommand("Varnok Resource", "무제한 부스터 30분 추가")]
    void Dev_AddInfiniteBooster() =>
        Chore.Execute(AskForBooster("Add Infinite Booster(1~3)", type => AddInfiniteTime(type, TimeSpan.FromMinutes(DEV_MINUTES))));

    [DevCommand("Varnok Resource", "무제한 부스터 제거")]
    void Dev_RemoveInfiniteBooster() => Chore.Execute(AskForBooster("Remove Infinite Booster(1~3)", Dev_RemoveInfiniteTime));

    static IEnumerator AskForBooster(string title, Action<ServerItemType> change) => DevQuestion.Ask(title, "부스터 타입 입력(1~3)", input =>
    {
        if (int.TryParse(input, out var number) && number is >= 1 and <= 3) change(TranslateInfiniteItem(number - 1));
    });

    [Handler] void Handler(TimeModule.Initialized msg) => isInitialized = true;
}
