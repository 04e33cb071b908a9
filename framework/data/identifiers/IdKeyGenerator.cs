namespace Quorin;

/// <summary>Gives out identifiers in rising order. Any thread.</summary>
public class IdKeyGenerator(long seed)
{
    /// <summary>The next identifier is one higher.</summary>
    public void SetSeed(long value) => Interlocked.Exchange(ref seed, value);

    public IdKey Generate() => new(Interlocked.Increment(ref seed));
}
