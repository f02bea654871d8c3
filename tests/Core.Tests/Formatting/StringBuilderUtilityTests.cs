/*
 * Checks that StringBuilderUtility reuses a builder on its thread and joins parts, where a null
 * part of a path still leaves its separators.
 */
namespace Kelvarn.Tests;

using Miravoll.Utility;

public class StringBuilderUtilityTests
{
    [Fact]
    public void A_thread_keeps_one_small_builder()
    {
        var first = StringBuilderUtility.Acquire();
        var second = StringBuilderUtility.Acquire();
        Assert.NotSame(first, second);

        first.Append("left over");
        StringBuilderUtility.Release(first);
        var large = StringBuilderUtility.Acquire(1000);
        Assert.NotSame(first, large);
        large.Append('x', 400);
        Assert.Equal(400, StringBuilderUtility.GetStringAndRelease(large).Length);

        // The large builder was released last, yet the small one comes back, emptied, since one
        // made for 1000 characters isn't kept.
        var again = StringBuilderUtility.Acquire();
        Assert.Same(first, again);
        Assert.Equal(0, again.Length);
    }

    [Fact]
    public void Paths_have_a_separator_between_all_parts()
    {
        Assert.Equal("a//c", StringBuilderUtility.ConcatPath(["a", null, "c"], '/'));
        Assert.Equal("/b", StringBuilderUtility.ConcatPath(["", "b"], '/'));
        Assert.Equal("host:443", XKCore.StringBuilderUtility.Concat("host", ":", null, "443"));
    }
}
