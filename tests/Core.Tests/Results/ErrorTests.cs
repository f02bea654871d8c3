/*
 * Checks that Name gives the name of a defined Error code and the plain number for one without a
 * name, such as 1050 or -7.
 */
namespace Kelvarn.Tests;

using Quorvel;

public class ErrorTests
{
    [Theory]
    [InlineData(0, "NONE")]
    [InlineData(100, "CLIENT_START")]
    [InlineData(109, "NET_NO_CONN")]
    [InlineData(150, "GOOGLE_PLAY_GAME_NOT_AVAILABLE")]
    [InlineData(615, "DUPLICATE_ENTRY")]
    [InlineData(1000, "CMS_END")]
    [InlineData(1050, "1050")]
    [InlineData(-7, "-7")]
    public void A_code_prints_as_what_it_means_or_as_its_number(int code, string name) =>
        Assert.Equal(name, ((Error)code).Name());
}
