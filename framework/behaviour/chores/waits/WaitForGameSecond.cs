namespace Quorin;

/// <summary>Seconds of game time, which stands still while the game is paused. They count from the making of the wait.</summary>
public sealed class WaitForGameSecond(float delay) : WaitForEnumerator
{
    readonly float expireTime = Time.Now + delay;

    public override bool MoveNext() => !TimeEx.HasCome(expireTime);
}

/// <summary>The same without garbage: goes back to its pool when it is over, so nobody may keep it.</summary>
public sealed class WaitForGameSecondPooled : WaitForEnumerator
{
    [ThreadStatic] static Pool<WaitForGameSecondPooled>? pool;

    public float ExpireTime { get; private set; }

    public static WaitForGameSecondPooled Spawn(float delay)
    {
        var wait = (pool ??= new()).Spawn();
        wait.ExpireTime = Time.Now + delay;
        return wait;
    }

    public override bool MoveNext()
    {
        if (!TimeEx.HasCome(ExpireTime)) return true;
        pool?.Despawn(this);
        return false;
    }
}
