namespace Quorin;

/// <summary>Creates identifiers in rising order. Any thread may use it.</summary>
public class IdKeyGenerator(long seed)
{
    /// <summary>Sets the last identifier that is in use. The next one is one higher.</summary>
    public void SetSeed(long value) => Interlocked.Exchange(ref seed, value);

    public IdKey Generate() => new(Interlocked.Increment(ref seed));
}
