namespace Kelvarn.Debug;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>A folder of models or of sprites.</summary>
public sealed record ContentKind(AssetKind Kind)
{
    const string Models = "Models/", Sprites = "Sprites/";

    /// <summary>Whole lands don't fit onto a plot.</summary>
    public static IReadOnlyList<ContentKind> All { get; } =
    [
        .. AssetKinds.All
            .Where(kind => kind.Folder.StartsWith(Models, StringComparison.Ordinal) || kind.Folder.StartsWith(Sprites, StringComparison.Ordinal))
            .Where(kind => !kind.Folder.EndsWith('_') && kind.Names.Count > 0)
            .DistinctBy(kind => kind.Folder)
            .OrderBy(kind => kind.Folder, StringComparer.Ordinal)
            .Select(kind => new ContentKind(kind)),
    ];

    public string Name => Kind.Folder[(Kind.Folder.IndexOf('/') + 1)..];

    public bool IsModel => Kind.Folder.StartsWith(Models, StringComparison.Ordinal);

    /// <summary>The keys of all that the package of this kind holds, however they were meant to be written.</summary>
    public void ReadKeys(Action<IReadOnlyList<string>> read)
    {
        var (packages, package) = (Quorvel.App.Assets.Instance, BundleNames.PackageOf(Kind.PathOf("")));
        var beginning = BundleNames.BundleOf(Kind.PathOf(""));
        packages.SyncPackageManifest(package, platform: true, error =>
        {
            if (error != Error.NONE)
            {
                Log.Error($"[CMSTest] {package}: {error.Name()}");
                read([]);
                return;
            }
            packages.ReadManifest(Quorvel.App.Assets.GetPlatformPackageName(package), manifest => read(
            [
                .. (manifest?.Files?.Keys ?? [])
                    .Where(bundle => bundle.StartsWith(beginning, StringComparison.Ordinal))
                    .Select(bundle => bundle[beginning.Length..])
                    .Order(StringComparer.Ordinal),
            ]));
        });
    }

    public void LoadModel(string key, Action<Template?> loaded) => AssetSystem.Instance.LoadAsset(Kind.PathOf(key), Kind.Name, loaded);

    /// <summary>Loads one of them only to see whether it can be.</summary>
    public void Check(string key, Action<bool> isWhole)
    {
        if (IsModel)
            LoadModel(key, model => isWhole(model is not null));
        else
            AssetSystem.Instance.LoadAsset<Sprite>(Kind.PathOf(key), Kind.Name, sprite => isWhole(sprite is not null));
    }
}
