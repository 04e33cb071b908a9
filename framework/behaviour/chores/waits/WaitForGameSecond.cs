namespace Quorin;

/// <summary>Waits for seconds of game time, counted from the creation of this object. Game time stops while the game is paused.</summary>
public sealed class WaitForGameSecond(float delay) : WaitForEnumerator
{
    readonly float expireTime = Time.Now + delay;

    public override bool MoveNext() => !TimeEx.HasCome(expireTime);
}

/// <summary>Like <see cref="WaitForGameSecond"/>, but reused: it returns to a pool when it is over, so never store it.</summary>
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
