/*
 * Checks how a tile's animator moves, blends and ends its animations, on a board of a single red
 * piece. The tests start animations directly on the animator, let the board's clock run, and read
 * the result from the view or from the animation that Find returns. Two helpers support them:
 * Still holds fixed values for a moment, and Listener counts the messages the animator sends when
 * animations end.
 */
using System.Collections;

namespace Varnok.Tests;

public class TileAnimatorTests
{
    [Fact]
    public void A_fall_gains_speed_and_keeps_what_goes_beyond_the_cell()
    {
        using var board = new TextBoard("R");
        var animator = board.Grid.GetTile(PointI.Zero)!.Animator;
        animator.PlayDrop(Coordinates.CellToWorld(PointI.Bottom), StageOptions.InitialVeloecity, 0, DropAnimation.Option.None);
        var drop = animator.Find<DropAnimation>()!;
        // No frame has run yet, so the sprite must be offset by one whole cell from the very start
        // of the fall.
        Assert.Equal(Coordinates.CELL_SIZE, animator.View.SpriteOffsetRaw.Y, 3);
        board.Run(0.3f);
        // The target was reached in the tenth frame.
        Assert.Equal((10f, 0.012f), (MathF.Round(drop.Velocity, 2), MathF.Round(drop.ExcessTrip, 3)));
    }

    [Fact]
    public void Animations_add_up_and_leave_the_sprite_as_it_was()
    {
        using var board = new TextBoard("R");
        var animator = board.Grid.GetTile(PointI.Zero)!.Animator;
        // Whatever the new board started gets a second to end, so that it can't mix into the sums
        // below.
        board.Run(1);
        animator.OverrideScale = 0.5f;
        animator.ExecuteAnimation(new Still());
        animator.ExecuteAnimation(new Still());
        board.Run(0.05f);
        // Offsets add (0.1 + 0.1 = 0.2), while scales and alphas multiply: 2 * 2 * 0.5 = 2 with
        // the override, and 0.5 * 0.5 = 0.25.
        Assert.Equal((new Vector3(0.2f, 0, 0), new Vector3(2), 0.25f), (animator.View.SpriteOffsetRaw, animator.View.SpriteScale, animator.View.SpriteAlpha));

        board.Run(0.2f);
        Assert.False(animator.IsPlaying);
        // The override of 0.5 outlasts the animations; only their own share is gone.
        Assert.Equal((Vector3.Zero, new Vector3(0.5f), 1), (animator.View.SpriteOffsetRaw, animator.View.SpriteScale, animator.View.SpriteAlpha));
    }

    [Fact]
    public void What_follows_at_once_joins_the_same_frame()
    {
        using var board = new TextBoard("R");
        var animator = board.Grid.GetTile(PointI.Zero)!.Animator;
        board.Run(1);
        var listener = new Listener { OnCompleted = count => { if (count < 4) Fall(); } };
        listener.Setup();
        animator.OverrideReceiver = listener;
        Fall();
        // No frame runs between the first fall and this check, so all four falls end within that
        // one call, and the chain counts as a single end of everything.
        Assert.Equal((4, 1), (listener.Count, listener.CountOfAll));

        void Fall() => animator.PlayDrop(Vector3.Zero, 20, 2, DropAnimation.Option.None);
    }

    [Fact]
    public void A_piece_may_go_back_to_its_pool_when_an_animation_ends()
    {
        using var board = new TextBoard("R");
        var tile = board.Grid.GetTile(PointI.Zero)!;
        board.Run(1);
        // The tile is cleaned up from inside the animator's own message, so the animator must cope
        // with losing its piece at that point.
        var listener = new Listener { OnCompleted = _ => tile.Cleanup() };
        listener.Setup();
        tile.Animator.OverrideReceiver = listener;
        tile.Animator.PlayTremble();
        tile.Animator.PlayTremble();
        board.Run(1);
        Assert.False(tile.IsInitialized);
    }

    [Fact]
    public void A_second_sideways_step_leans_further_or_over_to_the_other_side()
    {
        using var board = new TextBoard("R");
        var animator = board.Grid.GetTile(PointI.Zero)!.Animator;
        animator.PlayTilt(-10);
        var tilt = animator.Find<TiltAnimation>()!;
        board.Run(0.12f);
        var lean = tilt.CurrentAngle;
        Assert.InRange(lean, -10, -2);
        animator.PlayTilt(-10);
        // In the same direction the new step is added to the lean reached so far: from -6 it would
        // aim at -16.
        Assert.Equal(lean - 10, tilt.Angle);
        animator.PlayTilt(10);
        // In the other direction the lean is not added, and the running animation simply aims at
        // 10.
        Assert.Equal(10, tilt.Angle);
        board.Run(1);
        Assert.Null(animator.Find<TiltAnimation>());
    }

    [Fact]
    public void A_piece_from_the_pool_stands_straight_though_it_was_destroyed_leaning()
    {
        using var board = new TextBoard("R");
        var tile = board.TileAt(0, 0);
        var view = tile.View;
        tile.Animator.PlayTilt(10);
        board.Run(0.15f);
        Assert.NotEqual(Quaternion.Identity, view.SpriteRotation);
        tile.Destroy(board.Judge, DestroyType.Item, Tile.DestroyAnimation.None);

        var next = EntityPool<ColorTile>.SpawnSetup(TileColor.Green)!;
        next.Place(PointI.Zero);
        // Only if the view is the one that was leaning does the upright rotation below mean
        // anything.
        Assert.Same(view, next.View);
        Assert.Equal(Quaternion.Identity, view.SpriteRotation);
    }

    sealed class Still : TileAnimation
    {
        protected override IEnumerator Start()
        {
            UseOffset = UseScale = UseAlpha = true;
            (Offset, Scale, Alpha) = (new(0.1f, 0, 0), new(2), 0.5f);
            yield return WaitFor.GameSeconds(0.1f);
        }
    }

    sealed class Listener : ResettableEntity
    {
        public int Count, CountOfAll;
        public Action<int>? OnCompleted;

        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }

        /// <summary>
        /// The count is raised before the callback sees it, so the first end passes 1. Without a
        /// callback the argument isn't evaluated and Count stays at 0.
        /// </summary>
        [Handler]
        void Handler(TileAnimator.Completed msg) => OnCompleted?.Invoke(++Count);

        [Handler]
        void Handler(TileAnimator.CompletedAll msg) => CountOfAll++;
    }
}
