/*
 * Draws one wire cell with three renderers: off, on and bright. Wire spawns a view for each wire
 * cell, with the sides on which the network continues, and these choose the template and its
 * rotation. TurnOn and Spark only set state; Update, which Wire drives through EntitySystem, turns
 * it into alpha values. The change from off to on and the spark's brightness run independently, so
 * both can be in progress at once.
 */
namespace Varnok;

/// <summary>The sides of a cell through which a wire leaves it.</summary>
[Flags]
public enum WireDir { Up = 1, Down = 2, Left = 4, Right = 8 }

/// <summary>Shows the wire of one cell: unlit, lit, or bright while a spark passes.</summary>
public class WireView : PoolableEntity<PointI, WireDir>
{
    const float TURN_ON_DELAY = 0.2f, TURN_ON_TIME = 0.2f, SPARK_TIME = 0.15f;
    const string STRAIGHT = "Stage/wire_2way_s", BEND = "Stage/wire_2way_c", TEE = "Stage/wire_3way", CROSS = "Stage/wire_4way";

    /// <summary>
    /// Each template is drawn for its entry with angle 0, and the others turn it counterclockwise:
    /// a bend from up to right, turned by 90, leads from up to left. All four sides have no entry
    /// and get the cross by default.
    /// </summary>
    static readonly Dictionary<WireDir, (string Template, float Angle)> shapes = new()
    {
        [WireDir.Up | WireDir.Down] = (STRAIGHT, 0),
        [WireDir.Left | WireDir.Right] = (STRAIGHT, 90),
        [WireDir.Up | WireDir.Right] = (BEND, 0),
        [WireDir.Up | WireDir.Left] = (BEND, 90),
        [WireDir.Down | WireDir.Left] = (BEND, 180),
        [WireDir.Down | WireDir.Right] = (BEND, 270),
        [WireDir.Up | WireDir.Left | WireDir.Right] = (TEE, 0),
        [WireDir.Up | WireDir.Down | WireDir.Left] = (TEE, 90),
        [WireDir.Down | WireDir.Left | WireDir.Right] = (TEE, 180),
        [WireDir.Up | WireDir.Down | WireDir.Right] = (TEE, 270),
    };

    [Managed] SceneNode? node;

    SpriteRenderer onRenderer = null!, offRenderer = null!, brightRenderer = null!;
    TimeTracker turningOn;
    bool isTurningOn, isSparking;
    float brightness;

    public void TurnOn()
    {
        isTurningOn = true;
        turningOn = TimeTracker.Create(TURN_ON_DELAY, TURN_ON_TIME, ClockType.EngineFrameTime);
    }

    /// <summary>Lets the wire become bright when a spark comes, and normal again when it has passed.</summary>
    public void Spark(bool isOn) => isSparking = isOn;

    public override void Update()
    {
        if (isTurningOn)
        {
            ShowLit(Easing.CubicIn(turningOn.IntervalRate01));
            // Checked after drawing, so the frame in which the interval ends still shows the wire
            // fully lit before the updates stop.
            isTurningOn = !turningOn.IsIntervalOver;
        }
        // Equality is reliable because the clamp below ends at exactly 0 or 1. As this returns
        // early, work needed in every frame has to come before it.
        if (brightness == (isSparking ? 1 : 0)) return;
        // With a frame of 0.06 seconds, a spark raises brightness to 0.4, 0.8 and then 1.2,
        // clamped to 1.
        brightness = Math.Clamp(brightness + (isSparking ? Time.Delta : -Time.Delta) / SPARK_TIME, 0, 1);
        Show(brightRenderer, brightness);
    }

    protected override bool OnSetup(PointI cell, WireDir directions)
    {
        // A single side is a power of two, such as Left = 4. It isn't in the table either, so such
        // a wire is shown as a cross.
        if (int.IsPow2((int)directions)) EngineConsole.Error("길이 한쪽밖에 없는 전선은 금지입니다.");
        var (template, angle) = shapes.GetValueOrDefault(directions, (CROSS, 0));
        node = TemplatePool.Spawn(template, "2DRoot/Stage", null, Coordinates.CellToWorld(cell))!;
        var spriteTr = node.Transform.FindBelow("Sprite")!;
        spriteTr.LocalEuler = new(0, 0, angle);
        onRenderer = spriteTr.FindBelow("On")!.GetComponent<SpriteRenderer>()!;
        offRenderer = spriteTr.FindBelow("Off")!.GetComponent<SpriteRenderer>()!;
        brightRenderer = spriteTr.FindBelow("Bright")!.GetComponent<SpriteRenderer>()!;
        ShowLit(0);
        Show(brightRenderer, 0);
        node.SetActive(true);
        return true;
    }

    protected override void OnCleanup()
    {
        // Views are pooled, so a spark or fade left over here would go on in the next cell.
        isTurningOn = isSparking = false;
        brightness = 0;
    }

    static void Show(SpriteRenderer renderer, float alpha)
    {
        renderer.Color = Color.White with { a = alpha };
        renderer.Node.SetActive(alpha > 0);
    }

    void ShowLit(float share)
    {
        // The two alphas add up to 1: halfway through the fade, CubicIn gives 0.125, so on has
        // 0.125 and off 0.875.
        Show(onRenderer, share);
        Show(offRenderer, 1 - share);
    }
}
