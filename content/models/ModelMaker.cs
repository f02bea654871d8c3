namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Security.Cryptography;

/// <summary>Turns recipes into files. Levels of a building that look alike are finished once.</summary>
sealed class ModelMaker
{
    readonly ConcurrentDictionary<string, Lazy<byte[]>> finished = new();

    public IEnumerable<Asset> Assets => Recipes.All.Keys.Select(name => new Asset($"Models/{name}", () => Make(name)));

    public byte[] Make(string name)
    {
        var sketch = Recipes.All[name]();
        var look = Convert.ToHexString(SHA256.HashData(ModelWriter.Write(sketch)));
        return finished.GetOrAdd(look, _ => new Lazy<byte[]>(() =>
        {
            Daylight.Finish(sketch);
            return ModelWriter.Write(sketch);
        })).Value;
    }
}
