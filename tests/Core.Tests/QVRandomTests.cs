/*
 * Checks QVRandom against the platform's Random with the same seed, and pins the first numbers of
 * seed 0 so that a change in both would show too.
 */
namespace Kelvarn.Tests;

using Miravoll.Utility;

public class QVRandomTests
{
    // The platform's seeded generator keeps the same old algorithm for the sake of its own users.
    [Theory]
    [InlineData(0)]
    [InlineData(42)]
    [InlineData(-42)]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    public void A_seed_gives_the_same_sequence_everywhere(int seed)
    {
        var random = new QVRandom(seed);
        var reference = new Random(seed);

        for (var i = 0; i < 200; i++)
        {
            // Both generators must be drawn from in the same order. If one call used up more of
            // the sequence than its counterpart, the following comparisons would drift apart.
            Assert.Equal((float)reference.NextDouble(), random.Value);
            Assert.Equal(reference.Next(-3, 17), random.Range(-3, 17));
            Assert.Equal(reference.Next(int.MinValue, int.MaxValue), random.Range(int.MinValue, int.MaxValue));
        }
    }

    /// <summary>
    /// Repeat yields the same generator five times, so these are five successive draws.
    /// </summary>
    [Fact]
    public void A_seed_is_fixed_for_good() =>
        Assert.Equal([726, 817, 768, 558, 206], Enumerable.Repeat(new QVRandom(0), 5).Select(random => random.Range(0, 1000)));
}
