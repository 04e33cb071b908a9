namespace Quorin;

/// <summary>Gives out identifiers in rising order. Any thread.</summary>
public class IdKeyGenerator(long seed)
{
    public IdKey Generate() => new(Interlocked.Increment(ref seed));
}
