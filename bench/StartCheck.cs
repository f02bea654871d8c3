namespace Kelvarn.Bench;

using System.Globalization;
using System.Text.Json;
using Kelvarn.Backend;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Service;
using Kelvarn.Systems;
using Quorvel;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>
/// A start of the game whose art, 2,000 bundles, is all here and up to date: how long it takes to know that, and what
/// is read for it.
/// </summary>
public sealed class StartCheck : ISubject
{
    const int Bundles = 2000, Packages = 20, BundleSize = 20_000;

    public IEnumerable<Measurement> Measurements =>
    [
        new("start-check-2000-assets", "ms", () => new Player().CheckTime),
        new("start-check-2000-assets-read", "KB", () => new Player().CheckReading),
    ];

    /// <summary>A machine with a service and all the art.</summary>
    sealed class Player
    {
        readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

        public Player()
        {
            Log.Capture();
            AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(Path.Combine(folder, "service"));
            using (var archive = File.Create(Path.Combine(folder, "service", "packages.zip")))
                PackageWriter.Write(archive, MakePackages());
            ServiceHost.Start(folder, TimeProvider.System, Task.FromResult(new Rules(new Tables()))).GetAwaiter().GetResult();
            Start(() => 0);
        }

        public double CheckTime()
        {
            var begun = 0L;
            Start(() => begun = Clock.GetTimestamp());
            return Clock.GetElapsedTime(begun).TotalMilliseconds;
        }

        public double CheckReading()
        {
            var before = 0L;
            Start(() => before = BytesRead());
            return (BytesRead() - before) / 1024.0;
        }

        /// <summary>What the whole process has read, as Linux counts it; 0 elsewhere.</summary>
        static long BytesRead() => File.Exists("/proc/self/io")
            ? long.Parse(File.ReadLines("/proc/self/io").First().Split(' ')[1], CultureInfo.InvariantCulture)
            : 0;

        void Start(Func<long> begin)
        {
            var game = GameHost.NewGame(TimeProvider.System);
            using var entered = game.Enter();
            var stage = new Stage(game, new NoWindow());
            var store = new Quorvel.App.Assets(folder);
            game.Set(store);
            game.Set(new ServiceLocation(folder));
            Await(done => ServiceLocation.Current.Find(_ => done(Error.NONE)));
            Await(done => store.Init("kelvarn", "live", "1", done));
            var definitions = stage.Instantiate(() => new DefinitionSystem());
            Await(definitions.FetchAssetGroupsManifest);
            var art = stage.Instantiate(() => new AssetSystem());
            begin();
            var result = Error.NONE;
            Await(done => art.LoadStarterAssets(Kelvarn.Systems.DefinitionSystem.Instance.AssetGroupsManifest, (_, at, of, error) =>
            {
                result = error == Error.NONE ? result : error;
                if (at == of)
                    done(of == Bundles ? result : Error.INVALID_DATA);
            }));

            void Await(Action<ReqDel> ask)
            {
                Error? answer = null;
                ask(error => answer = error);
                while (answer is null)
                    stage.Frame();
                if (answer != Error.NONE)
                    throw new InvalidOperationException($"The start failed: {answer}.");
            }
        }

        static IEnumerable<Package> MakePackages()
        {
            var random = new Random(1);
            var groups = new List<PackageMeta>();
            for (var i = 0; i < Packages; i++)
            {
                var bundles = Enumerable.Range(0, Bundles / Packages).ToDictionary(number => $"models-set{i}-thing{number}", _ =>
                {
                    var content = new byte[BundleSize];
                    random.NextBytes(content);
                    return content;
                });
                groups.Add(new PackageMeta($"models-set{i}", [.. bundles.Keys]));
                yield return new Package($"{PackageArchive.PlatformPrefix}models-set{i}", bundles);
            }
            const string name = AssetGroupsManifest.DEFAULT_FILENAME;
            var list = new AssetGroupsManifest("bench", [new AssetGroupMeta("all", groups, AssetGroupExportOptions.Embedded)]);
            yield return new Package(
                PackageArchive.PlatformPrefix + name,
                new Dictionary<string, byte[]> { [name] = JsonSerializer.SerializeToUtf8Bytes(list) });
        }
    }
}
