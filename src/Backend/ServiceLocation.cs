namespace Kelvarn.Backend;

using System.Security.Cryptography.X509Certificates;
using Kelvarn.Wire;
using Quorvel;

/// <summary>
/// Tells where the service is: at the address that the player gave, else where the game's own service says it is, which takes a
/// moment when both have just been started.
/// </summary>
public sealed class ServiceLocation
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);
    static readonly TimeSpan glance = TimeSpan.FromMilliseconds(10);

    /// <summary>Small requests come in crowds: to wait for a free connection takes less time than to make a new one.</summary>
    const int MostConnections = 6;

    readonly string dataFolder;
    readonly ServiceAddress? given;
    ServiceAddress? read;

    public ServiceLocation(string dataFolder, ServiceAddress? given = null)
    {
        (this.dataFolder, this.given) = (dataFolder, given);
        Line = new SocketsHttpHandler { AllowAutoRedirect = false, UseProxy = false, MaxConnectionsPerServer = MostConnections };
        Line.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) => Trusts(certificate);
    }

    public static ServiceLocation Current => Game.Current.Get<ServiceLocation>();

    /// <summary>None before the first successful <see cref="Find"/>.</summary>
    public ServiceAddress? Address => given ?? read;

    /// <summary>The connections to its pages, for all who ask for one.</summary>
    internal SocketsHttpHandler Line { get; }

    /// <summary>
    /// Makes the connection that the first questions use, and needs no game for it: the window may still be opening. Whether the
    /// service answers is asked by those.
    /// </summary>
    public void Greet() => ThreadQueue.RunAsync(() =>
    {
        if ((given ?? Read()) is not { } address)
            return;
        read ??= address;
        using var client = new HttpClient(Line, disposeHandler: false) { Timeout = patience };
        using var question = new HttpRequestMessage(HttpMethod.Head, new UriBuilder(Uri.UriSchemeHttps, address.Host, address.Port).Uri);
        try
        {
            client.Send(question).Dispose();
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            Log.Info($"[ServiceLocation] {error.Message}");
        }
    });

    /// <summary>Looks the service up anew; none when it doesn't come up. One that is up already is found at once.</summary>
    public void Find(Action<ServiceAddress?> found)
    {
        if ((given ?? ReadNow()) is { } known)
            Tell(known);
        else
            ThreadQueue.Instance.RunFuncAsync(Read, (_, address) => Tell(address));

        void Tell(ServiceAddress? address)
        {
            read = address ?? read;
            found(address);
        }
    }

    /// <summary>
    /// Whether the disk is what keeps the service from its work, or a file that it may not use. The game's own has the same disk;
    /// of one that stands elsewhere nothing is known here.
    /// </summary>
    public void AskForRoom(Action<bool, string?> answer)
    {
        if (given is not null)
        {
            answer(true, null);
            return;
        }
        ThreadQueue.Instance.RunFuncAsync(
            () => (HasRoom: DiskRoom.IsIn(dataFolder), Forbidden: DiskRoom.FindForbidden(Path.Combine(dataFolder, "service"))),
            (_, found) => answer(found.HasRoom, found.Forbidden));
    }

    /// <summary>Whether a certificate belongs to the service. Asked on other threads too.</summary>
    public bool Trusts(X509Certificate? certificate) => Address?.IsProvenBy(certificate) == true;

    ServiceAddress? Read()
    {
        // The machine's time, as the game's may stand still while it waits.
        for (var waited = TimeSpan.Zero; waited < patience; waited += glance)
        {
            if (ReadNow() is { } address)
                return address;
            Thread.Sleep(glance);
        }
        Log.Error("[ServiceLocation] the service doesn't say where it is");
        return null;
    }

    /// <summary>A service that starts anew takes its last address away, at any moment.</summary>
    ServiceAddress? ReadNow()
    {
        var file = Path.Combine(dataFolder, ServiceAddress.FileName);
        try
        {
            return File.Exists(file) && ServiceAddress.TryParse(File.ReadAllText(file), out var address) ? address : null;
        }
        catch (IOException)
        {
            return null;
        }
    }
}
