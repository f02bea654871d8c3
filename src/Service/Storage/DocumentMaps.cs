/*
 * Builds a new dictionary for each change, so the map passed in stays as it was.
 */
namespace Kelvarn.Service.Storage;

/// <summary>Changed copies of the maps that documents hold.</summary>
static class DocumentMaps
{
    public static IReadOnlyDictionary<string, T> With<T>(this IReadOnlyDictionary<string, T> map, string key, T value) =>
        new Dictionary<string, T>(map) { [key] = value };

    /// <summary>
    /// A key that isn't there gives an equal copy.
    /// </summary>
    public static IReadOnlyDictionary<string, T> Without<T>(this IReadOnlyDictionary<string, T> map, string key) =>
        map.Where(entry => entry.Key != key).ToDictionary();
}
