/*
 * Checks which assets KeptArt.Reuse takes from an earlier bundle and which are made anew. A test
 * first packs a bundle that begins with the label from KeptArt.Label, then calls Reuse and
 * compares the bytes.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Art;

public sealed class KeptArtTests : IDisposable
{
    /// <summary>
    /// The name and recipe of changed are those of tank, but its bytes differ, so the result tells
    /// whether old art was used. Static fields are set in the order they are written, so tank must
    /// stay first.
    /// </summary>
    static readonly Asset
        tank = new("Models/tank", () => [1, 2, 3], "steel"),
        changed = tank with { Make = () => [4] },
        truck = new("Models/truck", () => [5], "wood");

    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void Art_of_the_last_packing_is_used_again_and_what_is_new_is_made()
    {
        Pack(KeptArt.Label([tank]), tank);
        Assert.Equal([[1, 2, 3], [5]], Reuse(changed, truck));
    }

    [Fact]
    public void Only_art_whose_recipe_changed_is_made_anew()
    {
        Pack(KeptArt.Label([tank, truck]), tank, truck);
        // The tank's recipe went from steel to tin, so it is made and gives 4. The truck's is
        // still wood, so the packed 5 wins over the new 6.
        Assert.Equal([[4], [5]], Reuse(changed with { Recipe = "tin" }, truck with { Make = () => [6] }));
    }

    [Fact]
    public void A_broken_file_keeps_nothing()
    {
        Pack(KeptArt.Label([tank]), tank);
        // One missing byte at the end is enough; Reuse then makes the art and doesn't throw.
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..^1]);
        Assert.Equal([[4]], Reuse(changed));
    }

    IEnumerable<byte[]> Reuse(params Asset[] art) => KeptArt.Reuse(file, art, new BundleWriter()).Select(asset => asset.Make());

    void Pack(params Asset[] assets)
    {
        using var stream = File.Create(file);
        new BundleWriter().Write(stream, assets.Select(asset => (asset.Name, asset.Make())));
    }
}
