namespace Varnok;

/// <summary>
/// A bomb that lies on the board. Setting it off starts the explosion of its type, which then destroys it. A round bomb may take
/// several hits, and goes off again by itself while it has levels left.
/// </summary>
public partial class BombTile : Tile, IPoolableEntity<BombType, int>
{
    const string ROUND_BOMB_LEVEL_SPRITE = "Tile/Bomb_RoundCounter{0}";

    readonly Used usedMsg = new();

    [Injection] readonly TileCounter tileCounter = null!;
    [Injection] readonly Muffler muffler = null!;
    bool isExplosionAnimationStarted;
    int lastBursted;

    // The game time at which the bomb goes off again; null while no timer runs.
    float? burstTime;

    public class Used : MessageBase
    {
        public BombTile Tile = null!;
    }

    /// <summary>Sent when the bomb goes off again by itself.</summary>
    public class BurstSelf : MessageBase
    {
        public BombTile Tile = null!;
    }

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public BombType BombType { get; private set; }

    /// <summary>Whether the bomb has been set off.</summary>
    public bool IsUsed { get; set; }

    /// <summary>The number of hits that destroy the bomb.</summary>
    public int Level { get; private set; }

    /// <summary>Whether the next explosion of the bomb spreads dye.</summary>
    public bool IsStained { get; private set; }

    /// <summary>Makes a bomb; a round one has a level more when the player has brought the booster for it.</summary>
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

    /// <summary>Marks the bomb as set off. Returns false when it was already.</summary>
    public bool Use()
    {
        if (IsUsed) return false;
        IsUsed = true;
        if (!Scouter.IsActive()) UserRecord.Increase(UserRecordType.UseBomb, 1);
        usedMsg.Tile = this;
        usedMsg.Dispatch();
        return true;
    }

    /// <summary>Lets a round bomb go off again after this time, if it has levels left and has lost one since it last went off.</summary>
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

    /// <summary>Whether the board may rest with this bomb, which is not the case while its timer runs.</summary>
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
