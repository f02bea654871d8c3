/*
 * Asks a running service for content over HTTPS with a plain client, without the game's own
 * downloader. The constructor writes an archive with one package, starts the service and ties the
 * client to its certificate. The test then goes the way of a real client: it asks where content
 * lies, reads the list of packages, and from that builds the address of a file.
 */
namespace Kelvarn.Tests;

using System.Net;
using System.Net.Http.Headers;
using Kelvarn.Content;
using Kelvarn.Wire;
using Quorvel;

/// <summary>What anybody gets who asks the service for content.</summary>
public sealed class DeliveryTests : ServedGame
{
    readonly HttpClient client;

    public DeliveryTests()
    {
        var served = Directory.CreateDirectory(Path.Combine(Folder, "service")).FullName;
        // The block closes the archive before the service is started, so that it finds a finished
        // file.
        using (var file = File.Create(Path.Combine(served, "packages.zip")))
            PackageWriter.Write(file, [new Package("tuning", new Dictionary<string, byte[]> { ["tips"] = [1, 2, 3, 4] })]);
        var address = StartService().Address;
        client = new HttpClient(new SocketsHttpHandler
        {
            SslOptions = { RemoteCertificateValidationCallback = (_, certificate, _, _) => address.IsProvenBy(certificate) },
        })
        {
            BaseAddress = new Uri($"https://{address.Host}:{address.Port}"),
        };
    }

    [Fact]
    public async Task Files_come_whole_in_part_or_not_at_all_when_they_are_known()
    {
        var hosts = (await client.GetStringAsync("/cms/host/kelvarn/live/1")).Split(',');
        var address = client.BaseAddress!;
        Assert.Equal([address.Host, address.Host, $"{address.Port}"], hosts[..3]);
        // The answer holds two hosts, a port and the path under which content lies. Package 0 is
        // the list that leads from a package's name to its number; its message starts after the
        // head of the stored file.
        var stored = await client.GetByteArrayAsync($"{hosts[3]}/0/manifest.thrift");
        var master = Message.Read<Manifest>(stored.AsSpan(StoredFile.Head));
        var tips = $"{hosts[3]}/{master.Pkgs!["tuning"]}/tips";

        using var asked = await client.SendAsync(new HttpRequestMessage(HttpMethod.Head, tips));
        // Four bytes of content and a head of 20 make 24. That is why the range below starts at
        // 20; both its ends are included, so it yields three bytes.
        Assert.Equal((HttpStatusCode.OK, 24), (asked.StatusCode, asked.Content.Headers.ContentLength));
        var part = await Get(tips, request => request.Headers.Range = new RangeHeaderValue(20, 22));
        Assert.Equal(HttpStatusCode.PartialContent, part.StatusCode);
        Assert.Equal([1, 2, 3], await part.Content.ReadAsByteArrayAsync());
        var known = await Get(tips, request => request.Headers.IfNoneMatch.Add(asked.Headers.ETag!));
        Assert.Equal(HttpStatusCode.NotModified, known.StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await Get(tips + "x", _ => { })).StatusCode);
    }

    public override void Dispose()
    {
        // The client lets go of its connections before the base class ends the rest.
        client.Dispose();
        base.Dispose();
    }

    async Task<HttpResponseMessage> Get(string place, Action<HttpRequestMessage> change)
    {
        // A request message can be sent just once, so each call makes its own and lets the caller
        // change it before it goes out.
        var request = new HttpRequestMessage(HttpMethod.Get, place);
        change(request);
        return await client.SendAsync(request);
    }
}
