/*
 * Checks the camera shake and the overlay camera on a scene with two cameras. The tests send the
 * messages that normally come before culling and rendering, then read the position or the view
 * that results.
 */
using System.Numerics;

namespace Varnok.Tests;

/// <summary>Tests cameras. Nothing is drawn without a window, so the tests themselves call what runs before a picture.</summary>
public sealed class CameraTests() : RunningShell(("Scenes/Shell", """
    <Scene>
      <Node name="Eye" pos="3 1 -10"><Camera depth="0" orthographicSize="5"/><CameraShake targetCamera="Eye"/></Node>
      <Node name="Over"><Camera depth="4"/><PostOverlayCamera originalCamera="Eye" cullingMask="4"/></Node>
    </Scene>
    """))
{
    static SceneNode Eye => SceneNode.Find("Eye")!;

    [Fact]
    public void On_each_axis_the_strongest_shake_moves_the_view_until_all_are_over()
    {
        var shake = Eye.GetComponent<CameraShake>()!;
        var began = Time.UnscaledNow;
        // At half time an eighth of the power is left. On x that is 1 at the peak, 0.25 turns into
        // the wave; on y it is 0.5 at the low point, 0.75 turns in. So the centre moves from (3,
        // 1) to (4, 0.5).
        shake.Shake(frequncy: new(0.5f, 9, 0), power: new(8, 0.1f, 0), duration: 1);
        shake.Shake(frequncy: new(9, 1.5f, 0), power: new(0.1f, 4, 0), duration: 1);
        Seconds(0.5f);
        // A shake without duration must add nothing, however strong it is.
        shake.Shake(Vector3.One, power: new(99), duration: 0);

        Assert.Equal(0, began);
        Assert.True(Vector3.Distance(new(4, 0.5f, 0), SeenCentre()) < 0.001f);
        // Only the view is shaken; the node stays where it was.
        Assert.Equal(new(3, 1, -10), Eye.Transform.Position);
        // Now 1.02 seconds have passed and both shakes are over.
        Seconds(0.52f);
        Assert.True(Vector3.Distance(new(3, 1, 0), SeenCentre()) < 0.001f);
    }

    [Fact]
    public void An_overlay_takes_the_view_but_keeps_its_turn_and_its_layers()
    {
        Frames(1);
        var over = SceneNode.Find("Over")!.GetComponent<Camera>()!;
        over.Node.Send("OnBeforeRender");
        Assert.Equal((5, Eye.Transform.Position), (over.OrthographicSize, over.Transform.Position));
        Assert.Equal((4, 4, CameraClear.Nothing), (over.Depth, over.CullingMask, over.Clear));
    }

    static Vector3 SeenCentre()
    {
        Eye.Send("OnBeforeCull");
        return Eye.GetComponent<Camera>()!.ViewportToWorld(new(0.5f, 0.5f, 0));
    }
}
