namespace Varnok;

// The methods that start each kind of animation. Positions and distances are in world units.
public partial class TileAnimator
{
    // The part of the usual distance by which a piece is pulled that can't be swapped.
    const float UNSWAPABLE_PULL = 0.4f;
    const float RECOMMEND_LENGTH = 0.15f;
    const string LANDING_FX = "FX/Template/Fx_puzzle_land_01";

    public void PlayDrop(Vector3 to, float initialVelocity, float initialTrip, DropAnimation.Option options) =>
        ExecuteAnimation(Spare<DropAnimation>().Prepare(ApplyPosition(to), initialVelocity, initialTrip, options));

    /// <param name="to">The direction of the fall, with length 1.</param>
    public void PlayLanding(Vector3 to)
    {
        var landing = Spare<LandingAnimation>();
        landing.To = to;
        ExecuteAnimation(landing);
        FXPlayer.PlayOneShot(LANDING_FX, View.PositionRaw, 0.35f, MathF.Atan2(to.X, -to.Y) * EngineMath.RadToDeg, "2DRoot");
    }

    /// <param name="isUpper">True for the piece that the player moved, which passes in front of the other.</param>
    public void PlaySwap(Vector3 to, bool isUpper)
    {
        Raise(isUpper);
        ExecuteAnimation(new SwapAnimation(ApplyPosition(to), to, isUpper));
    }

    /// <param name="to">The way to the other cell.</param>
    /// <param name="toPos">The position at which the piece stands.</param>
    public void PlaySwapFail(Vector3 to, Vector3 toPos, bool isUpper)
    {
        Raise(isUpper);
        ExecuteAnimation(new SwapFailAnimation(to, toPos, isUpper));
    }

    /// <param name="to">The way to the cell that can't be entered.</param>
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

    /// <summary>Lets the piece lean. While it still leans, another call leans it further or to the other side.</summary>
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

    /// <param name="to">The way to the cell that the piece flies into.</param>
    /// <param name="pos">The position of the effect.</param>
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

    /// <param name="playLastPlayedIndex">True to tremble like the piece that trembled last, as inside a tapped overlay.</param>
    public void PlayTapTremble(bool playLastPlayedIndex) => ExecuteAnimation(new TapTrembleAnimation(playLastPlayedIndex));

    public void PlayRecommend(PointI dir) => ExecuteAnimation(new RecommendingAnimation(Coordinates.CellToWorld(dir) * RECOMMEND_LENGTH));
    public void PlayBeforeExplosion() => ExecuteAnimation(new BeforeExplosionAnimation());

    /// <param name="speed">How many times a second the piece grows or shrinks.</param>
    public void PlayBreathing(Vector3 targetScale, float speed) => ExecuteAnimation(new BreathingAnimation(targetScale, speed));

    /// <param name="length">How long one beat of the wings takes, in seconds.</param>
    /// <param name="interval">The pause between two beats, in seconds.</param>
    public void PlayFluttering(float length, float interval) => ExecuteAnimation(new FlutteringAnimation(length, interval));
    public void PlaySnooping(float angle, float length, float interval) => ExecuteAnimation(new SnoopingAnimation(angle, length, interval));

    void Raise(bool isUpper) => View.SetSortingOrder(isUpper ? StageSortingOrder.SwapTile : StageSortingOrder.Tile);
}
