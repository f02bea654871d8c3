namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>A building of the player on its plot.</summary>
public sealed class BuildingController : Component;
