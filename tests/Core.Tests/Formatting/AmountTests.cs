/*
 * Compares three ways to shorten an amount, two from Miravoll.Utility and one from the class of
 * the same name in XKCore, around the values where they change their unit or round differently.
 * The culture is kept before each case and put back after it, since one test changes it.
 */
namespace Kelvarn.Tests;

using System.Globalization;
using Miravoll.Utility;

public sealed class AmountTests : IDisposable
{
    readonly CultureInfo before = CultureInfo.CurrentCulture;

    public void Dispose() => CultureInfo.CurrentCulture = before;

    /// <summary>
    /// The first form cuts: 1,999,999 is 1,999K. The second rounds that up to 2.0M, yet cuts
    /// 999,999 to 999.9K and 123,456,789 to 123.4M. The third has up to two decimals, here 1.99M,
    /// and gives 999T+ for the largest amount. -5 is 0 in all three.
    /// </summary>
    [Theory]
    [InlineData(-5, "0", "0", "0")]
    [InlineData(0, "0", "0", "0")]
    [InlineData(999, "999", "999", "999")]
    [InlineData(1_000, "1,000", "1K", "1,000")]
    [InlineData(1_550, "1,550", "1.5K", "1,550")]
    [InlineData(99_999, "99,999", "99.9K", "99,999")]
    [InlineData(100_000, "100,000", "100K", "100K")]
    [InlineData(123_456, "123,456", "123.4K", "123.45K")]
    [InlineData(999_999, "999,999", "999.9K", "999.99K")]
    [InlineData(1_000_000, "1,000K", "1.0M", "1M")]
    [InlineData(1_999_999, "1,999K", "2.0M", "1.99M")]
    [InlineData(2_560_000, "2,560K", "2.6M", "2.56M")]
    [InlineData(99_999_999, "99M", "100M", "100M")]
    [InlineData(123_456_789, "123M", "123.4M", "123.45M")]
    [InlineData(999_999_999, "999M", "1B", "1B")]
    [InlineData(999_999_990_000, "999B", "1000B", "1000B")]
    [InlineData(1_500_000_000, "1B", "1.5B", "1.5B")]
    [InlineData(12_345_678_901, "12B", "12.3B", "12.34B")]
    [InlineData(1_500_000_000_000, "1,500B", "1500B", "1T")]
    [InlineData(10_000_000_000_000_000, "10,000,000B", "1E+07B", "999T+")]
    public void Amounts_read_at_a_glance(long amount, string whole, string compact, string library)
    {
        Assert.Equal(whole, StringUtility.FancyFormat(amount));
        Assert.Equal(compact, StringUtility.FancyFormatCompact(amount));
        Assert.Equal(library, XKCore.StringUtility.FancyFormat(amount));
    }

    [Fact]
    public void Amounts_follow_the_players_culture()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        Assert.Equal(("12.345", "1,5K"), (StringUtility.FancyFormat(12_345), StringUtility.FancyFormatCompact(1_550)));
    }
}
