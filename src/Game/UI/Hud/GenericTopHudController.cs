namespace Kelvarn.UI;

/// <summary>Who the player is, how far he has come, and what he has.</summary>
public sealed class GenericTopHudController : TopHud;
