/*
 * Checks which texts ServiceAddress accepts as host, port and the part after the hash sign, and
 * what it takes from them. A refused text must leave no address, hence the null host and port 0.
 */
namespace Kelvarn.Tests;

using Kelvarn.Wire;

public class ServiceAddressTests
{
    const string Proof = "0123456789abcdef0123456789ABCDEF0123456789abcdef0123456789ABCDEF:welcome";

    /// <summary>
    /// Port 65535 is the highest accepted. Brackets stay part of the host, and a line break at the
    /// end is ignored. The ending ":welcome" may be absent.
    /// </summary>
    [Theory]
    [InlineData("play.example:443#" + Proof, "play.example", 443)]
    [InlineData("[::1]:65535#" + Proof + "\n", "[::1]", 65535)]
    [InlineData("play.example:65536#" + Proof, null, 0)]
    [InlineData("play.example#" + Proof, null, 0)]
    [InlineData(":443#" + Proof, null, 0)]
    [InlineData("play.example:443#abc:welcome", null, 0)]
    [InlineData("play.example:443#0123456789abcdef0123456789ABCDEF0123456789abcdef0123456789ABCDEF", "play.example", 443)]
    [InlineData("play.example:443#" + Proof + ":again", null, 0)]
    [InlineData("play.example:443", null, 0)]
    [InlineData("", null, 0)]
    public void An_address_names_host_and_port_and_proves_both_sides(string text, string? host, int port)
    {
        Assert.Equal(host is not null, ServiceAddress.TryParse(text, out var address));
        Assert.Equal((host, port), (address?.Host, address?.Port ?? 0));
    }
}
