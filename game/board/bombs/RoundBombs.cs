/*
 * Runs the explosions that clear rings of cells: the round bomb, its dye variant and the pair of
 * round bombs. Each is tied to its cells by Setup, registers the used bombs and locks the inner
 * rings before it executes, then destroys ring after ring in a coroutine. The pair borrows the
 * ring table, wave counts and light of the single bomb, so a change to those changes both. The
 * tile left after the blast can be handed to TriggerTimerBomb.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a round bomb, which clears a round area ring by ring.</summary>
public class RoundBomb : Bomb, IPoolableEntity<PointI>
{
    public const int LOCKED_WAVES = 2;
    /// <summary>
    /// Counts rings of Sequence from the centre: three waves destroy 1 + 8 + 12 = 21 cells, while
    /// two locked waves cover only the inner 9.
    /// </summary>
    public const int DESTROY_WAVES = 3;
    public const float WAVE_INTERVAL = 0.05f;

    /// <summary>The effect that lights the rings before the bang is heard.</summary>
    public const string IGNITE_FX = "FX/Template/Fx_bomb_ignite_01";

    protected string BombEffect = "";
    protected float BombEffectSize;

    /// <summary>The rings of cells around the explosion, beginning with its own cell.</summary>
    public static PointI[][] Sequence { get; } =
    [
        [new(0, 0)],
        [new(0, -1), new(1, 0), new(0, 1), new(-1, 0), new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)],
        [new(-1, -2), new(0, -2), new(1, -2), new(2, -1), new(2, 0), new(2, 1), new(1, 2), new(0, 2), new(-1, 2), new(-2, 1), new(-2, 0), new(-2, -1)],
        [
            new(-1, -3), new(0, -3), new(1, -3), new(2, -2), new(3, -1), new(3, 0), new(3, 1), new(2, 2),
            new(1, 3), new(0, 3), new(-1, 3), new(-2, 2), new(-3, 1), new(-3, 0), new(-3, -1), new(-2, -2),
        ],
        [
            new(-1, -4), new(0, -4), new(1, -4), new(2, -3), new(3, -2), new(4, -1), new(4, 0), new(4, 1), new(3, 2), new(2, 3),
            new(1, 4), new(0, 4), new(-1, 4), new(-2, 3), new(-3, 2), new(-4, 1), new(-4, 0), new(-4, -1), new(-3, -2), new(-2, -3),
        ],
    ];

    /// <summary>The eight cells around the explosion.</summary>
    public static PointI[] Neighbours => Sequence[1];

    public static Color LightColor { get; } = new(1, 0.75f, 0.2f);

    public virtual bool Setup(PointI cell)
    {
        BeginSetup();
        (BombEffect, BombEffectSize) = ("FX/Template/Fx_bomb_02", 2);
        return EndSetup(cell, "BombExplosion");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        LockSequenceCells(Sequence, LOCKED_WAVES);
    }

    protected override IEnumerator OnExecuting()
    {
        // Taken before the wait, so that the tile found after the blast can be compared with the
        // one that exploded.
        var bombTile = Grid.GetTile<BombTile>(Cell);
        if (bombTile?.IsStained == true) new Dye.Stained { Bomb = this }.Dispatch();
        yield return Wait(Cell);
        TileLight.Flash(Cell, LightColor, 3, 5, 1, 0.05f, 1.9f);
        if (bombTile != null) FXPlayer.PlayOneShot(IGNITE_FX, Coordinates.CellToWorld(Cell), 0.5f, "2DRoot");
        // The 1 adds an effect-only ring behind the destroyed ones: rings 0 to 2 are destroyed,
        // ring 3 is only shaken.
        yield return DestroyTileSequential(Sequence, DESTROY_WAVES, 1, Tile.DestroyAnimation.Fade, WAVE_INTERVAL);

        FXPlayer.PlayOneShot(BombEffect, Coordinates.CellToWorld(Cell), 1.5f, 0, BombEffectSize, "2DRoot");
        NotifyBursted();
        PlayBoomSound(1, 0);
        TriggerBoomHaptic(0);
        // Without a bomb in the cell, the explosion ends at once. The same tile with a level left
        // gets a new picture and a timer; for any other bomb only the short wait follows.
        if (Grid.GetTile<BombTile>(Cell) is not { } remaining) yield break;
        if (remaining == bombTile && bombTile.Level > 0)
        {
            bombTile.UpdateSprite();
            TriggerTimerBomb(bombTile, StageOptions.RoundBombWaitTime);
        }
        yield return WaitFor.GameSeconds(0.3f);
    }
}

/// <summary>The explosion of a dye bottle.</summary>
public class DyeBottleBomb : RoundBomb
{
    public override bool Setup(PointI cell)
    {
        // The base call sets the round bomb's own effect, so the dye effect must be assigned after
        // it or it would be overwritten.
        var isSetUp = base.Setup(cell);
        (BombEffect, BombEffectSize) = ("FX/Template/Fx_paint_hit_01", 2.7f);
        return isSetUp;
    }
}

/// <summary>The explosion of two round bombs: the first swallows the second, explodes, and explodes once more later.</summary>
public class DoubleRoundBomb : Bomb, IPoolableEntity<PointI, PointI>
{
    PointI other;
    BombTile bombTile = null!, otherTile = null!;

    /// <summary>Whether both bombs had two levels, which makes the explosion larger.</summary>
    bool isPowerMax;

    /// <summary>
    /// At full power four rings are destroyed, 1 + 8 + 12 + 16 = 37 cells, and the effect ring
    /// behind them is the fifth and last of Sequence.
    /// </summary>
    int DestroyWaves => isPowerMax ? RoundBomb.DESTROY_WAVES + 1 : RoundBomb.DESTROY_WAVES;

    /// <summary>
    /// Both cells must hold a bomb tile, since their levels are read unchecked. The levels are
    /// compared here because OnExecuting raises the first one: 2 would have become 3 and the test
    /// would fail.
    /// </summary>
    public bool Setup(PointI cell, PointI otherCell)
    {
        BeginSetup();
        other = otherCell;
        bombTile = Grid.GetTile<BombTile>(cell)!;
        otherTile = Grid.GetTile<BombTile>(otherCell)!;
        isPowerMax = bombTile.Level == 2 && otherTile.Level == 2;
        return EndSetup(cell, "BombBombCombo");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        LockSequenceCells(RoundBomb.Sequence, isPowerMax ? RoundBomb.LOCKED_WAVES + 1 : RoundBomb.LOCKED_WAVES);
    }

    protected override IEnumerator OnExecuting()
    {
        var pos = Coordinates.CellToWorld(Cell);
        otherTile.AdjustsortingOrder(1);
        bombTile.AddLevel(1);
        bombTile.UpdateLastBursted();
        Swallow(other, compeletely: true);
        yield return WaitFor.GameSeconds(0.3f);

        FXPlayer.PlayOneShot("FX/Template/Fx_bomb_change", pos, 1.5f, 0, 1, "2DRoot");
        bombTile.UpdateSprite();
        SoundModule.PlaySound("BonusCreate");
        HapticModule.TriggerHaptic(HapticType.DeployBomb, 0);
        bombTile.Animator.PlayPopIn();
        yield return WaitFor.GameSeconds(0.4f);

        bombTile.Animator.PlayBombOut();
        yield return WaitFor.GameSeconds(0.2f);

        TileLight.Flash(Cell, RoundBomb.LightColor, 3, 5, 1, 0.05f, 0.9f);
        FXPlayer.PlayOneShot(RoundBomb.IGNITE_FX, pos, 0.5f, "2DRoot");
        PlayBoomSound(1, 0.2f);
        TriggerBoomHaptic(0.2f);
        yield return DestroyTileSequential(RoundBomb.Sequence, DestroyWaves, 1, Tile.DestroyAnimation.Fade, RoundBomb.WAVE_INTERVAL);

        FXPlayer.PlayOneShot(isPowerMax ? "FX/Template/Fx_bomb_04" : "FX/Template/Fx_bomb_02", pos, 1.5f, 0, 2, "2DRoot");
        bombTile.UpdateSprite();
        // Hands the merged tile on for the second explosion, with a wait time of its own.
        TriggerTimerBomb(bombTile, StageOptions.RoundRoundComboWaitTime);
        NotifyBursted();
    }
}
