namespace Kelvarn.UI;

/// <summary>The ways into the game: the world or the base, missions, alliance, heroes and store.</summary>
public sealed class GenericBottomHudController : BottomHud;
