namespace Varnok;

// The part of a bomb that shows it is ready: an aura, sparks on its fuse, and a small movement.
public partial class BombTile
{
    const string AURA_FX = "FX/Template/Fx_powerup_item_idle_01";
    const string LINE_FUSE_FX = "FX/Template/Fx_missile_wick_01";
    const string ROUND_FUSE_FX = "FX/Template/Fx_bomb_wick_01";
    const float AURA_SCALE = 1.1f;
    const float BREATHING_SPEED = 2;

    static readonly Color baseAuraColor = new(1, 1, 1, 0.15f);

    /// <summary>The aura's colours, indexed by <see cref="TileColor"/>.</summary>
    static readonly Color[] auraColors = [new(1, 0, 0), new(0, 1, 0), new(1, 0.8f, 0), new(0, 0.1f, 1), new(0, 0.8f, 1), new(1, 0, 1)];

    readonly List<FXPlayer> idleFx = [];
    bool isFxInitialized;

    /// <summary>Starts or stops the effects and movements of a ready bomb, depending on its state and place.</summary>
    public void CheckFx()
    {
        var isAvailable = !IsUsed && IsFxAvailable();
        if (isAvailable == idleFx.Count > 0 || Scouter.IsActive()) return;
        if (!isAvailable)
        {
            StopFx();
            return;
        }
        PlayIdleFx();
        PlayIdleAnimation();
    }

    public bool IsFxAvailable() => !muffler.IsMufflerCell(Cell) && Grid.IsInsideActiveArea(Cell);

    /// <summary>Colours the aura of a cube and a bomb that lie side by side: with the colour that they would clear together.</summary>
    public void UpdateIdleFxColor()
    {
        if (idleFx.Count == 0) return;
        var isPaired = false;
        foreach (var side in Coordinates.Sides) isPaired |= BombType == BombType.Cube ? IsOtherBomb(Cell + side) : IsCube(Cell + side);
        ChangeIdleFxColor(isPaired ? auraColors[(int)tileCounter.PickMostColorByColorOrder()] : baseAuraColor);
    }

    bool IsOtherBomb(PointI cell) => Grid.GetTile<BombTile>(cell) is { } tile && tile.BombType != BombType;
    bool IsCube(PointI cell) => Grid.GetTile<BombTile>(cell) is { BombType: BombType.Cube };

    void ChangeIdleFxColor(Color color)
    {
        if (idleFx[0].Fx?.FindChildByName<ParticleSystem>("back_light") is { } light) light.StartColor = color;
    }

    void PlayIdleFx()
    {
        AddFx(AURA_FX, Vector3.Zero, 0, AURA_SCALE);
        UpdateIdleFxColor();
        switch (BombType)
        {
            case BombType.Horizontal:
                AddFx(LINE_FUSE_FX, new(0.55f, 0, 0), 0);
                AddFx(LINE_FUSE_FX, new(-0.55f, 0, 0), 180);
                break;
            case BombType.Vertical:
                AddFx(LINE_FUSE_FX, new(0, 0.55f, 0), 90);
                AddFx(LINE_FUSE_FX, new(0, -0.55f, 0), -90);
                break;
            case BombType.Round:
                AddFx(ROUND_FUSE_FX, new(0.47f, 0.47f, 0), 0);
                break;
        }
    }

    void AddFx(string name, Vector3 pos, float angle, float scale = 1)
    {
        var player = FXPlayer.Spawn(name, pos, angle, scale, "2DRoot");
        if (player.Fx is { } fx) View.AddToSprite(fx);
        player.Run();
        idleFx.Add(player);
    }

    void PlayIdleAnimation()
    {
        if (BombType == BombType.Homing) Animator.PlayFluttering(0.4f, 2);
        else if (BombType == BombType.Cube) Animator.PlaySnooping(-5, 0.6f, 1.8f);
        else Animator.PlayBreathing(BombType switch
        {
            BombType.Horizontal => new(1.05f, 0.975f, 1),
            BombType.Vertical => new(0.975f, 1.05f, 1),
            _ => new(1.05f, 1.05f, 1),
        }, BREATHING_SPEED);
    }

    void StopFx()
    {
        if (idleFx.Count == 0) return;
        // The animation of a bomb that is about to go off continues.
        Animator.StopLoop<BreathingAnimation>();
        Animator.StopLoop<IntervalAnimation>();
        foreach (var player in idleFx) player.Cleanup();
        idleFx.Clear();
    }

    [Handler(Filter.This)]
    void Handler(Deployed msg)
    {
        if (isFxInitialized) return;
        isFxInitialized = true;
        CheckFx();
    }

    [Handler] void Handler(Stage.Stabled msg) => RefreshFx();
    [Handler] void Handler(Grid.ActiveAreaChanged msg) => RefreshFx();

    void RefreshFx()
    {
        if (!isFxInitialized) return;
        CheckFx();
        UpdateIdleFxColor();
    }
}
