using System.Collections;

namespace Varnok;

/// <summary>Rockets that rise at both sides of a stage's summary, and at the end of an episode.</summary>
static class Fireworks
{
    const float LIFE = 5;

    /// <summary>Each with the seconds that it rises; the large one comes twice as often.</summary>
    static readonly (string Name, float Rise)[] rockets =
    [
        ("FX/Template/Fx_firework_L_01_UI", 2), ("FX/Template/Fx_firework_L_01_UI", 2),
        ("FX/Template/Fx_firework_S_01_UI", 1), ("FX/Template/Fx_firework_S_02_UI", 1), ("FX/Template/Fx_firework_S_03_UI", 1),
    ];

    /// <summary>One rocket by chance, which bangs when it bursts.</summary>
    /// <param name="spawn">Makes the effect of that name where it shall burst.</param>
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
            // In half heights of the screen, clear of the star.
            var place = new Vector3(side * random.Range(0.7f, 1.15f), random.Range(-0.1f, 0.55f), 0);
            Fire(name => StageEffectCanvasController.Spawn(name, place));
            for (var pause = TimeTracker.Create(random.Range(0.1f, 1.5f)); !pause.IsIntervalOver && goesOn();) yield return WaitFor.Update();
        }
    }
}
