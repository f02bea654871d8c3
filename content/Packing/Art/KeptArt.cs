namespace Kelvarn.Content.Art;

using System.Text;
using Kelvarn.Engine;

/// <summary>
/// Art from the last packing. What is made by the same recipe is the same: after a change to a table or a text nothing is modelled,
/// lit or composed anew.
/// </summary>
static class KeptArt
{
    const string Mark = "Recipes";

    /// <summary>The recipes, to be packed with what was made by them and to be known by the next time.</summary>
    public static Asset Label(IEnumerable<Asset> art) => new(
        Mark, () => Encoding.UTF8.GetBytes(string.Join('\n', art.Select(asset => $"{asset.Name}\t{asset.Recipe}"))));

    /// <summary>The same art, taken from the file where its recipe still holds.</summary>
    public static IReadOnlyList<Asset> Reuse(string file, IEnumerable<Asset> art, BundleWriter writer)
    {
        var kept = Read(file, writer);
        return [.. art.Select(asset => kept.TryGetValue(asset.Name, out var last) && last.Recipe == asset.Recipe
            ? asset with { Make = () => last.Content }
            : asset)];
    }

    static Dictionary<string, (string Recipe, byte[] Content)> Read(string file, BundleWriter writer)
    {
        try
        {
            if (!File.Exists(file))
                return [];
            using var last = Bundle.Open(file);
            return last.Read(Mark) is { } label
                ? Encoding.UTF8.GetString(label).Split('\n').Select(line => line.Split('\t')).AsParallel()
                    .Select(cells => (Name: cells[0], Recipe: cells[^1], Content: Read(cells[0]))).Where(kept => kept.Content is not null)
                    .ToArray().ToDictionary(kept => kept.Name, kept => (kept.Recipe, kept.Content!))
                : [];

            byte[]? Read(string name)
            {
                var content = last.Read(name, out var packed);
                if (content is not null)
                    writer.Keep(content, packed);
                return content;
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException or AggregateException)
        {
            return [];
        }
    }
}
