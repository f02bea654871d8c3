namespace Kelvarn.Service;

using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Text;
using Kelvarn.Player;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.Cheats;
using Kelvarn.Service.Content;
using Kelvarn.Service.People;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Wire;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Miravoll.Utility;
using Quorvel;

/// <summary>A running service: one port of this machine for accounts, content and the players' sockets.</summary>
public sealed class ServiceHost : IAsyncDisposable
{
    readonly WebApplication application;
    readonly FolderLock folder;
    readonly string dataFolder;
    readonly TaskCompletionSource broken = new(TaskCreationOptions.RunContinuationsAsynchronously);

    ServiceHost(WebApplication application, string dataFolder, FolderLock folder, ServiceAddress address)
    {
        (this.application, this.dataFolder, this.folder, Address) = (application, dataFolder, folder, address);
        application.Lifetime.ApplicationStopping.Register(() => broken.TrySetResult());
    }

    public ServiceAddress Address { get; }

    /// <summary>All that the service is made of.</summary>
    internal IServiceProvider Parts => application.Services;

    /// <summary>Ends when the service can't go on and has to be started anew.</summary>
    public Task Broken => broken.Task;

    /// <summary>Starts a service on a data folder, where the game then finds its address.</summary>
    /// <param name="time">The only clock of the world.</param>
    /// <param name="rules">The numbers that it is played by; it gets ready while they are read.</param>
    /// <param name="addParts">Adds parts beside those that are found by themselves.</param>
    /// <exception cref="IOException">Another service has the folder.</exception>
    public static async Task<ServiceHost> Start(
        string dataFolder, TimeProvider time, Task<Rules> rules, Action<IServiceCollection>? addParts = null)
    {
        var folder = FolderLock.TryTake(dataFolder, "service") ?? throw new IOException($"Another service runs on {dataFolder}.");
        var own = Path.Combine(dataFolder, "service");
        try
        {
            Directory.CreateDirectory(own);
            var identity = Task.Run(() => Identity.Load(own));
            // It reads all certificates that this machine trusts.
            var proof = Task.Run(async () => SslStreamCertificateContext.Create(await identity, null, offline: true));
            var invitation = Invitation.Load(own);
            var portFile = Path.Combine(own, "port");
            // A game that runs knows the port; it is given up only when the system doesn't let the service have it.
            var lastPort = File.Exists(portFile) ? File.ReadAllText(portFile) : "";
            _ = ushort.TryParse(lastPort, CultureInfo.InvariantCulture, out var port);
            var (application, pages) = await TryOpen(port) ?? await TryOpen(0) ?? throw new IOException("No port is free.");
            try
            {
                var address = new ServiceAddress(
                    IPAddress.Loopback.ToString(),
                    new Uri(application.Urls.First()).Port,
                    ServiceAddress.FingerprintOf(await identity),
                    invitation.Text);
                OwnerOnlyFile.Write(portFile, Encoding.ASCII.GetBytes(address.Port.ToString(CultureInfo.InvariantCulture)));
                OwnerOnlyFile.Write(Path.Combine(dataFolder, ServiceAddress.FileName), Encoding.ASCII.GetBytes(address.ToString()));
                await pages;
                return new ServiceHost(application, dataFolder, folder, address);
            }
            catch
            {
                await application.DisposeAsync();
                throw;
            }

            Task<(WebApplication Application, Task Pages)?> TryOpen(int wanted) => ServiceHost.TryOpen(proof, wanted, parts =>
            {
                parts.AddSingleton(time).AddSingleton(_ => rules.GetAwaiter().GetResult()).AddSingleton(new DowntimeNotice(own))
                    .AddSingleton(new WorldFile(Path.Combine(own, "world.db"), time))
                    .AddSingleton(found => found.GetRequiredService<WorldFile>().Open())
                    .AddSingleton(_ => new ContentStore(own)).AddSingleton(invitation);
                addParts?.Invoke(parts);
            });
        }
        catch
        {
            folder.Dispose();
            throw;
        }
    }

    /// <summary>
    /// Takes up the content that was put into the service's folder, and tells everybody that a package changed. False when there
    /// is no such package.
    /// </summary>
    public async Task<bool> Publish(string package)
    {
        var parts = application.Services;
        if (!parts.GetRequiredService<ContentStore>().Renew(package))
            return false;
        var renewed = Rules.Load(dataFolder);
        await parts.GetRequiredService<World>().Do(() =>
        {
            parts.GetRequiredService<Rules>().Change(renewed);
            foreach (var session in parts.GetRequiredService<Online>().All)
                session.Push(new MsgCmsPackageUpdate(package));
        });
        return true;
    }

    /// <summary>Ends when the world has come to it; never, when that hangs.</summary>
    public Task Answer() => application.Services.GetRequiredService<WorldFile>().IsNewer
        ? Task.CompletedTask
        : application.Services.GetRequiredService<World>().Do(() => { });

    /// <summary>Ends when the world has noticed that nobody is there any more.</summary>
    public async Task BeLeft()
    {
        var (world, online) = (application.Services.GetRequiredService<World>(), application.Services.GetRequiredService<Online>());
        while (await world.Do(() => online.All.Count) > 0)
            await Task.Delay(10);
    }

    /// <summary>Has the world stand still, as a fault might.</summary>
    public void Hang() => _ = application.Services.GetRequiredService<World>().Do(() => Thread.Sleep(Timeout.Infinite));

    /// <summary>Has other people attack somebody who is there. False when nobody may or dares.</summary>
    public Task<bool> Attack()
    {
        var (parts, now) = (application.Services, application.Services.GetRequiredService<TimeProvider>().Now);
        return parts.GetRequiredService<World>().Do(() => parts.GetRequiredService<Assaults>().Begin(now, new QVRandom(1)));
    }

    /// <summary>Gives something to everybody who is there. False for what nobody can give.</summary>
    public async Task<bool> Give(Reward reward)
    {
        var parts = application.Services;
        if (parts.GetServices<IGift>().FirstOrDefault(gift => gift.Type == reward.Type) is not { } gift)
            return false;
        var (players, tables, time) = (
            parts.GetRequiredService<Roster>(), parts.GetRequiredService<Rules>().Tables, parts.GetRequiredService<TimeProvider>());
        try
        {
            await parts.GetRequiredService<World>().Do(() =>
            {
                foreach (var session in parts.GetRequiredService<Online>().All)
                    gift.Give(new Turn(players.Get(session.Player!.Value), tables, time.Now), reward);
            });
            return true;
        }
        catch (ArgumentException error)
        {
            Log.Warning($"[ServiceHost] {error.Message}");
            return false;
        }
    }

    public async ValueTask DisposeAsync()
    {
        // It takes a while to end. A game that starts meanwhile waits for the next service.
        try
        {
            File.Delete(Path.Combine(dataFolder, ServiceAddress.FileName));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[ServiceHost] {error.Message}");
        }
        await application.StopAsync();
        await application.DisposeAsync();
        folder.Dispose();
    }

    /// <summary>None when the system doesn't give the port away: it is in use, reserved or forbidden.</summary>
    /// <returns>The application, whose port is open, and its pages, which may still be getting ready.</returns>
    static async Task<(WebApplication Application, Task Pages)?> TryOpen(
        Task<SslStreamCertificateContext> proof, int port, Action<IServiceCollection> addParts)
    {
        var built = Build(proof, port, addParts);
        var pages = new Lazy<Task<RequestDelegate>>(() => Task.Run(() => MakePages(built.Services)));
        // Players shake hands with the service while it reads the world. Their first question waits for that.
        built.Run(async context => await (await pages.Value)(context));
        try
        {
            await built.StartAsync();
            return (built, pages.Value);
        }
        catch (Exception error) when (error is IOException or SocketException)
        {
            Log.Warning($"[ServiceHost] port {port} can't be had: {error.Message}");
            await built.DisposeAsync();
            return null;
        }
    }

    static WebApplication Build(Task<SslStreamCertificateContext> proof, int port, Action<IServiceCollection> addParts)
    {
        // Without a builder's usual sources: no file or variable of the machine changes what the game starts.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.AddServerHeader = false;
            // Nobody sends more than what describes two accounts.
            server.Limits.MaxRequestBodySize = 16 * 1024;
            server.Listen(IPAddress.Loopback, port, listened => listened.UseHttps(new TlsHandshakeCallbackOptions
            {
                OnConnection = async _ => new SslServerAuthenticationOptions { ServerCertificateContext = await proof },
                // On a busy machine the certificate may take long to get ready.
                HandshakeTimeout = TimeSpan.FromMinutes(1),
            }));
        });
        builder.Logging.AddProvider(new LogBridge());
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromMilliseconds(300));
        builder.Services.AddRoutingCore().AddSingleton(new PasswordCost()).AddSingleton(new CrowdSettings())
            .AddSingleton(new DeveloperMode());
        var ownParts = typeof(ServiceHost).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IPart)));
        foreach (var part in ownParts)
        {
            builder.Services.AddSingleton(part);
            foreach (var kind in part.GetInterfaces().Where(face => face != typeof(IPart) && face.IsAssignableTo(typeof(IPart))))
                builder.Services.AddSingleton(kind, parts => parts.GetRequiredService(part));
        }
        addParts.Invoke(builder.Services);
        return builder.Build();
    }

    static RequestDelegate MakePages(IServiceProvider parts)
    {
        try
        {
            // Needs no rules, which are still being read.
            parts.GetRequiredService<Store>();
        }
        catch (NewerWorldException error)
        {
            Log.Error($"[ServiceHost] {error.Message}");
            return context => context.Response.WriteAsync(DowntimeNotice.WorldIsNewer);
        }
        var all = new ApplicationBuilder(parts);
        all.UseWebSockets();
        all.UseRouting();
        all.UseEndpoints(routes =>
        {
            foreach (var pages in parts.GetServices<IPages>())
                pages.Map(routes);
        });
        return all.Build();
    }
}
