namespace Kelvarn.Debug;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>A folder of models or of sprites, and the packages that hold it.</summary>
public sealed record ContentKind(AssetKind Kind, IReadOnlyList<string> Packages)
{
    const string Sounds = "Audio/", Sprites = "Sprites/", Lands = "Models/Environments/";

    public string Name => Kind.Folder[(Kind.Folder.IndexOf('/') + 1)..].TrimEnd('_');

    public bool IsModel => !Kind.Folder.StartsWith(Sprites, StringComparison.Ordinal);

    /// <summary>Whole lands don't fit onto a plot.</summary>
    public bool IsLand => Kind.Folder.StartsWith(Lands, StringComparison.Ordinal);

    string Beginning => BundleNames.BundleOf(Kind.PathOf(""));

    /// <summary>Those that are packed. Several kinds can share a folder, which is listed once.</summary>
    public static IReadOnlyList<ContentKind> In(AssetGroupsManifest packed)
    {
        string[] packages = [.. packed.AssetGroups.SelectMany(group => group.AssetPackages).Select(package => package.PackageName).Distinct()];
        return
        [
            .. AssetKinds.All
                .Where(kind => kind.Names.Count > 0 && !kind.Folder.StartsWith(Sounds, StringComparison.Ordinal))
                .DistinctBy(kind => kind.Folder)
                .Select(kind => new ContentKind(kind, [.. packages.Where(package => IsFor(kind, package))]))
                .Where(kind => kind.Packages.Count > 0)
                .OrderBy(kind => kind.IsModel ? 0 : 1)
                .ThenBy(kind => kind.Name, StringComparer.OrdinalIgnoreCase),
        ];
    }

    /// <summary>The keys of all that the packages of this kind hold, however they were meant to be written.</summary>
    public void ReadKeys(Action<IReadOnlyList<string>> read)
    {
        List<string> keys = [];
        var missing = Packages.Count;
        foreach (var package in Packages)
        {
            ReadBundles(package, bundles =>
            {
                keys.AddRange(bundles
                    .Where(bundle => bundle.StartsWith(Beginning, StringComparison.Ordinal))
                    .Select(bundle => bundle[Beginning.Length..]));
                if (--missing == 0)
                    read([.. keys.Order(StringComparer.Ordinal)]);
            });
        }
    }

    public void LoadModel(string key, Action<Template?> loaded) => AssetSystem.Instance.LoadAsset(Kind.PathOf(key), Kind.Name, loaded);

    /// <summary>Reads all looks of one of them only to see whether they can be read.</summary>
    public void Check(string key, Action<ContentCheck> done)
    {
        var path = Kind.PathOf(key);
        AssetSystem.Instance.DownloadAsset(path, () => Quorvel.App.Assets.Instance.ReadAssetBundle(
            BundleNames.PackageOf(path), BundleNames.BundleOf(path), platform: true, (bundle, _) =>
            {
                string[] looks =
                [
                    .. (bundle?.Names ?? []).Where(name => name != KelvAssetsManifest.NameInBundle).Order(StringComparer.Ordinal),
                ];
                if (looks.Length == 0 || !bundle!.Contains(KelvAssetsManifest.NameInBundle))
                {
                    bundle?.Dispose();
                    done(new(looks, [looks.Length == 0 ? Kind.Name : KelvAssetsManifest.NameInBundle]));
                }
                else if (IsModel)
                {
                    Check<Template>(bundle, looks, done);
                }
                else
                {
                    Check<Sprite>(bundle, looks, done);
                }
            }));
    }

    static void Check<T>(Bundle bundle, string[] looks, Action<ContentCheck> done) where T : class
    {
        List<string> broken = [];
        var missing = looks.Length;
        foreach (var look in looks)
        {
            Assets.Current.Load<T>(bundle, look, asset =>
            {
                if (asset is null)
                    broken.Add(look);
                if (--missing > 0)
                    return;
                bundle.Dispose();
                done(new(looks, broken));
            });
        }
    }

    /// <summary>Most kinds are a package; some have one for each thing.</summary>
    static bool IsFor(AssetKind kind, string package)
    {
        var name = BundleNames.PackageOf(kind.PathOf(""));
        return package == name || name.EndsWith('-') && package.StartsWith(name, StringComparison.Ordinal);
    }

    static void ReadBundles(string package, Action<IEnumerable<string>> read)
    {
        var packages = Quorvel.App.Assets.Instance;
        packages.SyncPackageManifest(package, platform: true, error =>
        {
            if (error != Error.NONE)
            {
                Log.Error($"[CMSTest] {package}: {error.Name()}");
                read([]);
                return;
            }
            packages.ReadManifest(
                Quorvel.App.Assets.GetPlatformPackageName(package), manifest => read(manifest?.Files?.Keys.AsEnumerable() ?? []));
        });
    }
}

/// <param name="Looks">All that lie in a thing's place.</param>
/// <param name="Broken">Those of them, and what else is needed there, that can't be read.</param>
public sealed record ContentCheck(IReadOnlyList<string> Looks, IReadOnlyList<string> Broken);
