using System.Collections;

namespace Varnok;

/// <summary>Rockets that rise at both sides of a stage's summary.</summary>
static class Fireworks
{
    const float LIFE = 5;

    /// <summary>Each with the seconds that it rises; the large one comes twice as often.</summary>
    static readonly (string Name, float Rise)[] rockets =
    [
        ("FX/Template/Fx_firework_L_01_UI", 2), ("FX/Template/Fx_firework_L_01_UI", 2),
        ("FX/Template/Fx_firework_S_01_UI", 1), ("FX/Template/Fx_firework_S_02_UI", 1), ("FX/Template/Fx_firework_S_03_UI", 1),
    ];

    public static IEnumerator Launch(Func<bool> goesOn)
    {
        var random = EngineRandom.ForLooks;
        for (var side = 1; goesOn(); side = -side)
        {
            var (name, rise) = rockets[random.Range(0, rockets.Length)];
            // In half heights of the screen, clear of the star.
            var place = new Vector3(side * random.Range(0.7f, 1.15f), random.Range(-0.1f, 0.55f), 0);
            StageEffectCanvasController.Spawn(name, place).RunAndDespawnWithAction(LIFE, () => SoundModule.PlaySound("Effect_FireworkExplode"), rise);
            for (var pause = TimeTracker.Create(random.Range(0.1f, 1.5f)); !pause.IsIntervalOver && goesOn();) yield return WaitFor.Update();
        }
    }
}
