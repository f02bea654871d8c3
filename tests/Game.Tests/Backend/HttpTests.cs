/*
 * Sends requests to a test service with pages that answer with a chosen status, echo, break off or
 * stay silent, and checks which error reaches the caller and what is left on disk. The constructor
 * starts the service and waits until its address is known. Fetch and the tests ask through Await,
 * which runs until an answer has come and checks that no errand is left open.
 */
namespace Kelvarn.Tests;

using System.Text;
using Kelvarn.Backend;
using Kelvarn.Service;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.Transport;

public class HttpTests : ServedGame
{
    readonly string host;
    readonly int port;

    public HttpTests()
    {
        var address = StartService(parts => parts.AddSingleton<IPages, Pages>()).Address;
        (host, port) = ($"https://{address.Host}", address.Port);
        ServiceLocation.Current.Find(_ => { });
        Until(() => ServiceLocation.Current.Address is not null);
    }

    string Target => Path.Combine(Folder, "packages", "tuning", "rows");

    sealed class Pages : IPages
    {
        public void Map(IEndpointRouteBuilder routes)
        {
            // The answer has no body, just the status and a tag that the header test reads back.
            routes.Map("/status/{code:int}", (HttpContext context, int code) =>
            {
                context.Response.StatusCode = code;
                context.Response.Headers.ETag = "\"abc\"";
            });
            routes.MapPost("/echo", async context =>
            {
                await context.Response.WriteAsync(context.Request.ContentType + " ");
                await context.Request.Body.CopyToAsync(context.Response.Body);
            });
            routes.MapGet("/file/{length:int}", (int length) => Results.Bytes(new byte[length]));
            routes.MapGet("/cut", async context =>
            {
                // A million bytes more are promised than sent before the line breaks, so the
                // client can tell that the file isn't whole.
                context.Response.ContentLength = 3_000_000;
                await context.Response.Body.WriteAsync(new byte[2_000_000]);
                context.Abort();
            });
            // Waits until the client gives up, so the request never gets an answer of its own.
            routes.MapGet("/silence", context => Task.Delay(Timeout.Infinite, context.RequestAborted));
        }
    }

    T Await<T>(Action<Action<T>> ask)
    {
        // The answers are kept in a list so that a callback called twice is noticed.
        List<T> answers = [];
        ask(answers.Add);
        Until(() => answers.Count > 0);
        Assert.False(Game.Errands.AnyUnderway);
        return Assert.Single(answers);
    }

    /// <summary>
    /// Without a destination the page is fetched into memory, otherwise into a file. The same
    /// status can give a different error either way: 404 is NET_CONN_EXCEPTION here but
    /// NET_DOWNLOAD_FAILED for a file.
    /// </summary>
    Error Fetch(string uri, string? dest = null) => Await<Error>(done =>
    {
        if (dest is null)
            Http.Get(host, port, uri, (_, err) => done(err));
        else
            Http.Download(host, port, uri, dest, (_, err) => done(err));
    });

    /// <summary>
    /// A 304 counts as success, a 302 as an error. Fetching and asking for the header differ at
    /// 404.
    /// </summary>
    [Theory]
    [InlineData(200, Error.NONE, Error.NONE)]
    [InlineData(304, Error.NONE, Error.NONE)]
    [InlineData(302, Error.NET_GENERIC, Error.NET_GENERIC)]
    [InlineData(404, Error.NET_CONN_EXCEPTION, Error.NET_CONN_FAILED)]
    [InlineData(503, Error.NET_FILE_INVALID, Error.NET_FILE_INVALID)]
    public void The_status_tells_what_went_wrong(int status, Error fetched, Error asked)
    {
        Assert.Equal(fetched, Fetch($"status/{status}"));
        var (header, err) = Await<(IReadOnlyDictionary<string, string>?, Error)>(done =>
            Http.Info(host, port, $"/status/{status}", (header, err) => done((header, err))));
        Assert.Equal(asked, err);
        // A header is handed over only on success. Its names are in small letters, and the tag
        // keeps its quotation marks.
        Assert.Equal(asked == Error.NONE, header is not null);
        if (header is not null)
            Assert.Equal($"{status} \"abc\"", $"{header["responsecode"]} {header["etag"]}");
    }

    [Fact]
    public void A_posted_document_arrives_as_one()
    {
        var reply = Await<string>(done =>
            Http.Post(host, port, "/echo", "{}"u8.ToArray(), (data, _) => done(Encoding.UTF8.GetString(data!))));
        Assert.Equal("application/json {}", reply);
    }

    [Fact]
    public void A_file_is_replaced_only_by_a_whole_one()
    {
        Assert.Equal(Error.NONE, Fetch("file/2500000", Target));
        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Fetch("status/404", Target));
        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Fetch("cut", Target));
        // Neither the 404 nor the 2,000,000 bytes of the broken download have touched the first
        // file.
        Assert.Equal(2_500_000, new FileInfo(Target).Length);

        // An empty file is a whole one too and replaces the old.
        Assert.Equal(Error.NONE, Fetch("file/0", Target));
        Assert.Empty(File.ReadAllBytes(Target));
        // Nothing half loaded is left beside the target.
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(Target)!));
        // A folder stands where the file belongs.
        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Fetch("file/1", Path.GetDirectoryName(Target)!));
    }

    [Fact]
    public void What_the_service_never_answers_ends_when_the_session_starts_anew()
    {
        var connection = new SecureWebsocket { Port = port };
        var transport = new Manager(connection);
        Await<Error>(done => transport.Launch(err => done(err)));
        // Await can't be used here, as it would wait for an answer that must not come yet.
        Error? answer = null;
        Http.Get(host, port, "silence", (_, err) => answer = err);
        Frames(3);
        Assert.Null(answer);
        Assert.True(Game.Errands.AnyUnderway);

        // Reset ends the open request with an error, and the next fetch shows that requests work
        // again afterwards.
        transport.Reset();
        Until(() => answer is not null);
        Assert.Equal(Error.NET_CONN_FAILED, answer);
        Assert.Equal(Error.NONE, Fetch("status/200"));
    }
}
