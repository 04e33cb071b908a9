namespace Workbench;

/// <summary>The dice of those who play without a person.</summary>
static class Chance
{
    /// <summary>
    /// Plain <see cref="Random"/>s with neighbouring seeds draw numbers that lie a fixed step apart: ten journeys in a row would all
    /// begin in spring or autumn.
    /// </summary>
    public static Random FromSeed(int seed) => new(new RandomSource((uint)seed).Range(0, int.MaxValue));
}
