namespace Kelvarn.Service;

using Kelvarn.Definitions;

/// <summary>The numbers that the world is played by, the same that its players' clients have.</summary>
public sealed record Rules(Tables Tables);
