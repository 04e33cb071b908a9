using System.Collections;

namespace Varnok;

/// <summary>
/// Plays several animations on one piece at a time. Once a frame, it combines them on the sprite, and it tells the piece when each has
/// ended. The piece itself is at its final place from the start; only its sprite moves.
/// </summary>
public partial class TileAnimator : PoolableEntity<Tile>
{
    readonly Completed completedMsg = new();
    readonly CompletedAll completedAllMsg = new();
    readonly Updated updatedMsg = new();

    /// <summary>All animations, in the order in which they began. Those that have ended stay until they are reported.</summary>
    readonly List<TileAnimation> animations = [];
    Chore? updateChore;

    /// <summary>Animations that have ended and can be played again.</summary>
    readonly List<TileAnimation> spares = [];

    /// <summary>Sent when an animation has ended. Handlers must not keep the message, as it is reused.</summary>
    public class Completed : MessageBase
    {
        public TileAnimation Animation = null!;
    }

    public class CompletedAll : MessageBase;

    /// <summary>Sent in each frame with the values that the sprite was given.</summary>
    public class Updated : MessageBase
    {
        public TileView View = null!;
        public Vector3 Offset, Scale;
        public Quaternion Rotation;
        public float Alpha;
        public Vector3 Color;
    }

    public Tile Tile { get; private set; } = null!;
    public TileView View => Tile.View;

    /// <summary>Gets the messages about ended animations in place of the piece; null for the piece itself.</summary>
    public object? OverrideReceiver { get; set; }

    /// <summary>Gets every <see cref="Updated"/> message, so that a piece inside an overlay moves with it; null for nobody.</summary>
    public object? UpdateReceiver { get; set; }
    public float OverrideScale { get; set; } = 1;

    public bool IsPlaying
    {
        get
        {
            foreach (var animation in animations)
                if (animation.IsExecuting)
                    return true;
            return false;
        }
    }

    public T? Find<T>() where T : TileAnimation
    {
        foreach (var animation in animations)
            if (animation is T found)
                return found;
        return null;
    }

    public void StopRecommend() => StopLoop<RecommendingAnimation>();
    public void StopBeforeExplosion() => StopLoop<BeforeExplosionAnimation>();
    public void StopAllLoop() => StopLoop<LoopAnimation>();

    public void StopLoop<T>() where T : LoopAnimation
    {
        foreach (var animation in animations) (animation as T)?.Stop();
    }

    /// <summary>Ends all animations at once. Each is still reported as completed.</summary>
    public void StopAll()
    {
        foreach (var animation in animations) animation.Cancel();
        (View.SpriteOffsetRaw, View.SpriteScale, View.SpriteAlpha) = (Vector3.Zero, Vector3.One, 1);
    }

    /// <summary>Starts an animation and shows its first step at once.</summary>
    public void ExecuteAnimation(TileAnimation animation)
    {
        if (!animation.Execute()) return;
        animations.Add(animation);
        if (!updateChore!.IsExecuting) updateChore.Execute();
        else if (updateChore.IsWaitingForResume()) updateChore.Resume();
    }

    /// <summary>Moves the piece while its sprite stays where it is. Returns the way from the new place back to the old one.</summary>
    public Vector3 ApplyPosition(Vector3 pos)
    {
        var way = View.PositionRaw - pos;
        View.PositionRaw = pos;
        View.SpriteOffsetRaw += way;
        return way;
    }

    /// <summary>Shows the sprite without any animation: in its place, upright and at its normal size.</summary>
    public void ShowAtRest() => Show(Vector3.Zero, Vector3.One, Quaternion.Identity, 1, Vector3.One);

    protected override bool OnSetup(Tile tile)
    {
        Tile = tile;
        OverrideScale = 1;
        // The view may come from a piece that was destroyed in the middle of an animation.
        ShowAtRest();
        updateChore ??= new(UpdateChore);
        return true;
    }

    protected override void OnCleanup()
    {
        foreach (var animation in animations)
        {
            animation.Cancel();
            animation.CleanUp();
            Keep(animation);
        }
        animations.Clear();
        (OverrideReceiver, UpdateReceiver) = (null, null);
        updateChore.CancelIfNotOnStack();
    }

    T Spare<T>() where T : TileAnimation, new()
    {
        for (var i = 0; i < spares.Count; i++)
            if (spares[i] is T spare)
            {
                spares.RemoveAt(i);
                return spare;
            }
        return new();
    }

    void Keep(TileAnimation animation)
    {
        if (animation.IsReusable) spares.Add(animation);
    }

    IEnumerator UpdateChore()
    {
        var life = LifeNumber;
        while (IsInitialized && LifeNumber == life)
        {
            var (offset, scale, rotation, alpha, color) = (Vector3.Zero, Vector3.One, Quaternion.Identity, 1f, Vector3.One);
            var wasPlaying = animations.Count > 0;

            // A receiver may start the next animation, which then joins this pass. So a fast piece crosses several cells in a frame.
            for (var i = 0; i < animations.Count; i++)
            {
                var animation = animations[i];
                if (!animation.IsExecuting)
                {
                    animation.CleanUp();
                    completedMsg.Animation = animation;
                    yield return Exitable.DispatchTo(OverrideReceiver ?? Tile, completedMsg);
                    animations.RemoveAt(i--);
                    Keep(animation);
                }
                if (animation.UseOffset) offset += animation.Offset;
                if (animation.UseScale) scale *= animation.Scale;
                if (animation.UseRotation) rotation *= animation.Rotation;
                if (animation.UseAlpha) alpha *= animation.Alpha;
                if (animation.UseColor) color *= animation.Color;
            }
            Show(offset, scale, rotation, alpha, color);

            if (animations.Count > 0) yield return WaitFor.Update();
            // After the last animation, one more pass has put the sprite back to normal.
            else if (wasPlaying) yield return Exitable.DispatchTo(OverrideReceiver ?? Tile, completedAllMsg);
            else yield return WaitFor.Resume();
        }
    }

    void Show(Vector3 offset, Vector3 scale, Quaternion rotation, float alpha, Vector3 color)
    {
        if (!View) return;
        (View.SpriteOffsetRaw, View.SpriteScale, View.SpriteRotation) = (offset, scale * OverrideScale, rotation);
        (View.SpriteAlpha, View.SpriteColor) = (alpha, color);
        if (UpdateReceiver == null) return;
        (updatedMsg.View, updatedMsg.Offset, updatedMsg.Scale, updatedMsg.Rotation) = (View, offset, scale, rotation);
        (updatedMsg.Alpha, updatedMsg.Color) = (alpha, color);
        updatedMsg.DispatchTo(UpdateReceiver);
    }

    /// <summary>Shows this piece like the one that sends the message, as for a piece inside an overlay.</summary>
    [Handler]
    void Handler(Updated msg)
    {
        View.PositionRaw = msg.View.PositionRaw;
        (View.SpriteOffsetRaw, View.SpriteRotation, View.SpriteScale) = (msg.Offset, msg.Rotation, msg.Scale * OverrideScale);
        (View.SpriteAlpha, View.SpriteColor) = (msg.Alpha, msg.Color);
    }
}
