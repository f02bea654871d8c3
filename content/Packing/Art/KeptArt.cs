namespace Kelvarn.Content.Art;

using System.Text;
using Kelvarn.Engine;

/// <summary>
/// Art from the last packing. Its recipes are code, so as long as the tool is the same, so is what they make: after a change to a
/// table or a text nothing is modelled, lit or composed anew.
/// </summary>
static class KeptArt
{
    const string Mark = "Recipes";

    /// <summary>Tells one build of the recipes, and of what they are made with, from another.</summary>
    static readonly string recipes =
        string.Join(' ', new[] { typeof(KeptArt), typeof(Model), typeof(Log) }.Select(part => part.Module.ModuleVersionId));

    /// <summary>To be packed with what was made, to be known by the next time.</summary>
    public static Asset Label { get; } = new(Mark, () => Encoding.UTF8.GetBytes(recipes));

    /// <summary>The same art, taken from the file where that still holds.</summary>
    public static IReadOnlyList<Asset> Reuse(string file, IEnumerable<Asset> art)
    {
        var kept = Read(file);
        return [.. art.Select(asset =>
            kept.TryGetValue(asset.Name, out var content) ? asset with { Make = () => content } : asset)];
    }

    static Dictionary<string, byte[]> Read(string file)
    {
        try
        {
            if (!File.Exists(file))
                return [];
            using var last = Bundle.Open(file);
            return last.Read(Mark) is { } mark && Encoding.UTF8.GetString(mark) == recipes
                ? last.Names.AsParallel().Select(name => (name, last.Read(name)!)).ToArray().ToDictionary()
                : [];
        }
        catch (Exception error) when (error is IOException or InvalidDataException or AggregateException)
        {
            return [];
        }
    }
}
