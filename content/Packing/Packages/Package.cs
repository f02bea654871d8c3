namespace Kelvarn.Content;

/// <summary>Assets that the game fetches together.</summary>
/// <param name="Assets">What each asset holds, by its name.</param>
public sealed record Package(string Name, IReadOnlyDictionary<string, byte[]> Assets);
