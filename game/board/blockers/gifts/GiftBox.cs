using System.Collections;

namespace Varnok;

/// <summary>Brings a gift box into some games: decides whether, when and in which colour it comes, and collects it when matched.</summary>
public class GiftBox : ResettableEntity
{
    /// <summary>The number of further turns in which a box that found no place tries again.</summary>
    const int MAX_RETRY_TRUN_COUNT = 5;

    static readonly TileColor[] PICK_ORDER = [TileColor.Yellow, TileColor.Red, TileColor.Green, TileColor.Blue, TileColor.Cyan, TileColor.Magenta];

    /// <summary>The chance of each colour in PICK_ORDER, in percent, for stages with six, five, four and three colours.</summary>
    static readonly int[][] PICK_PROBABILITY = [[25, 25, 20, 10, 10, 10], [30, 30, 20, 10, 10], [35, 35, 20, 10], [40, 40, 20]];

    /// <summary>The position that a collected box flies to, as parts of the window's width and height.</summary>
    static readonly Vector3 destination = new(0.1f, 0.9f, 0);

    readonly CollectingEffect effect = new();

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly TurnCounter turnCounter = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera uiCamera = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera stageCamera = null!;
    [Managed] Chore? flight;
    int spawnTurn = -1;

    public class Spawned : MessageBase;

    public class Collected : MessageBase
    {
        public PointI Cell;
        public TileColor Color;
    }

    /// <summary>Replaces a gift box that is still on the board with a normal piece. The answer comes when it is gone.</summary>
    public class DespawnRequest : RequestBase;

    /// <summary>Whether this game has a gift box.</summary>
    public bool IsActive { get; private set; }
    public bool IsSpawned { get; private set; }
    public bool IsCollected { get; private set; }
    public TileColor Color { get; private set; }

    protected override bool OnSetup()
    {
        // The number is drawn in every game, so that switching gift boxes off doesn't change the boards.
        var isLucky = EngineRandom.Range(0, 100) < StageOptions.GiftBoxSpawnProbability;
        IsActive = isLucky && GameSystem.IsConfigOn("UseGiftBox")
            && stageData.UsableColorCount > PICK_ORDER.Length - PICK_PROBABILITY.Length
            && (stageData.PlayInfo.Specialty & StageSpecialty.IgnoreGiftBox) == 0;
        if (IsActive)
        {
            spawnTurn = EngineRandom.Range(5, 11);
            Color = PickColor();
        }
        Log($"GiftBox IsActive={IsActive} spawnTurn={spawnTurn} color={Color}");
        return true;
    }

    protected override void OnCleanup()
    {
        IsActive = IsSpawned = IsCollected = false;
        spawnTurn = -1;
        effect.Cleanup();
    }

    static void Log(string line)
    {
        if (GameSystem.IsConfigCase("Variant", "Dev") && !Scouter.IsActive()) EngineConsole.Info(line);
    }

    static void ShowChange(PointI cell)
    {
        FXPlayer.PlayOneShot("FX/Template/Fx_magichat_change_01", Coordinates.CellToWorld(cell), time: 2, "2DRoot");
        SoundModule.PlaySound("ElementMatch_comp");
    }

    TileColor PickColor()
    {
        var shares = PICK_PROBABILITY[PICK_ORDER.Length - stageData.UsableColorCount];
        var index = 0;
        for (var pick = EngineRandom.Range(0, 100); pick >= shares[index]; index++) pick -= shares[index];
        return PICK_ORDER[index];
    }

    bool IsDue() =>
        IsActive && !IsSpawned && turnCounter.CurrentTurn - spawnTurn is >= 0 and <= MAX_RETRY_TRUN_COUNT
        && EntitySystem.Get<Stage>() is { IsDecided: false };

    IEnumerator SpawnGiftBox()
    {
        var group = new SummonGroup { Elements = [new() { Type = Color.ToGiftBoxSummonType() }], Cells = grid.ActiveCells, Count = 1 };
        if (group.Select() is not [var target] || target.Summon(this) is not GiftBoxTile tile) yield break;
        yield return StageInputModule.Hold();
        IsSpawned = true;
        Log($"GiftBox spawned {target.Cell} {Color}");
        ShowChange(target.Cell);
        yield return WaitFor.GameSeconds(0.1f);
        if (tile.IsInitialized) tile.PlayTap();
        yield return Exitable.Dispatch(new Spawned());
    }

    IEnumerator DespawnGiftBox()
    {
        IsActive = IsSpawned = false;
        if (!EntitySystem.IsExist<GiftBoxTile>()) yield break;
        yield return WaitFor.GameSeconds(1);
        // A last explosion may have destroyed the box meanwhile, or be holding its cell.
        if (EntitySystem.Get<GiftBoxTile>() is not { Cell: var cell } tile || grid.IsLocked(cell)) yield break;
        grid.Lock(cell, this);
        tile.Exile(this, Tile.DestroyAnimation.None);
        EntityPool<ColorTile>.SpawnSetup(Color)!.Deploy(cell);
        grid.Unlock(cell, this);
        ShowChange(cell);
        yield return WaitFor.GameSeconds(1);
    }

    IEnumerator FlyOff(Sprite sprite, PointI cell)
    {
        effect.Setup(sprite);
        var landed = WaitFor.Message<CollectingEffect.Completed>(effect);
        effect.Play(uiCamera.ViewportToWorld(stageCamera.WorldToViewport(Coordinates.CellToWorld(cell))), uiCamera.ViewportToWorld(destination));
        yield return landed;
        effect.Cleanup();
    }

    [RequestHandler(FlowControl.Step.GiftBox)]
    void Handler(FlowControl.FlowControlRequest req)
    {
        if (IsDue()) req.ReplyAfter(SpawnGiftBox());
        else req.Reply();
    }

    [RequestHandler]
    IEnumerator Handler(DespawnRequest req)
    {
        if (IsSpawned && !IsCollected) yield return DespawnGiftBox();
        req.Reply();
    }

    [Handler]
    void Handler(Tile.DestroyBegined msg)
    {
        if (!IsSpawned || msg.Tile is not GiftBoxTile tile) return;
        IsCollected = true;
        Log($"GiftBox collected from {tile.Cell}");
        new Collected { Cell = tile.Cell, Color = Color }.Dispatch();
        flight = Chore.Execute(FlyOff(tile.View.Sprite!, tile.Cell));
    }
}
