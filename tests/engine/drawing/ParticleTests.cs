/*
 * Checks when particles and trails appear, where they stay and that activation starts them afresh.
 * The tests step the host and then read the number of vertices drawn or the bounds of the effect.
 * The seed is fixed, so that chance does not change a result.
 */
namespace Engine.Tests.Drawing;

public sealed class ParticleTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true, Seed = 1 });

    public ParticleTests() => ((HeadlessDevice)host.BackEnd.Device).IsWatched = true;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_burst_leaves_at_its_time_and_each_activation_starts_afresh()
    {
        new SceneNode("Camera").AddComponent<Camera>();
        var system = new SceneNode("burst").AddComponent<ParticleSystem>();
        (system.Delay, system.Duration, system.Life, system.Speed) = (0.1f, 0.5f, 0.3f, 0);
        system.Bursts.Add(new() { Time = 0.2f, Count = 7 });
        system.Play();

        // The burst is due at 0.1 + 0.2 = 0.3 and first shows in the step that ends at 0.35. Six
        // frames of 0.05 make up the life of 0.3, so the system is over at 0.65.
        Assert.Equal("0.35-0.65 x7, over at 0.65", Course());
        system.Node.SetActive(false);
        Assert.False(system.IsAlive);
        system.Node.SetActive(true);
        // Play is not called again: activation alone must restart the clock.
        Assert.Equal("0.35-0.65 x7, over at 0.65", Course());

        string Course()
        {
            // Zero stands for "not seen yet", which works because time begins at 0.05.
            var (from, to, most, over) = (0f, 0f, 0, 0f);
            for (var time = 0.05f; time < 1; time += 0.05f)
            {
                host.Step(0.05f);
                var shown = FrameStats.Vertices / 4;
                if (shown > 0 && from == 0) from = time;
                if (shown > 0) to = time + 0.05f;
                most = Math.Max(most, shown);
                if (!system.IsAlive && over == 0) over = time;
            }
            return FormattableString.Invariant($"{from:0.##}-{to:0.##} x{most}, over at {over:0.##}");
        }
    }

    /// <summary>
    /// Speed and size are 0, so the bounds are the one point where the particle is. It is born at 0
    /// in the first step, before the node moves to 3.
    /// </summary>
    [Theory]
    [InlineData(false, 0f)]
    [InlineData(true, 3f)]
    public void Particles_stay_in_the_world_or_go_along(bool local, float expected)
    {
        var system = new SceneNode("dust").AddComponent<ParticleSystem>();
        (system.LocalSpace, system.Life, system.Speed, system.Size) = (local, 9, 0, 0);
        system.Bursts.Add(new() { Count = 1 });
        host.Step();
        system.Transform.Position = new(3, 0, 0);
        host.Step();
        Assert.Equal(expected, system.Bounds.Min.X, 3);
    }

    [Fact]
    public void Effects_below_a_node_turned_on_its_side_are_not_squashed()
    {
        var node = new SceneNode("tilted");
        node.Transform.LocalEuler = new(90, 0, 0);
        node.Transform.LocalScale = new(2, 2, 2);
        // The turn about X takes the node's Y axis out of the picture plane, where its length
        // would measure 0. The X axis stays in the plane with length 2 and angle 0.
        var place = FlatPlace.Of(node, false);
        Assert.Equal((2f, 0f), (MathF.Round(place.Scale, 4), MathF.Round(place.Angle, 4)));
    }

    [Fact]
    public void A_trail_starts_empty_at_each_activation()
    {
        var trail = new SceneNode("trail").AddComponent<TrailRenderer>();
        for (var i = 0; i < 5; i++)
        {
            trail.Transform.Position = new(i, 0, 0);
            host.Step();
        }
        Assert.Equal(4, trail.Bounds.Size.X, 3);
        trail.Node.SetActive(false);
        trail.Transform.Position = new(50, 0, 0);
        trail.Node.SetActive(true);
        host.Step();
        // Points kept from before would stretch the bounds as far as the new place at 50.
        Assert.Equal(0, trail.Bounds.Size.X, 3);
    }
}
