/*
 * Sets up a content service that a test can make misbehave, and a store that fetches from it.
 * Start publishes packages, runs the service with Postman as its pages, finds its address and
 * initialises the store, in that order. From then on Postman answers from the current catalogue,
 * notes each file that is fetched and lets Delivery change or delay it. The service runs on other
 * threads than the test, while Await moves the game's frames on until an answer is there.
 */
namespace Kelvarn.Tests;

using System.Text;
using Kelvarn.Backend;
using Kelvarn.Content;
using Kelvarn.Service;
using Kelvarn.Service.Content;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;

/// <summary>A game whose service delivers content as badly as a test wants it to.</summary>
public class PackageGame : ServedGame
{
    readonly Postman postman = new();

    public PackageGame()
    {
        // The archive's path is handed over before the file exists; Publish writes it later.
        // Game.Set makes this store the one that the game's other code finds.
        Store = new Assets(Folder, Archive);
        Game.Set(Store);
    }

    protected Assets Store { get; }

    /// <summary>What came with the program.</summary>
    protected string Archive => Path.Combine(Folder, "shipped.zip");

    /// <summary>Says how a file is delivered, each time that it is fetched; as it should be when this is none.</summary>
    protected Func<string, HttpContext, byte[], Task<byte[]>>? Delivery { set => postman.Delivery = value; }

    /// <summary>The files that were fetched, since it was last asked.</summary>
    protected string[] Fetched => postman.TakeFetched();

    protected static Package Package(string name, params (string Name, string Content)[] assets) =>
        new(name, assets.ToDictionary(asset => asset.Name, asset => Encoding.UTF8.GetBytes(asset.Content)));

    protected void Publish(params Package[] packages)
    {
        // The old catalogue has to let go of the archive before it is overwritten, and the writer
        // has to close it before the new catalogue reads it.
        postman.Content?.Dispose();
        using (var file = File.Create(Archive))
            PackageWriter.Write(file, packages);
        postman.Content = new Catalogue(Archive);
    }

    protected void Start(params Package[] packages)
    {
        Publish(packages);
        StartService(parts => parts.AddSingleton<IPages>(postman));
        ServiceLocation.Current.Find(_ => { });
        Until(() => ServiceLocation.Current.Address is not null);
        // These words become the address /cms/host/postman/test/1, which Postman answers.
        Assert.Equal(Error.NONE, Await(done => Store.Init("Postman", "test", "1", done)));
        // Throws away what the start itself fetched, so that a test counts its own files alone.
        _ = Fetched;
    }

    protected Error Await(Action<ReqDel> ask)
    {
        List<Error> answers = [];
        ask(answers.Add);
        // An answer may come while other work still runs. Waiting for that too, and for two frames
        // more, lets a wrong second answer show up, which Single then refuses.
        Until(() => answers.Count > 0 && !Game.Errands.AnyUnderway);
        Frames(2);
        return Assert.Single(answers);
    }

    protected Error Sync(string package) => Await(done => Store.SyncPackageManifestAndAssets(package, done, null));

    protected string? Read(string package, string asset)
    {
        using var stream = Store.ReadStream(package, asset);
        return stream is null ? null : new StreamReader(stream).ReadToEnd();
    }

    public override void Dispose()
    {
        // The service goes first, because its requests read from the catalogue that is closed
        // next.
        StopService();
        postman.Content?.Dispose();
        base.Dispose();
    }

    sealed class Postman : IPages
    {
        /// <summary>
        /// Shared between the service's threads, which add to it, and the test, which empties it;
        /// hence the locks.
        /// </summary>
        readonly List<string> fetched = [];

        public Catalogue? Content { get; set; }

        public Func<string, HttpContext, byte[], Task<byte[]>>? Delivery { get; set; }

        public string[] TakeFetched()
        {
            lock (fetched)
            {
                // Copied and cleared under one lock, so a name that arrives meanwhile is neither
                // lost nor told twice.
                string[] taken = [.. fetched];
                fetched.Clear();
                return taken;
            }
        }

        public void Map(IEndpointRouteBuilder routes)
        {
            // Host twice, port and path, parted by commas. The path is the beginning of the route
            // for files below.
            routes.MapGet("/cms/host/postman/test/1", (HttpContext context) =>
                $"{context.Request.Host.Host},{context.Request.Host.Host},{context.Request.Host.Port},/post");
            // Gives back a part of its own address, so a test can choose the service's answer,
            // right or wrong.
            routes.MapGet("/cms/host/says/{reply}/1", (string reply) => reply);
            // The double star takes the rest of the path with its slashes, as in maps/north #1.
            const string files = "/post/{package:long}/{**asset}";
            routes.MapMethods(files, ["GET", "HEAD"], async (HttpContext context, long package, string asset) =>
            {
                var found = asset == "manifest.thrift" ? Content!.FindManifest(package) : Content!.FindAsset(package, asset);
                var (file, tag) = found!.Value;
                context.Response.Headers.ETag = $"\"{tag}\"";
                // A HEAD request gets the tag and no body, and is not noted as a fetch. So an
                // empty list of fetched files doesn't mean that nobody asked.
                if (context.Request.Method == "HEAD")
                    return;
                // Noted before Delivery runs, so a file that is held back or spoilt still counts
                // as fetched.
                lock (fetched)
                    fetched.Add(asset);
                if (Delivery is { } deliver)
                    file = await deliver(asset, context, file);
                await context.Response.Body.WriteAsync(file);
            });
        }
    }
}
