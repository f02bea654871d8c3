/*
 * Builds art bundles in memory and loads texts from them through an AssetSystem. Tests make
 * bundles with Bundle, sort them into packages with Packages, and hand the result to Start or
 * Publish of the base class. Load then asks for one thing and runs the game until the answer is
 * there.
 */
namespace Kelvarn.Tests;

using System.Text;
using System.Text.Json;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel;

/// <summary>A game whose service delivers art: a bundle for each path, with a text for each name.</summary>
public class ArtGame : PackageGame
{
    protected ArtGame() => Art = Stage.Instantiate(() => new AssetSystem());

    protected AssetSystem Art { get; }

    protected static (string Path, byte[] File) Bundle(
        string path, string[]? needs = null, params (string Name, string Content)[] assets)
    {
        // A bundle carries its own description: the manifest packed among its assets names the
        // bundle itself and those it needs. Without needs the list stays null.
        var itself = new AssetBundleMeta(At(path), needs?.Select(At).ToList(), BundleExportOptions.None);
        var manifest = JsonSerializer.Serialize(new KelvAssetsManifest(path, [itself]));
        var file = new MemoryStream();
        new BundleWriter().Write(
            file,
            assets.Append((KelvAssetsManifest.NameInBundle, manifest))
                .Select(asset => (asset.Item1, Encoding.UTF8.GetBytes(asset.Item2))));
        return (path, file.ToArray());

        static AssetBundlePackageInfo At(string path) => new(BundleNames.BundleOf(path), BundleNames.PackageOf(path));
    }

    /// <summary>
    /// Bundles whose paths lead to the same package name end up in one package. Two with the same
    /// bundle name would make ToDictionary throw.
    /// </summary>
    protected static Package[] Packages(params (string Path, byte[] File)[] bundles) =>
    [
        .. bundles.GroupBy(bundle => BundleNames.PackageOf(bundle.Path)).Select(package => new Package(
            PackageArchive.PlatformPrefix + package.Key,
            package.ToDictionary(bundle => BundleNames.BundleOf(bundle.Path), bundle => bundle.File))),
    ];

    /// <summary>Asks for a text and waits for it.</summary>
    protected string? Load(string path, string name)
    {
        // A list and not a plain variable, because null is a valid answer: the count tells
        // "nothing found" from "not answered yet", and Single refuses a second answer.
        List<string?> answers = [];
        Art.LoadAsset<string>(path, name, answers.Add);
        Until(() => answers.Count > 0);
        return Assert.Single(answers);
    }
}
