namespace Kelvarn.Base;

using Kelvarn.UI;

/// <summary>The bar over a building that is being built or raised.</summary>
public sealed class ProgressBarController() : BuildingBar(Tone.Amber, "build");

/// <summary>The bar over a building in which something is being researched.</summary>
public sealed class ResearchProgressBarController() : BuildingBar(Tone.Blue, "research", showsPicture: true);

/// <summary>The bar over a building in which a hero is being repaired.</summary>
public sealed class HeroProgressBarController() : BuildingBar(Tone.Red, "hero", showsPicture: true);

/// <summary>The bar over the gate while those who defend it are being repaired.</summary>
public sealed class GateProgressBarController() : BuildingBar(Tone.Red, "repair");

/// <summary>The bar over a building in which troops are trained.</summary>
public sealed class TrainingProgressBarController() : BuildingBar(Tone.Green, "troops", showsPicture: true);
