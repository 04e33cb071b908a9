/*
 * Draws 102 numbers from each of 500 seeds and fails as soon as three consecutive ones turn up a
 * second time, under the same seed or another.
 */
namespace Engine.Tests.Values;

public class RandomSourceTests
{
    [Fact]
    public void No_two_neighbouring_seeds_share_a_stretch_of_numbers()
    {
        // Compares three numbers in a row, which by chance almost never appear twice.
        var stretches = new Dictionary<(int, int, int), uint>();
        for (var seed = 0u; seed < 500; seed++)
        {
            var random = new RandomSource(seed);
            var (first, second) = (Draw(random), Draw(random));
            for (var i = 0; i < 100; i++)
            {
                var third = Draw(random);
                // The message is built on success too; its lookup can't fail because TryAdd runs
                // first and leaves the key present either way.
                Assert.True(stretches.TryAdd((first, second, third), seed), $"Seeds {seed} and {stretches[(first, second, third)]} give the same numbers.");
                (first, second) = (second, third);
            }
        }
    }

    static int Draw(RandomSource random) => random.Range(0, int.MaxValue);
}
