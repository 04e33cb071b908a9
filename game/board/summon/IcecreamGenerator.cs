/*
 * On each spawn, picks an ice cream if this generator's own cooldown has run out and the goal,
 * asked at that moment, agrees; otherwise a random colour.
 */
namespace Varnok;

[DevVariableGroup]
public static class GeneratorOptions
{
    public static float IcecreamGlobalSpawnCoolTime = 6;
    public static float IcecreamLocalSpawnCoolTime = 10;
    public static float IcecreamGlobalVentCoolTime = 3;
}

/// <summary>Makes random colours, and an ice cream from time to time when the ice cream goal allows one.</summary>
public class IcecreamGenerator : Generator, IResettableEntity<PointI>
{
    float nextSpawnableTime;

    public bool Setup(PointI cell)
    {
        BeginSetup(cell);
        nextSpawnableTime = Time.Now;
        return EndSetup(new Setuped { Generator = this });
    }

    public override bool IsSpawn(SpawnTile spawnTile) => spawnTile == SpawnTile.Icecream;

    protected override void OnSpawn()
    {
        // Without the goal, null == true is false, so colours come.
        var isIcecreamDue = TimeEx.HasCome(nextSpawnableTime) && EntitySystem.Get<IcecreamObjective>()?.IsSpawnableIcecream() == true;
        // The wait starts before Deploy, so it runs even if the piece can't be placed.
        if (isIcecreamDue) nextSpawnableTime = Time.Now + GeneratorOptions.IcecreamLocalSpawnCoolTime;
        Deploy(isIcecreamDue ? SpawnTile.Icecream : SpawnTile.Color);
    }
}
