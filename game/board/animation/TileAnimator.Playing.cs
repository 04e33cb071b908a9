namespace Varnok;

/// <summary>One call for each kind of animation. Positions and ways are world units.</summary>
public partial class TileAnimator
{
    // A piece that holds its ground gives way a little only.
    const float UNSWAPABLE_PULL = 0.4f;
    const float RECOMMEND_LENGTH = 0.15f;
    const string LANDING_FX = "FX/Template/Fx_puzzle_land_01";

    public void PlayDrop(Vector3 to, float initialVelocity, float initialTrip, DropAnimation.Option options) =>
        ExecuteAnimation(Spare<DropAnimation>().Prepare(ApplyPosition(to), initialVelocity, initialTrip, options));

    /// <param name="to">Unit direction of the fall.</param>
    public void PlayLanding(Vector3 to)
    {
        var landing = Spare<LandingAnimation>();
        landing.To = to;
        ExecuteAnimation(landing);
        FXPlayer.PlayOneShot(LANDING_FX, View.PositionRaw, 0.35f, MathF.Atan2(to.X, -to.Y) * EngineMath.RadToDeg, "2DRoot");
    }

    /// <param name="isUpper">The piece that the player moved passes over the other.</param>
    public void PlaySwap(Vector3 to, bool isUpper)
    {
        Raise(isUpper);
        ExecuteAnimation(new SwapAnimation(ApplyPosition(to), to, isUpper));
    }

    /// <param name="to">The way to the other cell.</param>
    /// <param name="toPos">Where the piece stands.</param>
    public void PlaySwapFail(Vector3 to, Vector3 toPos, bool isUpper)
    {
        Raise(isUpper);
        ExecuteAnimation(new SwapFailAnimation(to, toPos, isUpper));
    }

    /// <param name="to">The way to the cell that refuses.</param>
    public void PlayMoveFail(Vector3 to) => ExecuteAnimation(new MoveFailAnimation { To = to });
    public void PlayRelocating(Vector3 pos) => ExecuteAnimation(new RelocatingAnimation(ApplyPosition(pos)));

    public void PlayPull(Vector3 to, float distance, float duration)
    {
        var part = Tile.IsSwapable() ? 1 : UNSWAPABLE_PULL;
        var pull = Spare<PullAnimation>();
        (pull.To, pull.Distance, pull.Duration) = (to, distance * part, duration * part);
        ExecuteAnimation(pull);
    }

    public void PlayWave(PointI dir) => ExecuteAnimation(new WaveAnimation(new(dir.x, -dir.y, 0)));

    /// <summary>A piece leans once: a second call leans it further, or the other way.</summary>
    public void PlayTilt(float angle)
    {
        if (Find<TiltAnimation>() is { } tilt) tilt.Tilt(angle);
        else ExecuteAnimation(new TiltAnimation(angle));
    }

    public void PlayPopIn() => ExecuteAnimation(new PopInAnimation());
    public void PlayFadeIn(bool useScale) => ExecuteAnimation(new FadeInAnimation(useScale));

    public void PlayFadeOut(bool useScale, float delay)
    {
        var fade = Spare<FadeOutAnimation>();
        (fade.UseScale, fade.Delay) = (useScale, delay);
        ExecuteAnimation(fade);
    }

    public void PlayShuffleFadeIn() => ExecuteAnimation(new ShuffleFadeInAnimation());
    public void PlayShuffleFadeOut() => ExecuteAnimation(new ShuffleFadeOutAnimation());

    /// <param name="to">The way to the cell that absorbs the piece.</param>
    /// <param name="pos">Where the effect shows.</param>
    public void PlayFocusOut(Vector3 to, Vector3 pos, bool playFx) => ExecuteAnimation(new FocusOutAnimation(to, pos, playFx));
    public void PlayBounceOut(Vector3 to) => ExecuteAnimation(new BounceOutAnimation(to));
    public void PlayBombOut() => ExecuteAnimation(new BombOutAnimation());
    public void PlayBreakout() => ExecuteAnimation(new BreakoutAnimation());

    public void PlayBreakout2(float trembleTime, float trembleScale, float breakoutTime, float breakoutScale) =>
        ExecuteAnimation(new BreakoutAnimation2(trembleTime, trembleScale, breakoutTime, breakoutScale));

    public void PlayCrack() => ExecuteAnimation(new CrackAnimation());
    public void PlayFlyAway(Vector3 to) => ExecuteAnimation(new FlyAwayAnimation(to));
    public void PlayPortalIn(PointI dir) => ExecuteAnimation(new PortalInAnimation(dir));
    public void PlayPortalOut() => ExecuteAnimation(new PortalOutAnimation());
    public void PlayTremble() => ExecuteAnimation(new TrembleAnimation());

    /// <summary>Lets the piece tremble until all its animations are stopped.</summary>
    public void PlayTrembleInfinity() => ExecuteAnimation(new TrembleInfinityAnimation());

    /// <param name="playLastPlayedIndex">Trembles like the piece that was tapped last.</param>
    public void PlayTapTremble(bool playLastPlayedIndex) => ExecuteAnimation(new TapTrembleAnimation(playLastPlayedIndex));

    public void PlayRecommend(PointI dir) => ExecuteAnimation(new RecommendingAnimation(Coordinates.CellToWorld(dir) * RECOMMEND_LENGTH));
    public void PlayBeforeExplosion() => ExecuteAnimation(new BeforeExplosionAnimation());

    /// <param name="speed">Ways there or back in a second.</param>
    public void PlayBreathing(Vector3 targetScale, float speed) => ExecuteAnimation(new BreathingAnimation(targetScale, speed));

    /// <param name="length">Seconds of a beat.</param>
    /// <param name="interval">Seconds between two.</param>
    public void PlayFluttering(float length, float interval) => ExecuteAnimation(new FlutteringAnimation(length, interval));
    public void PlaySnooping(float angle, float length, float interval) => ExecuteAnimation(new SnoopingAnimation(angle, length, interval));

    void Raise(bool isUpper) => View.SetSortingOrder(isUpper ? StageSortingOrder.SwapTile : StageSortingOrder.Tile);
}
