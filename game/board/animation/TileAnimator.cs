using System.Collections;

namespace Varnok;

/// <summary>Plays any number of animations on one piece and tells the piece when each has ended.</summary>
public class TileAnimator : PoolableEntity<Tile>
{
    readonly Completed completedMsg = new();
    readonly List<TileAnimation> animations = [];
    Chore? updateChore;

    /// <summary>An animation ended; it is still found in the animator. Read it at once, the message is used again.</summary>
    public class Completed : MessageBase
    {
        public TileAnimation Animation = null!;
    }

    public class CompletedAll : MessageBase;

    /// <summary>What the sprite was given in this frame.</summary>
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

    /// <summary>Hears of ended animations in place of the piece.</summary>
    public object? OverrideReceiver { get; set; }

    /// <summary>Hears of every update.</summary>
    public object? UpdateReceiver { get; set; }
    public float OverrideScale { get; set; } = 1;
    public bool IsPlaying => animations.Exists(animation => animation.IsExecuting);

    /// <param name="to">World position; the sprite follows from where it is.</param>
    public void PlayDrop(Vector3 to, float initialVelocity, float initialTrip, DropAnimation.Option options) =>
        ExecuteAnimation(new DropAnimation(ApplyPosition(to), initialVelocity, initialTrip, options));

    /// <param name="to">Unit direction of the fall.</param>
    public void PlayLanding(Vector3 to) => ExecuteAnimation(new LandingAnimation());

    public void PlaySwap(Vector3 to, bool isUpper)
    {
        View.SetSortingOrder(isUpper ? StageSortingOrder.SwapTile : StageSortingOrder.Tile);
        ApplyPosition(to);
        ExecuteAnimation(new SwapAnimation());
    }

    public void PlaySwapFail(Vector3 to, Vector3 toPos, bool isUpper)
    {
        View.SetSortingOrder(isUpper ? StageSortingOrder.SwapTile : StageSortingOrder.Tile);
        ExecuteAnimation(new SwapFailAnimation());
    }

    public void PlayMoveFail(Vector3 to) => ExecuteAnimation(new MoveFailAnimation());

    public void PlayRelocating(Vector3 pos)
    {
        ApplyPosition(pos);
        ExecuteAnimation(new RelocatingAnimation());
    }

    public void PlayPull(Vector3 to, float distance, float duration) { }
    public void PlayWave(PointI dir) { }
    public void PlayTilt(float angle) { }
    public void PlayPopIn() { }
    public void PlayFadeIn(bool useScale) { }
    public void PlayFadeOut(bool useScale, float delay) => ExecuteAnimation(new FadeOutAnimation(delay + 0.25f));
    public void PlayShuffleFadeIn() { }
    public void PlayShuffleFadeOut() => ExecuteAnimation(new ShuffleFadeOutAnimation());
    public void PlayFocusOut(Vector3 to, Vector3 pos, bool playFx) => ExecuteAnimation(new FadeOutAnimation(0.25f));
    public void PlayBounceOut(Vector3 to) => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayBombOut() => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayBreakout() => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayBreakout2(float trembleTime, float trembleScale, float breakoutTime, float breakoutScale) => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayCrack() => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayFlyAway(Vector3 to) => ExecuteAnimation(new FadeOutAnimation(0.3f));
    public void PlayPortalIn(PointI dir) { }
    public void PlayPortalOut() { }
    public void PlayTremble() { }
    public void PlayTrembleInfinity() { }
    public void PlayTapTremble(bool playLastPlayedIndex) { }
    public void PlayRecommend(PointI dir) { }
    public void PlayBeforeExplosion() { }
    public void PlayBreathing(Vector3 targetScale, float speed) { }
    public void PlayFluttering(float length, float interval) { }
    public void PlaySnooping(float angle, float length, float interval) { }

    public void StopFluttering() { }
    public void StopBreathing() { }
    public void StopSnooping() { }
    public void StopRecommend() { }
    public void StopBeforeExplosion() { }
    public void StopAllLoop() => StopLoop<LoopAnimation>();

    public void StopLoop<T>() where T : LoopAnimation
    {
        foreach (var animation in animations) (animation as T)?.Stop();
    }

    public void StopAll()
    {
        foreach (var animation in animations) animation.Cancel();
    }

    public T? Find<T>() where T : TileAnimation
    {
        foreach (var animation in animations)
            if (animation is T found)
                return found;
        return null;
    }

    public void ExecuteAnimation(TileAnimation animation)
    {
        if (!animation.Execute()) return;
        animations.Add(animation);
        if (updateChore!.IsWaitingForResume()) updateChore.Resume();
        else updateChore.Execute();
    }

    /// <summary>Moves the piece while its sprite stays where it is; gives the way that the sprite has to go.</summary>
    public Vector3 ApplyPosition(Vector3 pos)
    {
        var way = View.PositionRaw - pos;
        View.PositionRaw = pos;
        View.SpriteOffsetRaw += way;
        return way;
    }

    protected override bool OnSetup(Tile tile)
    {
        Tile = tile;
        OverrideScale = 1;
        updateChore = new(UpdateChore);
        return true;
    }

    protected override void OnCleanup()
    {
        foreach (var animation in animations) animation.Cancel();
        animations.Clear();
        (OverrideReceiver, UpdateReceiver) = (null, null);
        updateChore.CancelIfNotOnStack();
    }

    IEnumerator UpdateChore()
    {
        while (true)
        {
            for (var i = 0; i < animations.Count; i++)
            {
                if (animations[i].IsExecuting) continue;
                completedMsg.Animation = animations[i];
                yield return Exitable.DispatchTo(OverrideReceiver ?? Tile, completedMsg);
                animations.RemoveAt(i--);
            }
            if (animations.Count > 0) yield return WaitFor.Update();
            else yield return WaitFor.Resume();
        }
    }
}
