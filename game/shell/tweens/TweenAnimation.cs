using System.Collections;

namespace Varnok;

/// <summary>
/// Moves, turns, scales, fades and shakes things on the screen. To use it, fill a <see cref="Data"/> and yield <see cref="Play(Data)"/>
/// in a routine; <see cref="CreateChore(Data)"/> returns a chore that can be cancelled.
/// </summary>
public static partial class TweenAnimation
{
    public static IEnumerator Play(Data data)
    {
        yield return PlayTween(data);
    }

    /// <summary>Plays all movements at the same time and ends with the longest. They continue even if the caller is cancelled.</summary>
    public static IEnumerator Play(List<Data> dataList)
    {
        yield return WaitFor.All(dataList.ConvertAll(data => WaitFor.Chore(Chore.Execute(PlayTween, data))));
    }

    public static IEnumerator Slide(RectTransform rectTr, Vector2 from, Vector2 to, float duration, Func<float, float> easing) => PlayTween(new Data
    {
        AnimType = AnimationType.AnchoredPosition,
        RectTr = rectTr,
        AnchoredPositionFrom = new Vector3(from, 0),
        AnchoredPositionTo = new Vector3(to, 0),
        Duration = duration,
        EasingFunc = easing,
    });

    /// <summary>Slides a rectangle to the side.</summary>
    public static IEnumerator SlideX(RectTransform rectTr, float from, float to, float duration, Func<float, float> easing)
    {
        var place = rectTr.AnchoredPosition;
        return Slide(rectTr, place with { X = from }, place with { X = to }, duration, easing);
    }

    /// <summary>Calls the step in each frame with the part of the game time that has passed, and finally with 1.</summary>
    public static IEnumerator Over(float seconds, Action<float> step)
    {
        for (var time = TimeTracker.Create(seconds, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            step(time.IntervalRate01);
            yield return WaitFor.Update();
        }
        step(1);
    }

    /// <summary>Calls the step in each frame with the eased progress, and finally with that of 1.</summary>
    public static IEnumerator Over(float seconds, Func<float, float> easing, Action<float> step) => Over(seconds, rate => step(easing(rate)));

    public static Data Fade(CanvasGroup group, float from, float to, float duration, Func<float, float> easing) =>
        new() { AnimType = AnimationType.Alpha, CanvasGroup = group, AlphaFrom = from, AlphaTo = to, Duration = duration, EasingFunc = easing };

    public static Data Scale(Transform tr, Vector3 from, Vector3 to, float duration, Func<float, float> easing) =>
        new() { AnimType = AnimationType.Scale, Tr = tr, ScaleFrom = from, ScaleTo = to, Duration = duration, EasingFunc = easing };

    public static TweenAnimationChore CreateChore(Data data) => new(data);
    public static TweenAnimationChore CreateChore(List<Data> dataList) => new(dataList);

    public static IEnumerator PlayTween(Data data)
    {
        if (data.Delay > 0) yield return WaitFor.GameSeconds(data.Delay);
        data.FuncOnStart?.Invoke();
        data.Tr ??= data.RectTr;
        var startRotation = data.Tr ? data.Tr.LocalRotation : Quaternion.Identity;
        var startPosition = data.Tr ? data.Tr.LocalPosition : Vector3.Zero;

        for (var tracker = TimeTracker.Create(data.Duration); !tracker.IsIntervalOver;)
        {
            Apply(data, tracker.IntervalRate01, startPosition);
            data.UpdateFunc?.Invoke();
            yield return WaitFor.Update();
        }
        Finish(data, startPosition, startRotation);
        data.UpdateFunc?.Invoke();
        data.FuncOnEnd?.Invoke();
    }

    static void Apply(Data data, float rate, Vector3 startPosition)
    {
        var e = data.EasingFunc(rate);
        if (data.HasType(AnimationType.Position)) SetPosition(data, Between(data, data.PositionFrom, data.PositionTo, rate, e));
        if (data.HasType(AnimationType.GlobalPosition)) SetGlobalPosition(data, Between(data, data.GlobalPositionFrom, data.GlobalPositionTo, rate, e));
        if (data.HasType(AnimationType.AnchoredPosition)) SetAnchoredPosition(data, Between(data, data.AnchoredPositionFrom, data.AnchoredPositionTo, rate, e));
        if (data.HasType(AnimationType.Scale)) SetScale(data, Vector3.Lerp(data.ScaleFrom, data.ScaleTo, e));
        if (data.HasType(AnimationType.Alpha)) SetAlpha(data, float.Lerp(data.AlphaFrom, data.AlphaTo, Math.Clamp(e, 0, 1)));
        if (data.HasType(AnimationType.ShakeRotation))
            SetRotation(data, EngineMath.Euler(new Vector3(0, 0, Shake().Z * data.ShakeRotationAmount * (1 - rate))));
        if (data.HasType(AnimationType.ShakePosition))
        {
            var place = data.DynamicPosition && data.Tr ? data.Tr.LocalPosition : startPosition;
            SetPosition(data, place with { X = place.X + (Shake().X + Shake().Y) * data.ShakePositionAmount });
        }
        if (data.HasType(AnimationType.Rotation)) SetRotation(data, Turn(data.RotationFrom, data.RotationTo, e));
    }

    static void Finish(Data data, Vector3 startPosition, Quaternion startRotation)
    {
        if (data.HasType(AnimationType.Position)) SetPosition(data, data.PositionTo);
        if (data.HasType(AnimationType.GlobalPosition)) SetGlobalPosition(data, data.GlobalPositionTo);
        if (data.HasType(AnimationType.AnchoredPosition)) SetAnchoredPosition(data, data.AnchoredPositionTo);
        if (data.HasType(AnimationType.Scale)) SetScale(data, data.ScaleTo);
        if (data.HasType(AnimationType.Alpha)) SetAlpha(data, data.AlphaTo);
        if (data.HasType(AnimationType.ShakeRotation)) SetRotation(data, startRotation);
        if (data.HasType(AnimationType.ShakePosition) && !data.DynamicPosition) SetPosition(data, startPosition);
        if (data.HasType(AnimationType.Rotation)) SetRotation(data, data.RotationTo);
    }

    /// <summary>Returns the position at a moment. Easings may overshoot the end, unless each axis has one of its own.</summary>
    static Vector3 Between(Data data, Vector3 from, Vector3 to, float rate, float e)
    {
        if (data.EasingFuncX == null || data.EasingFuncY == null) return Vector3.Lerp(from, to, e);
        return new Vector3(
            float.Lerp(from.X, to.X, Math.Clamp(data.EasingFuncX(rate), 0, 1)),
            float.Lerp(from.Y, to.Y, Math.Clamp(data.EasingFuncY(rate), 0, 1)),
            0);
    }

    /// <summary>Returns the rotation at a moment, which may overshoot the end.</summary>
    static Quaternion Turn(Quaternion from, Quaternion to, float e)
    {
        if (Quaternion.Dot(from, to) < 0) to = -to;
        return Quaternion.Normalize(from * (1 - e) + to * e);
    }

    static Vector3 Shake() => EngineRandom.InsideUnitSphere;
}
