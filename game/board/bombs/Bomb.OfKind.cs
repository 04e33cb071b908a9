namespace Varnok;

/// <summary>Starts explosions of one kind. The arguments after the cell are those of the kind's set-up.</summary>
public static class Bomb<T> where T : Bomb, new()
{
    public static T Spawn(IBombSpawnable spawner, PointI cell) => Announced(spawner, EntityPool<T>.SpawnSetup(cell)!);
    public static T Spawn<T2>(IBombSpawnable spawner, PointI cell, T2 arg2) => Announced(spawner, EntityPool<T>.SpawnSetup(cell, arg2)!);
    public static T Spawn<T2, T3>(IBombSpawnable spawner, PointI cell, T2 arg2, T3 arg3) => Announced(spawner, EntityPool<T>.SpawnSetup(cell, arg2, arg3)!);

    static T Announced(IBombSpawnable spawner, T bomb)
    {
        bomb.Announce(spawner);
        return bomb;
    }
}
