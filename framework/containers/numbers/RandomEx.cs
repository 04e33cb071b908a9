namespace Quorin;

/// <summary>Random chances and picks. Use it on the main thread only: the whole game shares one random source.</summary>
public static class RandomEx
{
    /// <summary>The game's random source. It draws from <see cref="EngineRandom"/>, so that a seed makes a whole play repeatable.</summary>
    public static readonly Random Random = new SharedSource();

    public static bool CoinToss() => Random.Next() % 2 == 0;

    public static bool Probability(float p) => Random.NextDouble() <= p;

    public static float Range(float min, float max) => (float)(Random.NextDouble() * (max - min) + min);

    /// <summary>A random element; the default when the list is empty.</summary>
    public static T? Range<T>(List<T> list) => list.Count == 0 ? default : list[Random.Next() % list.Count];

    public static T? Range<T>(T[] array) => array.Length == 0 ? default : array[Random.Next() % array.Length];

    /// <summary>Swaps two random elements <paramref name="shuffleCount"/> times; 0 means once for each element.</summary>
    public static void Shuffle<T>(List<T> list, int shuffleCount = 0)
    {
        if (shuffleCount == 0)
            shuffleCount = list.Count;
        for (var n = 0; n < shuffleCount; n++)
        {
            var i = Random.Next(list.Count);
            var j = Random.Next(list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    sealed class SharedSource : Random
    {
        public override int Next() => EngineRandom.Range(0, int.MaxValue);

        public override int Next(int maxValue) => EngineRandom.Range(0, maxValue);

        public override int Next(int minValue, int maxValue) => EngineRandom.Range(minValue, maxValue);

        public override double NextDouble() => Next() / (double)int.MaxValue;

        protected override double Sample() => NextDouble();
    }
}
