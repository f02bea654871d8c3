namespace Kelvarn.Content;

/// <summary>One thing to be packed: the name that the game knows it by, and the way to make it.</summary>
/// <param name="Recipe">Whatever it is made by and of: while this stays the same, so does the thing. Empty when nobody knows.</param>
public readonly record struct Asset(string Name, Func<byte[]> Make, string Recipe = "");
