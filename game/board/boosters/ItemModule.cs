namespace Varnok;

/// <summary>
/// Carries out the tools that the player uses on the board. While a tool's button is active, only this module receives taps on the
/// board. A tap starts the tool's explosion, and the player has one tool less when it goes off.
/// </summary>
public partial class ItemModule : Module, IBombSpawnable
{
    readonly StateUpdated stateUpdatedMsg = new();
    readonly UseFinished useFinishedMsg = new();

    // Null when the player isn't logged in; then only free tools can be used.
    [Injection(CanBeNull = true)] readonly SyncReportModule? syncModule = null;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;

    Bomb? spawnedBomb;
    ItemButton? activeItemButton;

    /// <summary>Sent when the player's number of some tool has changed.</summary>
    public class StateUpdated : MessageBase;

    /// <summary>Sent when a tap with an active tool was handled; all buttons then become inactive.</summary>
    public class UseFinished : MessageBase
    {
        /// <summary>False when there was nothing in the cell to use the tool on.</summary>
        public bool Used;
        public PointI Cell;
    }

    /// <summary>Asks the active button to become inactive, unless a lesson forbids it.</summary>
    public class Cancel : MessageBase;

    public class IsItemUsableQuery : QueryBase
    {
        public PointI Cell;
        public bool IsItemUsable;
    }

    /// <summary>True while a tool is active and waits for a tap on the board.</summary>
    public bool IsArmed => activeItemButton != null;

    /// <summary>Whether the current stage gives this tool for free.</summary>
    public bool IsInfinity(ItemType itemType) => stageData.PlayInfo.HasSpecialty(FactsOf(itemType).Infinity);

    /// <summary>Whether tools work on the cell. They don't on pieces that can be neither hit nor moved.</summary>
    public bool IsItemUsableCell(PointI cell) =>
        grid.GetTile(cell) is not { } tile || !tile.IsInvincibleTile() || tile.IsDroppable() || tile.IsSwapable();

    /// <summary>Uses a tool on a cell, as a tap does. Does nothing while the last tool is still at work.</summary>
    public void Use(ItemType itemType, PointI cell)
    {
        if (!IsItemUsableCell(cell))
        {
            new Cancel().Dispatch();
            return;
        }
        // The eraser can't hit a locked piece, and the player would lose it for nothing.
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

    /// <summary>Whether a match holds the cell, or the bomb there is going off.</summary>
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
        // When another button was just activated, this message comes from the old one and changes nothing.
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
