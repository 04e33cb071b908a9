using System.Collections;

namespace Varnok;

// The part of the camera's controller that shakes the board when a bomb goes off.
public partial class StageCameraController
{
    const float SHAKE_TIME = 0.3f, SHAKE = 0.15f;

    /// <summary>The paths of the camera, one of which is chosen at random. Each begins and ends at its normal position.</summary>
    static readonly Vector2[][] tremblePaths =
    [
        [new(0, 0), new(1, 0), new(-1, 1), new(1, -1), new(-1, 0), new(1, 1), new(-1, -1), new(0, 0)],
        [new(0, 0), new(1, -1), new(-1, 0), new(1, 1), new(-1, -1), new(1, 0), new(-1, 1), new(0, 0)],
        [new(0, 0), new(1, 1), new(-1, -1), new(1, 0), new(-1, 1), new(1, -1), new(-1, 0), new(0, 0)],
    ];

    IEnumerator Shake(Vector2 strength)
    {
        var path = RandomEx.Range(tremblePaths)!;
        var steps = path.Length - 1;
        for (var time = TimeTracker.Create(SHAKE_TIME, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            var rate = time.IntervalRate;
            var step = Math.Min((int)MathF.Ceiling(rate * steps), steps - 1);
            Place(Vector2.Lerp(path[step], path[step + 1], rate) * strength * SHAKE);
            yield return WaitFor.Update();
        }
        Place(default);
    }

    /// <summary>Returns the strength per axis, which is greatest along the line that a bomb clears.</summary>
    static Vector2 StrengthOf(Bomb bomb) => bomb switch
    {
        ButterflyBomb => new(0.5f),
        CubeBomb or HomingBomb => Vector2.Zero,
        VerticalBomb => new(0.3f, 1),
        HorizontalBomb => new(1, 0.3f),
        DoubleRoundBomb => new(1.5f),
        _ => Vector2.One
    };

    [Handler]
    void Handler(Bomb.Bursted msg)
    {
        shakeChore?.Cancel();
        shakeChore = Chore.Execute(Shake, StrengthOf(msg.Bomb));
    }
}
