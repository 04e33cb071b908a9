using System.Collections;

namespace Varnok;

/// <summary>Fires rockets at both sides of a stage's result, and at the end of an episode.</summary>
static class Fireworks
{
    const float LIFE = 5;

    /// <summary>The rockets, each with the seconds that it rises. The large one is listed twice, so that it comes more often.</summary>
    static readonly (string Name, float Rise)[] rockets =
    [
        ("FX/Template/Fx_firework_L_01_UI", 2), ("FX/Template/Fx_firework_L_01_UI", 2),
        ("FX/Template/Fx_firework_S_01_UI", 1), ("FX/Template/Fx_firework_S_02_UI", 1), ("FX/Template/Fx_firework_S_03_UI", 1),
    ];

    /// <summary>Fires a random rocket, with a bang when it bursts.</summary>
    /// <param name="spawn">Creates the effect with the given name, at the place where it should burst.</param>
    public static void Fire(Func<string, FXPlayer> spawn)
    {
        var (name, rise) = rockets[EngineRandom.ForLooks.Range(0, rockets.Length)];
        spawn(name).RunAndDespawnWithAction(LIFE, () => SoundModule.PlaySound("Effect_FireworkExplode"), rise);
    }

    public static IEnumerator Launch(Func<bool> goesOn)
    {
        var random = EngineRandom.ForLooks;
        for (var side = 1; goesOn(); side = -side)
        {
            // In units of half the screen's height. The rockets keep clear of the star in the middle.
            var place = new Vector3(side * random.Range(0.7f, 1.15f), random.Range(-0.1f, 0.55f), 0);
            Fire(name => StageEffectCanvasController.Spawn(name, place));
            for (var pause = TimeTracker.Create(random.Range(0.1f, 1.5f)); !pause.IsIntervalOver && goesOn();) yield return WaitFor.Update();
        }
    }
}
