namespace Workbench;

/// <summary>Makes the random numbers for everything that plays the game without a person.</summary>
static class Chance
{
    /// <summary>
    /// Makes a generator for a seed. A plain <see cref="Random"/> would give neighbouring seeds numbers that lie a fixed step apart: ten
    /// journeys in a row would all begin in spring or autumn.
    /// </summary>
    public static Random FromSeed(int seed) => new(new RandomSource((uint)seed).Range(0, int.MaxValue));
}
