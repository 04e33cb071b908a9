namespace Varnok;

/// <summary>
/// Runs the player's tools. While a button is armed, this module alone gets the taps on the board; a tap starts the tool's bomb, and
/// the tool is charged when that bomb bursts.
/// </summary>
public partial class ItemModule : Module, IBombSpawnable
{
    readonly StateUpdated stateUpdatedMsg = new();
    readonly UseFinished useFinishedMsg = new();

    // A play without a login has none, and only free tools.
    [Injection(CanBeNull = true)] readonly SyncReportModule? syncModule = null;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;

    Bomb? spawnedBomb;
    ItemButton? activeItemButton;

    /// <summary>The count of a tool has changed.</summary>
    public class StateUpdated : MessageBase;

    /// <summary>A tap with an armed button was taken; all buttons disarm.</summary>
    public class UseFinished : MessageBase
    {
        /// <summary>False when there was nothing to use the tool on.</summary>
        public bool Used;
        public PointI Cell;
    }

    /// <summary>The armed button is to disarm, if it may.</summary>
    public class Cancel : MessageBase;

    public class IsItemUsableQuery : QueryBase
    {
        public PointI Cell;
        public bool IsItemUsable;
    }

    /// <summary>A tool waits for the tap that uses it.</summary>
    public bool IsArmed => activeItemButton != null;

    /// <summary>The play gives this tool for free.</summary>
    public bool IsInfinity(ItemType itemType) => stageData.PlayInfo.HasSpecialty(FactsOf(itemType).Infinity);

    /// <summary>Only what can neither be harmed nor moved takes no tool.</summary>
    public bool IsItemUsableCell(PointI cell) =>
        grid.GetTile(cell) is not { } tile || !tile.IsInvincibleTile() || tile.IsDroppable() || tile.IsSwapable();

    /// <summary>Uses a tool as a tap does. Nothing happens while the last one is still at work.</summary>
    public void Use(ItemType itemType, PointI cell)
    {
        if (!IsItemUsableCell(cell))
        {
            new Cancel().Dispatch();
            return;
        }
        // The eraser would be charged for a piece that it can't touch.
        if (spawnedBomb != null || itemType == ItemType.Eraser && IsHeld(cell)) return;
        if (HasTarget(itemType, cell)) spawnedBomb = Spawn(itemType, cell);
        useFinishedMsg.Used = spawnedBomb != null;
        useFinishedMsg.Cell = cell;
        useFinishedMsg.Dispatch();
    }

    public override void OnUnregistering()
    {
        StopBuying();
        StageInputModule.Receiver = null;
    }

    /// <summary>By a match, or by a bomb that is going off.</summary>
    bool IsHeld(PointI cell) => grid.IsLocked(cell) || grid.GetTile(cell) is BombTile { IsUsed: true };

    bool HasTarget(ItemType itemType, PointI cell) => grid.GetTile(cell) switch
    {
        IcecreamTile => itemType != ItemType.Eraser,
        null => GameSystem.FindDomain<StageDomain>() is { } domain && (domain.Wire.IsTurnedOffWire(cell) || domain.Muffler.ExistMuffler(cell)),
        _ => true
    };

    Bomb Spawn(ItemType itemType, PointI cell) => itemType switch
    {
        ItemType.Eraser => Bomb<EraserBomb>.Spawn(this, cell),
        ItemType.Scissors => Bomb<ScissorsBomb>.Spawn(this, cell),
        ItemType.Hammer => Bomb<HammerBomb>.Spawn(this, cell),
        _ => throw new ArgumentOutOfRangeException(nameof(itemType))
    };

    [Handler]
    void Handler(ItemButton.Activated msg)
    {
        activeItemButton = msg.ItemButton;
        StageInputModule.Receiver = this;
    }

    [Handler]
    void Handler(ItemButton.Deactivaed msg)
    {
        // A button also disarms because another one has just been armed.
        if (msg.ItemButton != activeItemButton) return;
        activeItemButton = null;
        StageInputModule.Receiver = null;
    }

    [Handler]
    void Handler(StageInputModule.Canceled msg)
    {
        if (activeItemButton != null) new Cancel().Dispatch();
    }

    [Handler]
    void Handler(StageInputModule.Tap msg)
    {
        if (activeItemButton != null) Use(activeItemButton.ItemType, msg.TargetCell);
    }

    [Handler]
    void Executed(Bomb.Bursted msg)
    {
        var itemType = ToItemType(msg.Bomb);
        if (itemType != ItemType.Unknown && !IsInfinity(itemType)) syncModule?.UseItem([ServerItem.NewStackable(ToServerItem(itemType), 1)]);
    }

    [Handler]
    void Handler(Bomb.Complete msg)
    {
        if (msg.Bomb == spawnedBomb) spawnedBomb = null;
    }

    [Handler]
    void Handler(Inventory.ItemUpdated msg)
    {
        if (msg.Type is ServerItemType.Eraser or ServerItemType.Scissors or ServerItemType.Hammer) stateUpdatedMsg.Dispatch();
    }

    [Handler]
    bool Handler(IsItemUsableQuery query)
    {
        query.IsItemUsable = IsItemUsableCell(query.Cell);
        return true;
    }
}
