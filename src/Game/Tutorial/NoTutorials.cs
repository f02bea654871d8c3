namespace Kelvarn.Tutorial;

/// <summary>Belongs to a game that was started without lessons.</summary>
public sealed class NoTutorials;
