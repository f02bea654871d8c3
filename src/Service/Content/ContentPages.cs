namespace Kelvarn.Service.Content;

using System.Globalization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Net.Http.Headers;

/// <summary>Tells where the content lies, and delivers it.</summary>
sealed class ContentPages(ContentStore store) : IPages
{
    const string Prefix = "/cms/content";

    static readonly string[] reading = ["GET", "HEAD"];

    public void Map(IEndpointRouteBuilder routes)
    {
        // Who lists the packages, who delivers them, the port and the path: all of that is this service.
        routes.MapGet("/cms/host/{game}/{stage}/{build}", (HttpContext context) =>
        {
            var own = context.Request.Host;
            return store.Current is null
                ? "failed"
                : string.Create(CultureInfo.InvariantCulture, $"{own.Host},{own.Host},{own.Port ?? 443},{Prefix}");
        });
        routes.MapMethods(
            $"{Prefix}/{{package:long}}/manifest.thrift",
            reading,
            (long package) => Deliver(store.Current?.FindManifest(package)));
        routes.MapMethods(
            $"{Prefix}/{{package:long}}/{{**asset}}",
            reading,
            (long package, string asset) => Deliver(store.Current?.FindAsset(package, asset)));
    }

    static IResult Deliver((byte[] File, string Tag)? found) => found is var (file, tag)
        ? Results.Bytes(file, enableRangeProcessing: true, entityTag: new EntityTagHeaderValue($"\"{tag}\""))
        : Results.NotFound();
}
