/*
 * Runs 40 looping fountains in a grid and measures frames once they are full, with a load that
 * follows from rate and life rather than from a fixed count of particles.
 */
namespace Workbench;

/// <summary>Measures many particles at a time, as when a whole board bursts.</summary>
[Bench("particles", "fountains of particles")]
public static class ParticlesBench
{
    const int Systems = 40, Particles = 2000, Frames = 300;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(arguments.ToHostOptions());
        new SceneNode("camera").AddComponent<Camera>();
        for (var i = 0; i < Systems; i++)
        {
            var system = new SceneNode("fountain").AddComponent<ParticleSystem>();
            system.Transform.Position = new(i % 8 * 1.4f - 5, i / 8 * 1.2f - 3, 0);
            (system.Loop, system.Rate, system.Life) = (true, Particles / Systems, 1);
            (system.Speed, system.Gravity, system.Size) = (new(0.5f, 1.5f), 1, new(0.05f, 0.15f));
            (system.Shape, system.ShapeAngle) = (EmitShape.Cone, 60);
            system.SizeOverLife = AnimationCurve.Linear(0, 1, 1, 0);
            system.ColorOverLife = new(new(0, Color.White), new(1, Color.White.WithAlpha(0)));
        }
        // Lets the fountains fill first: each emits 2000 / 40 = 50 particles a second that live
        // for one second, so about 50 are alive in each after a second of game time.
        for (var i = 0; i < 90; i++) host.Step();
        BenchLine.Frames(host, Frames, $"{Particles} particles in {Systems} systems", 1);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 10);
        return 0;
    }
}
