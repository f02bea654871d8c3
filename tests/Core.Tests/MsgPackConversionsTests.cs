/*
 * Checks how MsgPackValue turns a stored number into an int, a long or a float, and how it
 * refuses. Each row gives a stored value and the three expected results, where null means refusal.
 */
namespace Kelvarn.Tests;

public class MsgPackConversionsTests
{
    /// <summary>
    /// Fractions are cut towards zero, so 2147483647.9 still fits an int. Beyond the range the
    /// stored type decides: the float 1e10 is held at int.MaxValue, but the double 2147483648.0 is
    /// refused. As a long, the double 1e39 is held at long.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(7u, 7, 7L, 7f)]
    [InlineData(-3L, -3, -3L, -3f)]
    [InlineData(2.9f, 2, 2L, 2.9f)]
    [InlineData(-2.9, -2, -2L, -2.9f)]
    [InlineData(1e10f, int.MaxValue, 10_000_000_000L, 1e10f)]
    [InlineData(2147483647.9, int.MaxValue, 2147483647L, 2147483648f)]
    [InlineData(2147483648.0, null, 2147483648L, 2147483648f)]
    [InlineData(2147483648L, null, 2147483648L, 2147483648f)]
    [InlineData((ulong)long.MaxValue, null, long.MaxValue, 9.2233720E18f)]
    [InlineData((ulong)long.MaxValue + 1, null, null, 9.2233720E18f)]
    [InlineData(1e39, null, long.MaxValue, null)]
    [InlineData("7", null, null, null)]
    [InlineData(true, null, null, null)]
    [InlineData(null, null, null, null)]
    public void A_number_becomes_the_one_that_is_asked_for_or_is_refused(object? stored, int? whole, long? wide, float? real)
    {
        var value = new MsgPackValue(stored);
        // A refusal must also leave 0 in the out parameter.
        Assert.Equal((whole is not null, whole ?? 0), (value.TryAsInt(out var asInt), asInt));
        Assert.Equal((wide is not null, wide ?? 0), (value.TryAsInt64(out var asLong), asLong));
        Assert.Equal((real is not null, real ?? 0), (value.TryAsFloat(out var asFloat), asFloat));
    }

    [Fact]
    public void A_refusal_says_what_was_there()
    {
        Assert.Equal("Failed to cast to int from null.", Refusal(() => default(MsgPackValue).AsInt()));
        Assert.Equal("Failed to cast to int from type Int64.", Refusal(() => new MsgPackValue(2147483648L).AsInt()));
        Assert.Equal("Failed to cast to string from null.", Refusal(() => default(MsgPackValue).AsString()));

        static string Refusal(Func<object> read) => Assert.Throws<InvalidCastException>(read).Message;
    }
}
