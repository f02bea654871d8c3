namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Art;

public sealed class KeptArtTests : IDisposable
{
    static readonly Asset tank = new("Models/tank", () => [1, 2, 3]);
    static readonly Asset changed = tank with { Make = () => [4] };

    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void Art_of_the_last_packing_is_used_again_and_what_is_new_is_made()
    {
        Pack(KeptArt.Label, tank);
        var art = KeptArt.Reuse(file, [changed, new Asset("Models/truck", () => [5])]);
        Assert.Equal([[1, 2, 3], [5]], art.Select(asset => asset.Make()));
    }

    [Fact]
    public void Art_by_other_recipes_or_in_a_broken_file_is_made_anew()
    {
        Pack(KeptArt.Label with { Make = () => [0] }, tank);
        Assert.Equal([4], KeptArt.Reuse(file, [changed]).Single().Make());
        Pack(KeptArt.Label, tank);
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..^1]);
        Assert.Equal([4], KeptArt.Reuse(file, [changed]).Single().Make());
    }

    void Pack(params Asset[] assets)
    {
        using var stream = File.Create(file);
        new BundleWriter().Write(stream, assets.Select(asset => (asset.Name, asset.Make())));
    }
}
