namespace Quorin;

/// <summary>Chances and picks from the one random source of the game. Main thread only.</summary>
public static class RandomEx
{
    /// <summary>Draws from <see cref="EngineRandom"/>, so that a seed repeats the whole play.</summary>
    public static readonly Random Random = new SharedSource();

    public static bool CoinToss() => Random.Next() % 2 == 0;

    public static bool Probability(float p) => Random.NextDouble() <= p;

    public static float Range(float min, float max) => (float)(Random.NextDouble() * (max - min) + min);

    /// <summary>One element, or the default when there is none.</summary>
    public static T? Range<T>(List<T> list) => list.Count == 0 ? default : list[Random.Next() % list.Count];

    public static T? Range<T>(T[] array) => array.Length == 0 ? default : array[Random.Next() % array.Length];

    /// <summary>Swaps two random elements so many times, as often as there are elements by default.</summary>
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
