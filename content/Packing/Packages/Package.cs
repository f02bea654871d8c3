namespace Kelvarn.Content;

using Kelvarn.Definitions;

/// <summary>Assets that the game fetches together.</summary>
/// <param name="Assets">What each asset holds, by its name.</param>
public sealed record Package(string Name, IReadOnlyDictionary<string, byte[]> Assets)
{
    /// <summary>Reads them as the game does.</summary>
    public TuningReader Reader => new(Open);

    public Stream? Open(string asset) => Assets.TryGetValue(asset, out var content) ? new MemoryStream(content) : null;
}
