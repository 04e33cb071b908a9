using System.Collections;

namespace Varnok;

/// <summary>Counts the stars. When the story spends some, they fly out of this counter.</summary>
public class StarStatus() : BalanceStatus(ServerItemType.Star)
{
    const float STAR_FLYING_DELAY = 0.15f, STAR_FLYING_DURATION = 0.85f, STAR_START_SCALE = 1.5f, BURST_SECONDS = 1;

    /// <summary>How far a star swings out to the side, as a share of its way.</summary>
    static readonly Vector3 swing = new(-0.5f, 0.25f, 0);

    [Managed] readonly List<Chore> flights = [];

    [SceneObject("UIRoot/PlayerStatusCanvas/StarStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.Star;
    public int Star => Value;

    /// <summary>Flies stars to the target, one after the other, and ends when the last has arrived.</summary>
    public IEnumerator FlyToTarget(RectTransform targetTr, int count)
    {
        flights.RemoveAll(flight => !flight.IsExecuting);
        var stars = Enumerable.Range(0, Math.Max(count, 0)).Select(i => Launch(targetTr, i * STAR_FLYING_DELAY)).ToList();
        while (stars.Exists(star => star.IsExecuting)) yield return WaitFor.Update();
    }

    Chore Launch(RectTransform targetTr, float delay)
    {
        var flight = new IconFlight(GetIconTransform(), RectTr.Parent!, delay, star => Fly(star, targetTr));
        flights.Add(flight);
        flight.Execute();
        return flight;
    }

    IEnumerator Fly(RectTransform star, RectTransform targetTr)
    {
        if (!targetTr) yield break;
        SoundModule.PlaySound("QuestStarFlyBegin");
        // The counter lies behind the dialog that takes the stars, so the star moves to the dialog's canvas.
        if (targetTr.Node.GetComponentInParent<Canvas>() is { } canvas) star.SetParent(canvas.Transform);
        var from = star.Position;
        var size = star.SizeDelta * STAR_START_SCALE;
        var way = Vector3.Distance(from, targetTr.Position);
        for (var time = TimeTracker.Create(STAR_FLYING_DURATION, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            var rate = time.IntervalRate01;
            star.Position = Vector3.Lerp(from, targetTr.Position, rate) + swing * way * Easing.BackOut(EngineMath.PingPong(rate, 0.5f));
            star.SizeDelta = Vector2.Lerp(size, targetTr.Rect.Size, rate);
            yield return WaitFor.Update();
            if (!targetTr || !star) yield break;
        }
        if (FXPlayer.PlayOneShot("FX/Template/Fx_coin_get_01", targetTr.Position, BURST_SECONDS, "UIRoot/PlayerStatusCanvas")?.Fx is { } burst)
            burst.Position = targetTr.Position;
        SoundModule.PlaySound("QuestStarFlyEnd");
    }

    [Handler("PlayerStatusCanvas/StarStatus", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick() && !TownTutorial.IsLeading())
            yield return Explain("UI/StarDescDialog", HELP_OPTIONS);
    }
}
