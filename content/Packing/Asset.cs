namespace Kelvarn.Content;

/// <summary>One thing to be packed: the name that the game knows it by, and the way to make it.</summary>
public readonly record struct Asset(string Name, Func<byte[]> Make);
