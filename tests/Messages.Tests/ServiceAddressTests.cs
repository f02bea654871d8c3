namespace Kelvarn.Tests;

using Kelvarn.Wire;

public class ServiceAddressTests
{
    const string Fingerprint = "0123456789abcdef0123456789ABCDEF0123456789abcdef0123456789ABCDEF";

    [Theory]
    [InlineData("play.example:443#" + Fingerprint, "play.example", 443)]
    [InlineData("[::1]:65535#" + Fingerprint + "\n", "[::1]", 65535)]
    [InlineData("play.example:65536#" + Fingerprint, null, 0)]
    [InlineData("play.example#" + Fingerprint, null, 0)]
    [InlineData(":443#" + Fingerprint, null, 0)]
    [InlineData("play.example:443#abc", null, 0)]
    [InlineData("play.example:443", null, 0)]
    [InlineData("", null, 0)]
    public void An_address_names_host_port_and_fingerprint(string text, string? host, int port)
    {
        Assert.Equal(host is not null, ServiceAddress.TryParse(text, out var address));
        Assert.Equal((host, port), (address?.Host, address?.Port ?? 0));
    }
}
