namespace Kelvarn.Tests;

using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Kelvarn.Service;
using Kelvarn.Wire;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Options;
using Quorvel;

/// <summary>
/// Whatever these close stays open for a moment in a program that another test is just starting, so none does meanwhile.
/// </summary>
[CollectionDefinition(DisableParallelization = true)]
public class Alone;

[Collection(typeof(Alone))]
public class ServiceHostTests : ServiceFixture
{
    string AddressFile => File.ReadAllText(Path.Combine(Folder, ServiceAddress.FileName));

    /// <summary>
    /// Has the service begin on a port that nobody gets who doesn't ask for it by its number: those that systems give away are higher. Any
    /// other could be somebody else's as soon as the service ends.
    /// </summary>
    void ChoosePort() => File.WriteAllText(
        Path.Combine(Directory.CreateDirectory(Path.Combine(Folder, "service")).FullName, "port"), $"{Random.Shared.Next(10_000, 16_000)}");

    sealed class Latecomer(Func<bool> look) : IHappening, IDisposable
    {
        /// <summary>
        /// Null until the container disposes of this, so a test can tell that it was never asked.
        /// </summary>
        public bool? Finds { get; private set; }

        /// <summary>
        /// The farthest possible time, so that it never falls due and only its disposal matters.
        /// </summary>
        public long Due => long.MaxValue;

        public void Happen(long now) { }

        /// <summary>
        /// Only the first disposal looks; a second one would leave the answer as it is.
        /// </summary>
        public void Dispose() => Finds ??= look();
    }

    [Fact]
    public async Task Nobody_is_sent_to_a_service_that_is_ending()
    {
        var latecomer = new Latecomer(() => File.Exists(Path.Combine(Folder, ServiceAddress.FileName)));
        // Registered through a factory, because the container disposes of what a factory returns
        // but not of an instance handed to it.
        await using (var service = await Start(parts => parts.AddSingleton<IHappening>(_ => latecomer)))
            (await Caller.LogIn(service.Address, "ann")).Dispose();
        // This fails on null too, so the look must really have taken place before the service was
        // gone.
        Assert.False(latecomer.Finds);
    }

    [Fact]
    public async Task A_service_keeps_its_port_and_its_identity_unless_another_program_took_the_port()
    {
        using var log = Log.Capture();
        ChoosePort();
        ServiceAddress first;
        await using (var service = await Start())
        {
            first = service.Address;
            Assert.Equal(first.ToString(), AddressFile);
            // The folder belongs to the running service, and a second one on it has to fail rather
            // than share the world.
            await Assert.ThrowsAsync<IOException>(() => Start());
        }
        await using (var service = await Start())
            Assert.Equal(first, service.Address);

        // Holds the port while the third service starts, which must then move to another one but
        // keep its key, and write the new address to the file.
        using var intruder = new TcpListener(IPAddress.Loopback, first.Port);
        intruder.Start();
        await using (var service = await Start())
        {
            Assert.NotEqual(first.Port, service.Address.Port);
            Assert.Equal(first.Fingerprint, service.Address.Fingerprint);
            Assert.Equal(service.Address.ToString(), AddressFile);
        }
    }

    [Fact]
    public async Task A_port_that_the_system_has_forbidden_meanwhile_is_given_up()
    {
        using var log = Log.Capture();
        ChoosePort();
        ServiceAddress first;
        await using (var service = await Start())
            first = service.Address;
        // The port is free this time, but binding to it is refused, which is another error than a
        // port in use.
        await using (var service = await Start(
            parts => parts.AddSingleton<IConnectionListenerFactory>(new Customs { Forbidden = first.Port })))
        {
            Assert.NotEqual(first.Port, service.Address.Port);
            using var caller = await Caller.LogIn(service.Address, "ann");
        }
    }

    /// <summary>A system that reserves a port, as some do anew at each start.</summary>
    sealed class Customs : IConnectionListenerFactory
    {
        readonly SocketTransportFactory ports =
            new(Options.Create(new SocketTransportOptions()), Microsoft.Extensions.Logging.Abstractions.NullLoggerFactory.Instance);

        public int Forbidden { get; init; }

        /// <summary>
        /// Refuses the one port as a system does that has reserved it, and leaves the others to the
        /// real sockets. It expects IP endpoints only; another kind would fail at the cast.
        /// </summary>
        public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default) =>
            ((IPEndPoint)endpoint).Port == Forbidden
                ? throw new SocketException((int)SocketError.AccessDenied)
                : ports.BindAsync(endpoint, cancellationToken);
    }

    [Fact]
    public async Task Nobody_else_can_read_the_key_and_a_broken_one_is_replaced()
    {
        using var log = Log.Capture();
        var identity = Path.Combine(Folder, "service", "identity.pem");
        string fingerprint;
        await using (var service = await Start())
            fingerprint = service.Address.Fingerprint;
        // Windows has no such file modes, and asking for them there throws.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(identity));

        // Cutting the file after 200 characters leaves a key that can't be read. The service must
        // still start, and its new fingerprint shows that it made another key.
        File.WriteAllText(identity, File.ReadAllText(identity)[..200]);
        await using (var service = await Start())
            Assert.NotEqual(fingerprint, service.Address.Fingerprint);
    }

    [Fact]
    public async Task The_program_lives_by_the_clock_it_is_told_and_ends_with_its_input()
    {
        using var log = Log.Capture();
        var input = new Lines();
        var output = new StringWriter();
        var running = new ServiceProgram(Folder, clockIsDriven: true).Run(input, output);
        // No time has been told yet, so there must be no address for anybody to connect to.
        Assert.False(File.Exists(Path.Combine(Folder, ServiceAddress.FileName)));
        input.Add("time 4000");
        input.Add("dance");
        input.Add("time 5000");
        // The program asks once for each of the three lines and a fourth time when it is done with
        // them, so at four their effects can be checked.
        Assert.True(SpinWait.SpinUntil(() => input.Asked == 4, TimeSpan.FromMinutes(2)));
        // Only the lines that set the time are repeated; the unknown one goes to the log, as
        // checked at the end.
        Assert.Equal(["time 4000", "time 5000"], output.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries));
        Assert.True(ServiceAddress.TryParse(AddressFile, out var address));
        using (var caller = await Caller.Connect(address))
        {
            await caller.Send(new ReqSysClockSync(1000), 1);
            // The clock stands at 5000 and the caller says 1000, which leaves 4000.
            Assert.Equal(4000, (await caller.Hear<RspSysClockSync>()).Delta);
        }
        // Null is how a reader tells that the input has ended, and the program must take it as the
        // order to stop.
        input.Add(null);
        Assert.Equal(0, await running);
        Assert.Contains(log.Lines, line => line.Message.Contains("dance"));
    }

    /// <summary>Standard input, a line whenever the test has one.</summary>
    sealed class Lines : TextReader
    {
        readonly Channel<string?> lines = Channel.CreateUnbounded<string?>();
        int asked;

        /// <summary>How often the program was done with all before and wanted the next.</summary>
        public int Asked => Volatile.Read(ref asked);

        public void Add(string? line) => lines.Writer.TryWrite(line);

        public override async Task<string?> ReadLineAsync()
        {
            // Counted before the wait, so that a request for a line that hasn't come yet is
            // already seen. The program may ask on another thread than the one that reads Asked.
            Interlocked.Increment(ref asked);
            return await lines.Reader.ReadAsync();
        }
    }
}
