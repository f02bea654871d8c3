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
        routes.MapGet("/cms/host/{game}/{stage}/{build}", context =>
        {
            var own = context.Request.Host;
            return Results.Text(store.Current is null
                ? "failed"
                : string.Create(CultureInfo.InvariantCulture, $"{own.Host},{own.Host},{own.Port ?? 443},{Prefix}")).ExecuteAsync(context);
        });
        routes.MapMethods(
            $"{Prefix}/{{package:long}}/manifest.thrift",
            reading,
            context => Deliver(store.Current?.FindManifest(PackageOf(context)), context));
        routes.MapMethods(
            $"{Prefix}/{{package:long}}/{{**asset}}",
            reading,
            context => Deliver(store.Current?.FindAsset(PackageOf(context), context.GetRouteValue("asset") as string ?? ""), context));
    }

    static long PackageOf(HttpContext context) => long.Parse((string)context.GetRouteValue("package")!, CultureInfo.InvariantCulture);

    static Task Deliver((byte[] File, string Tag)? found, HttpContext context)
    {
        var answer = found is var (file, tag)
            ? Results.Bytes(file, enableRangeProcessing: true, entityTag: new EntityTagHeaderValue($"\"{tag}\""))
            : Results.NotFound();
        return answer.ExecuteAsync(context);
    }
}
