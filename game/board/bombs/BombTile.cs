namespace Varnok;

/// <summary>
/// A bomb that lies on the board. Setting it off starts the explosion of its type, which then destroys the tile. A round one may take
/// several hits, and goes off again by itself as long as it has levels left.
/// </summary>
public partial class BombTile : Tile, IPoolableEntity<BombType, int>
{
    const string ROUND_BOMB_LEVEL_SPRITE = "Tile/Bomb_RoundCounter{0}";

    readonly Used usedMsg = new();

    [Injection] readonly TileCounter tileCounter = null!;
    [Injection] readonly Muffler muffler = null!;
    bool isExplosionAnimationStarted;
    int lastBursted;

    // Game time; null while no timer runs.
    float? burstTime;

    public class Used : MessageBase
    {
        public BombTile Tile = null!;
    }

    /// <summary>Its time has come once more.</summary>
    public class BurstSelf : MessageBase
    {
        public BombTile Tile = null!;
    }

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public BombType BombType { get; private set; }

    /// <summary>It has been set off.</summary>
    public bool IsUsed { get; set; }

    /// <summary>Hits that it takes.</summary>
    public int Level { get; private set; }

    /// <summary>Its next explosion carries dye.</summary>
    public bool IsStained { get; private set; }

    /// <summary>A round bomb is stronger when the player brought that booster.</summary>
    public static BombTile Spawn(BombType bombType) =>
        Spawn(bombType, bombType == BombType.Round && EntitySystem.Get<StageData>()?.PlayInfo.UseBooster3 == true ? 2 : 1);

    public static BombTile Spawn(BombType bombType, int level) => EntityPool<BombTile>.SpawnSetup(bombType, level)!;

    public bool Setup(BombType bombType, int level)
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.C);
        (BombType, Level, lastBursted) = (bombType, level, level + 1);
        UpdateSprite();
        View.SetSortingOrder(StageSortingOrder.Tile);
        return EndSetupUnplaced();
    }

    /// <summary>True once.</summary>
    public bool Use()
    {
        if (IsUsed) return false;
        IsUsed = true;
        if (!Scouter.IsActive()) UserRecord.Increase(UserRecordType.UseBomb, 1);
        usedMsg.Tile = this;
        usedMsg.Dispatch();
        return true;
    }

    /// <summary>A round bomb with levels left goes off again, unless it has lost none since the last time.</summary>
    public void TriggerTimerBomb(float time, bool isStained)
    {
        if (burstTime != null || !IsUsed || BombType != BombType.Round || Level < 1 || lastBursted <= Level) return;
        IsStained = isStained;
        burstTime = Time.Now + time;
        CheckFx();
    }

    public void AddLevel(int n) => Level += n;
    public void SetLevel(int n) => Level = n;
    public void UpdateLastBursted() => lastBursted = Level;
    public void UpdateBombType(BombType type) => BombType = type;
    public void AdjustsortingOrder(int n) => View.AdjustsortingOrder(n);

    public void UpdateSprite()
    {
        if (Level == 1) View.SetSprite(BombType);
        else if (Level > 1 && BombType == BombType.Round) View.SetSprite(string.Format(ROUND_BOMB_LEVEL_SPRITE, Level - 1));
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is BombTile other && other.BombType == BombType;

    /// <summary>With a running timer the board only seems to rest.</summary>
    public override bool IsAtRest() => burstTime == null && base.IsAtRest();

    public override void Update()
    {
        base.Update();
        if (burstTime is not { } time || !TimeEx.HasCome(time) || CurrentState != State.Idle) return;
        burstTime = null;
        if (Level < 1) return;
        lastBursted = Level;
        new BurstSelf { Tile = this }.Dispatch();
    }

    public void PlayBeforeExplosionAnimation()
    {
        if (isExplosionAnimationStarted) return;
        isExplosionAnimationStarted = true;
        Animator.PlayBeforeExplosion();
    }

    protected override bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (DestroyingCompeletely || Level-- <= 1) return base.OnDestroy(orderEntity, dType, anim, target, to);
        DestroyOrExileCell = to;
        Animator.PlayTremble();
        PlayBeforeExplosionAnimation();
        DispatchStillAlive(orderEntity, dType, to);
        return false;
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        StopFx();
        isExplosionAnimationStarted = isFxInitialized = IsUsed = IsStained = false;
        burstTime = null;
    }
}
