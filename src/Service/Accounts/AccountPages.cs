namespace Kelvarn.Service.Accounts;

using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Quorvel;

/// <summary>
/// Where a client proves who its player is before it opens its socket. Requests are JSON; a reply is a line of fields, beginning
/// with "failed" and a word when something is wrong.
/// </summary>
sealed class AccountPages(World world, AccountBook accounts, Tickets tickets, Invitation invitation) : IPages
{
    const int LongestName = 128;
    const int FrameVersion = 4;
    const int MessageVersion = 0;

    // No letter or digit that could be taken for another.
    const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int CodeLength = 10;

    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    static readonly TimeSpan tokenLife = TimeSpan.FromMinutes(5);
    static readonly TimeSpan codeLife = TimeSpan.FromMinutes(15);

    public void Map(IEndpointRouteBuilder routes)
    {
        Add<Credentials>("create", Create);
        Add<Credentials>("validate", Validate);
        Add<Credentials>("lookup", LookUp);
        Add<LinkRequest>("link", Link);
        Add<Credentials>("genLinkToken", MakeCode);
        Add<Credentials>("useLinkToken", UseCode);

        void Add<T>(string operation, Func<T, HttpContext, Task<string>> answer) where T : class =>
            routes.MapPost($"/auth/api/{{game}}/{{stage}}/{{build}}/{operation}", async context =>
            {
                try
                {
                    await context.Response.WriteAsync(
                        await Read<T>(context) is { } request ? await answer(request, context) : "failed,bad_json");
                }
                catch (OperationCanceledException)
                {
                    // Too many ask, or the service is ending.
                    context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
                }
            });
    }

    Task<Claim> Check(Credentials credentials, HttpContext context, bool mayTake = false) =>
        accounts.Check(credentials.Name, credentials.Pass, invitation.IsShownBy(context.Request), mayTake, context.RequestAborted);

    async Task<string> Create(Credentials credentials, HttpContext context)
    {
        if (!invitation.IsShownBy(context.Request))
            return "failed,invalid_token";
        if (credentials.Fault is { } fault)
            return fault;
        while (true)
        {
            var claim = await Check(credentials, context, mayTake: true);
            if (!claim.IsFree)
                return claim.IsProven ? await LogIn(claim.Player!.Value, context) : "failed,invalid_auth_inuse";
            if (await world.Do(() => accounts.Found(claim)) is { } player)
                return await LogIn(player, context);
        }
    }

    async Task<string> Validate(Credentials credentials, HttpContext context)
    {
        if (credentials.Fault is { } fault)
            return fault;
        var claim = await Check(credentials, context);
        return claim.IsProven ? await LogIn(claim.Player!.Value, context) : Refuse(claim);
    }

    async Task<string> LookUp(Credentials credentials, HttpContext context)
    {
        if (credentials.Fault is { } fault)
            return fault;
        var claim = await Check(credentials, context);
        return claim.IsProven ? $"ok,{Text(claim.Player!.Value)}" : Refuse(claim);
    }

    /// <summary>Gives the player of one account another one, which may have been another player's only if he insists.</summary>
    async Task<string> Link(LinkRequest request, HttpContext context)
    {
        if ((request.Src.Fault ?? request.Dst.Fault) is { } fault)
            return fault;
        var own = await Check(request.Src, context);
        if (!own.IsProven)
            return Refuse(own);
        var other = await Check(request.Dst, context, mayTake: true);
        if (other.Password is null)
            return Refuse(other);
        var isTaken = !other.IsFree && other.Player != own.Player && !request.Force;
        if (isTaken || !await world.Do(() => accounts.TryAssign(other, own.Player!.Value)))
            return "failed,account_already_assigned";
        return await LogIn(own.Player!.Value, context);
    }

    async Task<string> MakeCode(Credentials credentials, HttpContext context)
    {
        if (credentials.Fault is { } fault)
            return fault;
        var claim = await Check(credentials, context);
        if (!claim.IsProven)
            return Refuse(claim);
        var code = RandomNumberGenerator.GetString(CodeLetters, CodeLength);
        await world.Do(() => tickets.Add(code, claim.Player!.Value, codeLife));
        return $"ok,{code}";
    }

    async Task<string> UseCode(Credentials credentials, HttpContext context)
    {
        if (credentials.Fault is { } fault)
            return fault;
        var code = credentials.Code.Trim().ToUpperInvariant();
        var claim = await Check(credentials, context, mayTake: await world.Do(() => tickets.Has(code)));
        if (claim.Password is null)
            return claim.IsFree ? "failed,invalid_token" : Refuse(claim);
        return await world.Do(() =>
        {
            if (tickets.Take(code) is not { } player)
                return "failed,invalid_token";
            return accounts.TryAssign(claim, player) ? "ok" : "failed,account_already_assigned";
        });
    }

    /// <summary>What the client needs to open its socket and log in.</summary>
    async Task<string> LogIn(long player, HttpContext context)
    {
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        await world.Do(() => tickets.Add(token, player, tokenLife));
        var host = context.Request.Host.Host;
        return $"{token},{host},{Text(World.GameKey)},{Text(player)},{Text(FrameVersion)},{Text(MessageVersion)},";
    }

    static string Refuse(Claim claim) => claim.IsFree ? "failed,invalid_user" : "failed,invalid_auth_data";

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    static async Task<T?> Read<T>(HttpContext context) where T : class
    {
        try
        {
            return await JsonSerializer.DeserializeAsync<T>(context.Request.Body, format, context.RequestAborted);
        }
        catch (Exception error) when (error is JsonException or BadHttpRequestException)
        {
            return null;
        }
    }

    sealed record LinkRequest(Credentials Src, bool Force, Credentials Dst);

    sealed record Credentials(AccountType Type, string Name = "", string Pass = "", string Code = "")
    {
        /// <summary>What is wrong with them before anybody looks them up.</summary>
        public string? Fault => Type != AccountType.QUORVEL
            ? "failed,invalid_auth_type"
            : Name is "" or { Length: > LongestName } || Pass is "" or { Length: > LongestName }
                ? "failed,invalid_auth_format"
                : null;
    }
}
