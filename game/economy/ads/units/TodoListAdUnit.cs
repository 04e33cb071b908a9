namespace Varnok;

/// <summary>Offers coins in the list of quests. <see cref="AdModule"/> doesn't register it, so no player sees it.</summary>
public class TodoListAdUnit : CountLimitAdUnit
{
    public override AdKind Kind => AdKind.TodoList;
    public override AdReward Reward { get; } = new(AdRewardKind.Coin, amount: 50);

    protected override string UnitId => AppKey.TODO_LIST_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_TODO COIN", "TODO");

    public override bool IsActive() => Level.IsCleared(10);
}
